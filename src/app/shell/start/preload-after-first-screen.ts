import { Injectable, NgZone, inject } from '@angular/core';
import { NavigationEnd, type PreloadingStrategy, type Route, Router } from '@angular/router';
import { type Observable, filter, from, lastValueFrom, mergeMap, take } from 'rxjs';
import { ErrorCardsService } from '../modal-pages/error-cards-service';

/** One of these follows the splash screen, which has five seconds to spare. */
const FIRST_SCREENS = ['its-me-login', 'password-login', 'unlock'];
/** How long home has the processor to itself, to draw its cards. */
const HOME_ALONE_MS = 1500;
/** Safari cannot tell when it is idle, so it pauses between two screens instead. */
const PAUSE_MS = 50;

/**
 * Loads every screen in the background, so that a tap seldom waits for code, and in an order that keeps the start and
 * the PIN pad quick:
 *
 * | the screens that can follow the splash screen | at once                                   |
 * | home and the error cards                      | when the first of those is shown          |
 * | all others                                    | one by one in idle time, once home stands |
 */
@Injectable({ providedIn: 'root' })
export class PreloadAfterFirstScreen implements PreloadingStrategy {
  private readonly router = inject(Router);
  private readonly zone = inject(NgZone);
  private readonly firstScreen = this.whenShown(url => !url.startsWith('/splash'));
  private queue: Promise<unknown> = this.whenShown(url => url.startsWith('/home')).then(() => pause(HOME_ALONE_MS));

  constructor() {
    const errorCardsService = inject(ErrorCardsService);
    void this.firstScreen.then(() => errorCardsService.load());
  }

  preload(route: Route, load: () => Observable<unknown>): Observable<unknown> {
    if (FIRST_SCREENS.includes(route.path ?? '')) {
      return load();
    }
    if (route.path === 'home') {
      return from(this.firstScreen).pipe(mergeMap(load));
    }
    // Inside Angular's zone, each of these hundred steps would check the whole screen for changes.
    return from(this.zone.runOutsideAngular(() => this.loadInTurn(route, load)));
  }

  private loadInTurn(route: Route, load: () => Observable<unknown>): Promise<unknown> {
    const turn = this.queue.then(idleTime);
    // A failure needs no report here: the router tries again when the member opens the screen.
    const loaded = turn.then(() => lastValueFrom(load(), { defaultValue: null })).catch(() => null);
    // An area is loaded only when its screens are, and they stand behind it in this queue.
    this.queue = route.loadChildren ? turn : loaded;
    return loaded;
  }

  private whenShown(matches: (url: string) => boolean): Promise<void> {
    const shown = this.router.events.pipe(
      filter(event => event instanceof NavigationEnd && matches(event.urlAfterRedirects)),
      take(1),
    );
    return new Promise(resolve => shown.subscribe(() => resolve()));
  }
}

function idleTime(): Promise<unknown> {
  return typeof requestIdleCallback === 'function' ? new Promise(done => requestIdleCallback(done)) : pause(PAUSE_MS);
}

function pause(milliseconds: number): Promise<void> {
  return new Promise(done => setTimeout(done, milliseconds));
}
