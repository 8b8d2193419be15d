import { DestroyRef, Directive, ElementRef, inject, input } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { NavigationEnd, type NavigationExtras, Router } from '@angular/router';
import { IonRouterOutlet, NavController } from '@ionic/angular/standalone';
import {
  BehaviorSubject,
  NEVER,
  type Observable,
  Subject,
  dematerialize,
  distinctUntilChanged,
  filter,
  from,
  map,
  materialize,
  merge,
  startWith,
  switchMap,
  take,
  takeUntil,
} from 'rxjs';
import { PhoneService } from '@core/device/phone-service';
import type { MaintenanceWarning } from '@core/model/warning/maintenance-warning';
import { Journeys } from '@core/store/journeys';
import { MultiModalBaseService } from '@ui/modal/multi-modal-base-service';
import { goToPageBelow } from '@ui/go-to-page-below';
import { ErrorCardsService } from '../modal-pages/error-cards-service';
import { MobileWarningService } from '../warnings/mobile-warning-service';
import { AppService } from './app-service';
import { type LoadOptions, type PageRequest, PageRequests, type SubmitOptions } from './page-requests';
import { PageSubjects } from './page-subjects';

/**
 * The base of every screen and modal page but the warnings page. A new screen records its page name, then asks whether a
 * maintenance closes that page. If not, `init()` runs, once: start a screen's work there, not in its constructor.
 *
 * A page reads with `load`, writes with `submit` and leaves with the `navigate…` methods, and then needs no precautions
 * of its own against late answers and double taps. These methods are public for the helpers that pages share.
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
  readonly #errorCardsService = inject(ErrorCardsService);
  readonly #mobileWarningService = inject(MobileWarningService);
  readonly #destroyRef = inject(DestroyRef);
  readonly #element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  readonly #multiModalBaseService = inject(MultiModalBaseService);
  readonly #navController = inject(NavController);
  readonly #outlet = inject(IonRouterOutlet, { optional: true });
  readonly #requests = new PageRequests(() => this.isOnScreen);
  readonly #pageSubjects = inject(PageSubjects);
  readonly #visit = this.#pageSubjects.current;
  /** For a modal step, this is the path of the page under the modal. */
  readonly #path = pathOf(this.router.url);
  /** An error card can open while the next page loads, and then lies over both pages. */
  readonly #openedDuring = this.router.currentNavigation()?.id;

  // eslint-disable-next-line @angular-eslint/prefer-inject -- no dependency: each page gives its name to `super`
  constructor(protected readonly pageName = '') {
    this.#element.addEventListener('click', tap => this.#ignoreTapAfterLeave(tap), { capture: true });
    inject(Journeys).keepDates(() => ({ ...this }));
    const page = pageName || this.router.url.replace('/', '');
    if (pageName || this.router.url) {
      this.appService.setCurrentPage(page);
      void this.#checkWarningsByPage(page);
    } else {
      // The fields of the page that extends this one exist only after this constructor.
      queueMicrotask(() => this.#begin());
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
    if (this.#destroyRef.destroyed || this.#visit.isReplaced || pathOf(destinationOf(this.router)) !== this.#path) {
      return false;
    }
    // `isShown` is no guide for a routed page: Ionic announces the leave of a swipe back even if it is then given up.
    const modal = this.#element.closest('ion-modal');
    return !modal || (this.isShown.value && modal === this.#multiModalBaseService.getModalContainer());
  }

  /** True on this page, and on any other whose route begins with the same segment. */
  get isAreaOnScreen(): boolean {
    return areaOf(this.router.url) === areaOf(this.#path);
  }

  /** False when the screen was opened as a page, by its URL. */
  get isModalStep(): boolean {
    return !this.#outlet;
  }

  /** Does nothing unless the page is on screen, so a late answer never moves a member who has gone elsewhere. */
  async navigateForward(url: string, extras?: NavigationExtras): Promise<void> {
    if (this.isOnScreen) {
      await this.#navController.navigateForward(url, extras);
    }
  }

  /** Does nothing unless the page is on screen. True when the member has arrived, for what is to follow there. */
  async navigateRoot(url: string, extras?: NavigationExtras & { animated?: boolean }): Promise<boolean> {
    return this.isOnScreen && this.#navController.navigateRoot(url, extras);
  }

  /**
   * Goes back to `url`, or one page without it; home when there is no earlier page, as after a reload. Does nothing unless
   * the page is on screen.
   */
  async navigateBack(url?: string): Promise<void> {
    if (this.isOnScreen) {
      await (url ? this.#navController.navigateBack(url) : goToPageBelow(this.#navController));
    }
  }

  /** Closes a modal step, or all steps, and goes back from a page. Does nothing unless the page is on screen. */
  async closeScreen(closes: 'step' | 'all-steps' = 'step'): Promise<void> {
    if (!this.isModalStep) {
      await this.navigateBack();
    } else if (this.isOnScreen) {
      // Ionic announces the leave only later, and the step could be used again meanwhile.
      this.isShown.next(false);
      this.#multiModalBaseService[closes === 'step' ? 'goBack' : 'closeAllModals']();
    }
  }

  /** Runs `work` at once, or when a member whom a link has led elsewhere comes back to the page. */
  whenOnScreen(work: () => unknown): void {
    this.router.events
      .pipe(
        filter(event => event instanceof NavigationEnd),
        startWith(null),
        filter(() => this.isOnScreen),
        take(1),
        takeUntilDestroyed(this.#destroyRef),
      )
      .subscribe(work);
  }

  /**
   * Explains a failure that nothing else has announced, unless the member has left the page. It ends when the member has
   * closed the card, also one that was open already: await it before leaving, because a page change would close the card.
   */
  async showFailure(failure: unknown): Promise<void> {
    if (this.isOnScreen) {
      await this.#errorCardsService.showUnannouncedFailure(failure);
    }
  }

  /**
   * Runs a read. It is dropped at sign-off, when the page is destroyed, and by a newer load with the same label. A
   * failure, also one that `next` throws, is logged and handed to `error`.
   */
  load<T>(request: PageRequest<T>, options: LoadOptions<T>): void {
    this.#requests.load(request, options);
  }

  /** For a page that reads again each time it is shown: this read is also dropped when another page covers it. */
  loadWhileShown<T>(request: PageRequest<T>, options: LoadOptions<T>): void {
    this.load(from(request).pipe(takeUntil(this.didLeave)), options);
  }

  /** For a slow read that a page makes once: it stops when another page covers this one, and starts again on return. */
  loadOrResume<T>(request: Observable<T>, options: LoadOptions<T>): void {
    const attempts = merge(this.isShown.pipe(filter(Boolean)), this.didLeave.pipe(map(() => false))).pipe(
      startWith(true),
      distinctUntilChanged(),
      switchMap(isUncovered => (isUncovered ? request.pipe(materialize()) : NEVER)),
    );
    // The end of one attempt travels as a value, so that it ends the whole load.
    this.load(attempts.pipe(dematerialize()), options);
  }

  /**
   * For a read or a modal step that a tap starts: further taps with the same label are ignored until it has ended. It
   * is dropped when another page covers this one.
   */
  loadOnTap<T>(ask: () => PageRequest<T>, options: LoadOptions<T>): void {
    this.#requests.loadOnTap(() => from(ask()).pipe(takeUntil(this.didLeave)), options);
  }

  /** Drops the read with this label, for a page that goes on to show something else. */
  dropLoad(label: string): void {
    this.#requests.dropLoad(label);
  }

  /**
   * Runs a write. Leaving the page does not cancel it, and `next` or `error` still run: check `isOnScreen` before opening
   * a dialog there. Neither runs after a sign-off. Until they have ended, the page ignores every other `submit`.
   *
   * A failure that `next` throws is only logged: the write itself has succeeded, and must not be reported as failed.
   */
  submit<T>(send: () => PageRequest<T>, options: SubmitOptions<T>): void {
    this.#requests.submit(send, options);
  }

  /** True while `submit` ignores a second tap. */
  get isSubmitting(): boolean {
    return this.#requests.isSubmitting;
  }

  /** For what comes from outside, such as a router event or a service's stream: another page may be on screen by then. */
  withOwnSubjects<T>(work: () => T): T {
    return this.#pageSubjects.runFor(this.#visit, work);
  }

  /** While the next page loads, a tap here could change what that page is about. Only the way back stays open. */
  #ignoreTapAfterLeave(tap: Event): void {
    const navigation = this.router.currentNavigation();
    // The card of a refused sign-in stays open when the page under it has changed.
    const isStepLeft = !!navigation && navigation.id !== this.#openedDuring;
    const isLeft = !this.isOnScreen && (!this.isModalStep || isStepLeft);
    const isWayBack = !!(tap.target as Element).closest('ion-buttons[slot="start"]');
    if (isLeft && !isWayBack) {
      tap.preventDefault();
      tap.stopImmediatePropagation();
    }
  }

  async #checkWarningsByPage(page: string): Promise<void> {
    const [warning] = await this.#mobileWarningService.findWarningsOfPage(page);
    if (warning) {
      this.#leaveForWarning(warning);
    } else {
      this.#begin();
    }
  }

  /** Another page may have covered this one meanwhile. What `init` chooses is what this page is about. */
  #begin(): void {
    this.withOwnSubjects(() => {
      this.init();
      if (!this.isModalStep) {
        this.#pageSubjects.keep(this.#visit);
      }
    });
  }

  /** A late answer must not pull away a member who has moved on: it acts when they come back to this screen. */
  #leaveForWarning(warning: MaintenanceWarning): void {
    this.isShown.pipe(filter(Boolean), take(1), takeUntilDestroyed(this.#destroyRef)).subscribe(() => {
      if (this.isModalStep) {
        // Over the warnings page no navigation would follow that closes the step.
        this.#multiModalBaseService.closeAllModals();
      }
      void this.#mobileWarningService.navigateRootToWarningPage(warning);
    });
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

function areaOf(url: string): string {
  return pathOf(url).split('/')[1];
}
