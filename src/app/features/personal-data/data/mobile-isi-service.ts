import { Injectable, inject } from '@angular/core';
import type { IsiCard } from '@core/model/isi/isi-card';
import { MemberState } from '@core/store/member-state';

/** Hands the ISI+ card from its page to the page of its codes. */
@Injectable({ providedIn: 'root' })
export class MobileIsiService {
  private readonly isiCard = inject(MemberState).inMemory<IsiCard>({ isSubject: true });

  getIsiCard(): IsiCard | null {
    return this.isiCard.get();
  }

  setIsiCard(card: IsiCard | undefined): void {
    this.isiCard.set(card ?? null);
  }
}
