import { inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import type { ViewWillEnter } from '@ionic/angular/standalone';
import type { BasePage } from './base-page';
import { LateWrites } from './late-writes';

/** For a page that shows what a page above it can change at the fund: the answer may come after the member's return. */
export function readAgainAfterLateWrites(page: BasePage & ViewWillEnter): void {
  inject(LateWrites)
    .takenAfterLeave.pipe(takeUntilDestroyed())
    .subscribe(() => page.isOnScreen && page.ionViewWillEnter());
}
