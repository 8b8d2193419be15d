import { inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import type { ViewWillEnter } from '@ionic/angular/standalone';
import type { BasePage } from '@shell/page/base-page';
import { SMAService } from '../../data/sma-service';

/** Lets a page read its amounts again when a transfer is taken only after the member has come back to it. */
export function followLateReports(page: BasePage & ViewWillEnter): void {
  inject(SMAService)
    .reportedAfterClosing.pipe(takeUntilDestroyed())
    .subscribe(() => page.isOnScreen && page.ionViewWillEnter());
}
