import { Injectable, inject } from '@angular/core';
import {
  type ActivatedRoute,
  NavigationCancel,
  NavigationCancellationCode,
  NavigationError,
  NavigationSkipped,
  NavigationSkippedCode,
  NavigationStart,
  type Params,
  Router,
} from '@angular/router';
import { Config, type IonRouterOutlet, NavController } from '@ionic/angular/standalone';
import { Journeys } from '@core/store/journeys';
import { MemberState, type MemberValue } from '@core/store/member-state';
import { MultiModalBaseService } from '@ui/modal/multi-modal-base-service';
import { PageChanges } from '@ui/page-changes';

type Subjects = ReadonlyMap<MemberValue<unknown>, unknown>;

/** One page of Ionic's stack, with what it is about. A modal step shares that of the page under it. */
export interface PageVisit {
  subjects: Subjects;
  /** Ionic tells pages apart by their path alone, but a query can name a payment, say. */
  readonly query: Params;
  /** Only the subjects that the page has asked for can make a difference to it. */
  readonly asked: Set<MemberValue<unknown>>;
  /** True once a page with the same address has taken its place. */
  isReplaced: boolean;
  /** What a page was about is forgotten when the member signs off. */
  readonly session: number;
}

/** A page as Ionic's stack holds it. */
interface StackedPage {
  id: number;
}

/** The private members of Ionic that this file needs. `subjects.spec.ts` fails when an upgrade changes them. */
interface PageStack {
  views: StackedPage[];
  getExistingView(route: ActivatedRoute): StackedPage | undefined;
  insertView(page: StackedPage, direction: string): StackedPage[];
  startBackTransition(): Promise<unknown>;
  endBackTransition(isCompleted: boolean): void;
  pop(count: number): Promise<unknown>;
}

/**
 * A page is about the same thing for as long as it lives, although all pages find it in the same services: the values of
 * `MemberState` that are marked as subjects.
 *
 * | the member arrives on a living page      | what happens                                                      |
 * | by going back, also by a swipe           | the page's own subjects hold again before it reads anything       |
 * | by opening it anew, about the same       | it shows as it was                                                |
 * | by opening it anew, about something else | a new page takes its place, and those above the old one are gone  |
 * | by giving up a swipe back                | nothing changes for the page that stays                           |
 * | by a link that announces news            | as for something else                                             |
 *
 * The browser's buttons can also open a page that is gone. The new one is then about the same.
 */
@Injectable({ providedIn: 'root' })
export class PageSubjects {
  private readonly isAnimated = inject(Config).getBoolean('animated', true);
  private readonly memberState = inject(MemberState);
  private readonly multiModalBaseService = inject(MultiModalBaseService);
  private readonly navController = inject(NavController);
  private readonly pageChanges = inject(PageChanges);
  private readonly router = inject(Router);

  private readonly visits = new WeakMap<StackedPage, PageVisit>();
  /** By the number of the navigation, which the browser's history keeps for each entry. */
  private readonly history = new Map<number | undefined, PageVisit>();
  private visit = this.newVisit();
  private isReplacing = false;

  constructor() {
    this.memberState.subjectReads.subscribe(subject => this.visit.asked.add(subject));
    this.memberState.onClear(() => this.history.clear());
    inject(Journeys).keepDates(() => this.history);
  }

  /** The visit of the page that is on screen or being created. */
  get current(): PageVisit {
    return this.visit;
  }

  /** Call it before the outlet shows its first page. */
  follow(outlet: IonRouterOutlet): void {
    const stack = (outlet as unknown as { stackCtrl: PageStack }).stackCtrl;
    const { getExistingView, insertView, startBackTransition, endBackTransition } = stack;
    let replaced: StackedPage | undefined;
    let inHistory: PageVisit | undefined;
    let beforeSwipe: [PageVisit, Subjects] | undefined;

    // Ionic asks this before it creates a page.
    stack.getExistingView = route => {
      const { queryParams } = route.snapshot;
      const page = getExistingView.call(stack, route);
      const visit = page && this.visits.get(page);
      replaced = undefined;
      if (visit && (this.isGoingBack() || (isSame(visit.query, queryParams) && this.canShowChosen(visit)))) {
        this.show(visit);
        return page;
      }
      if (visit) {
        visit.isReplaced = true;
        replaced = page;
      } else if (inHistory) {
        this.show(inHistory);
      }
      this.visit = this.newVisit(queryParams);
      return undefined;
    };
    stack.insertView = (page, direction) => {
      this.visits.set(page, this.visit);
      this.history.set(this.router.currentNavigation()?.id, this.visit);
      const firstGone = replaced?.id ?? Infinity;
      // Ionic removes the pages that are missing here once the new one has arrived.
      stack.views = stack.views.filter(({ id }) => id < firstGone);
      return insertView.call(stack, page, direction);
    };
    stack.startBackTransition = () => {
      if (!this.isAnimated) {
        // Ionic would never report the end of this swipe, and the page would stay.
        return stack.pop(1);
      }
      beforeSwipe = [this.visit, this.readAll()];
      const pageBelow = this.visits.get(stack.views.at(-2)!)!;
      this.show(pageBelow);
      return startBackTransition.call(stack);
    };
    stack.endBackTransition = isCompleted => {
      if (!isCompleted && beforeSwipe) {
        this.show(...beforeSwipe);
      }
      endBackTransition.call(stack, isCompleted);
    };

    this.rememberDirection();
    this.router.events.subscribe(event => {
      if (event instanceof NavigationStart) {
        inHistory = event.restoredState ? this.history.get(event.restoredState.navigationId) : undefined;
      } else if (event instanceof NavigationSkipped && event.code === NavigationSkippedCode.IgnoredSameUrlNavigation) {
        this.openAnew(outlet);
      } else if (event instanceof NavigationError || (event instanceof NavigationCancel && isRefused(event))) {
        // The tap has set the subjects of a page that does not open.
        this.show(this.visit);
      }
    });
  }

