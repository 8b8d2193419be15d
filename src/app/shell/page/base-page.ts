import { DestroyRef, Directive, inject, input } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { Router } from '@angular/router';
import { BehaviorSubject, filter, take } from 'rxjs';
import { PhoneService } from '@core/device/phone-service';
import type { MaintenanceWarning } from '@core/model/warning/maintenance-warning';
import { MobileWarningService } from '../warnings/mobile-warning-service';
import { AppService } from './app-service';

/**
 * The base of every screen and modal page but the warnings page. A new screen records its page name, then asks whether a
 * maintenance closes that page. If not, `init()` runs, once: start a screen's work there, not in its constructor.
 *
 * The page name is the route without its leading "/"; maintenance warnings name pages by it.
 */
@Directive({
  host: {
    '(ionViewWillEnter)': 'isShown.next(true)',
    '(ionViewWillLeave)': 'isShown.next(false)',
  },
})
export abstract class BasePage {
  /** What a screen opened as a modal step was given: route data, parameters and the caller's record. */
  // eslint-disable-next-line @typescript-eslint/no-explicit-any -- each page knows its own record; `unknown` forbids to type it
  readonly data = input<any>();

  // What only this class uses has "#" names, so that pages may use the same ones.
  protected readonly appService = inject(AppService);
  protected readonly phoneService = inject(PhoneService);
  protected readonly router = inject(Router);
  protected readonly isShown = new BehaviorSubject(true);
  readonly #mobileWarningService = inject(MobileWarningService);
  readonly #destroyRef = inject(DestroyRef);

  // eslint-disable-next-line @angular-eslint/prefer-inject -- no dependency: each page gives its name to `super`
  constructor(protected readonly pageName = '') {
    const page = pageName || this.router.url.replace('/', '');
    if (pageName || this.router.url) {
      this.appService.setCurrentPage(page);
      void this.#checkWarningsByPage(page);
    } else {
      // The fields of the page that extends this one exist only after this constructor.
      queueMicrotask(() => this.init());
    }
  }

  /** The screen's own start. */
  init(): void {
    // Nothing to do for a screen that only shows something.
  }

  async #checkWarningsByPage(page: string): Promise<void> {
    const [warning] = await this.#mobileWarningService.findWarningsOfPage(page);
    if (warning) {
      this.#leaveForWarning(warning);
    } else {
      this.init();
    }
  }

  /** A late answer must not pull away a member who has moved on: it acts when they come back to this screen. */
  #leaveForWarning(warning: MaintenanceWarning): void {
    this.isShown
      .pipe(filter(Boolean), take(1), takeUntilDestroyed(this.#destroyRef))
      .subscribe(() => void this.#mobileWarningService.navigateRootToWarningPage(warning));
  }
}
