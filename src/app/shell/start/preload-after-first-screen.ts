import { Injectable, inject } from '@angular/core';
import { NavigationEnd, type PreloadingStrategy, type Route, Router } from '@angular/router';
import { type Observable, filter, mergeMap, shareReplay, take } from 'rxjs';
import { ErrorCardsService } from '../modal-pages/error-cards-service';

/** One of these follows the splash screen, which has five seconds to spare. */
const FIRST_SCREENS = ['its-me-login', 'password-login', 'unlock'];

/**
 * Loads every area in the background, so that a tap never waits for the network. It begins once the first screen behind
 * the splash screen is shown, so that it does not compete with that screen for the network and the processor.
 */
@Injectable({ providedIn: 'root' })
export class PreloadAfterFirstScreen implements PreloadingStrategy {
  private readonly firstScreen = inject(Router).events.pipe(
    filter(event => event instanceof NavigationEnd && !event.urlAfterRedirects.startsWith('/splash')),
    take(1),
    shareReplay(1),
  );

  constructor() {
    const errorCardsService = inject(ErrorCardsService);
    this.firstScreen.subscribe(() => void errorCardsService.load());
  }

  preload({ path = '' }: Route, load: () => Observable<unknown>): Observable<unknown> {
    return FIRST_SCREENS.includes(path) ? load() : this.firstScreen.pipe(mergeMap(load));
  }
}
