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

  /** Whoever opens a DMG page says first in which state the file is. */
  setDmgOrder(status: DmgStatus): void {
    this.status.set(status);
  }
}
