import { Injectable, inject } from '@angular/core';
import type { DmgStatus } from '@core/model/member/dmg-status';
import { MemberState } from '@core/store/member-state';

/** The global medical file (DMG) of the selected member. */
@Injectable({ providedIn: 'root' })
export class DmgService {
  private readonly status = inject(MemberState).value<DmgStatus>('dmg');

  getDmgOrder(): DmgStatus | null {
    return this.status.get();
  }

  /** Set this before opening a DMG page, which shows it. */
  setDmgOrder(status: DmgStatus): void {
    this.status.set(status);
  }
}
