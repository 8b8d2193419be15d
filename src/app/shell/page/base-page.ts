import { DestroyRef, Directive, ElementRef, inject, input } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { type NavigationExtras, Router } from '@angular/router';
import { IonRouterOutlet, NavController } from '@ionic/angular/standalone';
import { BehaviorSubject, Subject, filter, from, take, takeUntil } from 'rxjs';
import { PhoneService } from '@core/device/phone-service';
import type { MaintenanceWarning } from '@core/model/warning/maintenance-warning';
import { MultiModalBaseService } from '@ui/modal/multi-modal-base-service';
import { goToPageBelow } from '@ui/go-to-page-below';
import { MobileWarningService } from '../warnings/mobile-warning-service';
import { AppService } from './app-service';
import { type LoadOptions, type PageRequest, PageRequests, type SubmitOptions } from './page-requests';

/**
 * The base of every screen and modal page but the warnings page. A new screen records its page name, then asks whether a
 * maintenance closes that page. If not, `init()` runs, once: start a screen's work there, not in its constructor.
 *
 * A page reads with `load`, writes with `submit` and leaves with the `navigate…` methods, and then needs no precautions
 * of its own against late answers and double taps.
 *
 * The page name is the route without its leading "/"; maintenance warnings name pages by it.
 */
@Directive({
  host: {
    '(ionViewWillEnter)': 'isShown.next(true)',
    '(ionViewWillLeave)': 'isShown.next(false)',
    '(ionViewDidLeave)': 'didLeave.next()',
  },
})
export abstract class BasePage {
  /** What a screen opened as a modal step was given: route data, parameters and the caller's record. */
  // eslint-disable-next-line @typescript-eslint/no-explicit-any -- each page knows its own record; `unknown` forbids to type it
  readonly data = input<any>();

  // Private members have "#" names, so that they cannot clash with those of a subclass.
  protected readonly appService = inject(AppService);
  protected readonly phoneService = inject(PhoneService);
  protected readonly router = inject(Router);
  protected readonly isShown = new BehaviorSubject(true);
  /** `isShown` turns false too early for dropping a read: also for a swipe back that is then given up. */
  protected readonly didLeave = new Subject<void>();
  readonly #mobileWarningService = inject(MobileWarningService);
  readonly #destroyRef = inject(DestroyRef);
  readonly #element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  readonly #multiModalBaseService = inject(MultiModalBaseService);
  readonly #navController = inject(NavController);
  readonly #outlet = inject(IonRouterOutlet, { optional: true });
  readonly #requests = new PageRequests();
  /** For a modal step, this is the path of the page under the modal. */
  readonly #path = pathOf(this.router.url);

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

  /** Override this to start the page's work. It runs once, unless a maintenance closes the page. */
  init(): void {
    // Nothing to do for a screen that only shows something.
  }

  /**
   * False once the page is destroyed, another page covers it, or a navigation away from it has begun. A page under a
   * modal is still on screen; a modal step is only while it is the top step of an open modal.
   */
  get isOnScreen(): boolean {
    if (this.#destroyRef.destroyed || pathOf(destinationOf(this.router)) !== this.#path) {
      return false;
    }
    // `isShown` is no guide for a routed page: Ionic announces the leave of a swipe back even if it is then given up.
    const modal = this.#element.closest('ion-modal');
    return !modal || (this.isShown.value && modal === this.#multiModalBaseService.getModalContainer());
  }

  /** Does nothing unless the page is on screen, so a late answer never moves a member who has gone elsewhere. */
  async navigateForward(url: string, extras?: NavigationExtras): Promise<void> {
    if (this.isOnScreen) {
      await this.#navController.navigateForward(url, extras);
    }
  }

  /** Does nothing unless the page is on screen. */
  async navigateRoot(url: string, extras?: NavigationExtras): Promise<void> {
    if (this.isOnScreen) {
      await this.#navController.navigateRoot(url, extras);
    }
  }

  /**
   * Goes back to `url`, or one page without it; home when there is no earlier page, as after a reload. Does nothing unless
   * the page is on screen.
   */
  async navigateBack(url?: string): Promise<void> {
    if (!url && this.#outlet?.canGoBack() === false) {
      await this.navigateRoot('/home');
    } else if (this.isOnScreen) {
      await (url ? this.#navController.navigateBack(url) : goToPageBelow(this.#navController));
    }
  }

  /**
   * Runs a read. It is dropped at sign-off, when the page is destroyed, and by a newer load with the same label. A
   * failure, also one that `next` throws, is logged and handed to `error`.
   */
  protected load<T>(request: PageRequest<T>, options: LoadOptions<T>): void {
    this.#requests.load(request, options);
  }

  /** For a page that reads again each time it is shown: this read is also dropped when another page covers it. */
  protected loadWhileShown<T>(request: PageRequest<T>, options: LoadOptions<T>): void {
    this.load(from(request).pipe(takeUntil(this.didLeave)), options);
  }

  /**
   * Runs a write. Leaving the page does not cancel it, and `next` or `error` still run: check `isOnScreen` before opening
   * a dialog there. Neither runs after a sign-off. Until they have ended, the page ignores every other `submit`.
   *
   * A failure that `next` throws is only logged: the write itself has succeeded, and must not be reported as failed.
   */
  protected submit<T>(send: () => PageRequest<T>, options: SubmitOptions<T>): void {
    this.#requests.submit(send, options);
  }

  /** True while `submit` ignores a second tap. */
  protected get isSubmitting(): boolean {
    return this.#requests.isSubmitting;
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

/** The URL that the router is going to, or else the one it shows. A route asked for as a modal step changes no page. */
function destinationOf(router: Router): string {
  const navigation = router.currentNavigation();
  const url = navigation?.finalUrl ?? navigation?.extractedUrl;
  return url && url.queryParams['asModal'] !== true ? router.serializeUrl(url) : router.url;
}

function pathOf(url: string): string {
  return url.split(/[?#]/)[0];
}