  /** A navigation that overtakes another one would go forward, because Ionic forgets the direction of both. */
  private rememberDirection(): void {
    const setDirection = this.navController.setDirection.bind(this.navController);
    let direction: Parameters<typeof setDirection> | undefined;
    this.navController.setDirection = (...chosen) => {
      direction = chosen;
      setDirection(...chosen);
    };
    this.router.events.subscribe(event => {
      if (event instanceof NavigationStart) {
        if (direction && event.navigationTrigger === 'imperative') {
          setDirection(...direction);
        }
        direction = undefined;
      }
    });
  }

  /** Runs the work of a page with its own subjects, also when another page has covered it meanwhile. */
  runFor<T>(visit: PageVisit, work: () => T): T {
    if (visit === this.visit) {
      return work();
    }
    const [covering, subjects] = [this.visit, this.readAll()];
    this.show(visit);
    try {
      return work();
    } finally {
      this.show(covering, subjects);
    }
  }

  /** For a page that has just chosen its own subject, such as a new draft. */
  keep(visit: PageVisit): void {
    this.runFor(visit, () => (visit.subjects = this.readAll()));
  }

  /** For a navigation to a page that would show what it has read before: a new one takes its place. */
  async replaceLivingPage(navigate: () => Promise<unknown>): Promise<void> {
    this.isReplacing = true;
    try {
      await navigate();
    } finally {
      this.isReplacing = false;
    }
  }

  /** The router skips an address that it already shows, so the page is replaced without it. */
  private openAnew(outlet: IonRouterOutlet): void {
    if (this.isGoingBack() || this.canShowChosen(this.visit)) {
      this.show(this.visit);
      return;
    }
    this.pageChanges.reportReplacedPage();
    this.multiModalBaseService.closeWithPage();
    const route = outlet.activatedRoute;
    outlet.deactivate();
    outlet.activateWith(route, null);
  }

  /** Opening a living page as root counts as a return to it. */
  isGoingBack(): boolean {
    if (this.router.currentNavigation()?.trigger === 'popstate') {
      return true;
    }
    const { direction, guessDirection } = this.navController as unknown as Record<string, string>;
    return (direction === 'auto' ? guessDirection : direction) !== 'forward';
  }

  /** False if the page is about something else, or out of date. Subjects that it has not asked for yet, it takes over. */
  private canShowChosen(visit: PageVisit): boolean {
    const chosen = this.readAll();
    const asked = [...visit.asked];
    if (this.isReplacing || asked.some(subject => !isSame(visit.subjects.get(subject), chosen.get(subject)))) {
      return false;
    }
    asked.forEach(subject => chosen.set(subject, visit.subjects.get(subject)));
    visit.subjects = chosen;
    return true;
  }

  private newVisit(query: Params = {}): PageVisit {
    const session = this.memberState.sessionNumber;
    return { subjects: this.readAll(), query, asked: new Set(), isReplaced: false, session };
  }

  private readAll(): Map<MemberValue<unknown>, unknown> {
    return new Map(this.memberState.subjects.map(subject => [subject, subject.get()]));
  }

  private show(visit: PageVisit, subjects = visit.subjects): void {
    this.visit = visit;
    if (visit.session !== this.memberState.sessionNumber) {
      return;
    }
    this.memberState.subjects.forEach(subject => {
      // The service that holds the subject may be newer than the page.
      const value = subjects.get(subject) ?? null;
      // Writing a value that is there already would only copy it to the session storage again.
      if (subject.get() !== value) {
        subject.set(value);
      }
    });
  }
}

/** A tap on the same row makes a new record of the same content. */
function isSame(one: unknown = null, other: unknown = null): boolean {
  return one === other || JSON.stringify(one) === JSON.stringify(other);
}

/** A route that opens as a modal step is refused too, but its step does open. */
function isRefused({ code, url }: NavigationCancel): boolean {
  return code === NavigationCancellationCode.GuardRejected && !url.includes('asModal=true');
}
