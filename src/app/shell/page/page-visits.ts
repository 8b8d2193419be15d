import { inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { NavigationEnd, NavigationSkipped, Router } from '@angular/router';
import { type Observable, filter } from 'rxjs';
import type { BasePage } from './base-page';

export interface PageVisits {
  /** Also a navigation to the page that is already on screen, for which Ionic fires no `ionViewWillEnter`. */
  arrivals: Observable<unknown>;
  /** Unlike `ionViewWillLeave`, not a swipe back that is given up. */
  departures: Observable<unknown>;
}

/** The navigations that end on this page, and those that end elsewhere, for as long as the page lives. */
export function injectVisits(page: BasePage): PageVisits {
  const navigations = inject(Router).events.pipe(
    filter(event => event instanceof NavigationEnd || event instanceof NavigationSkipped),
    takeUntilDestroyed(),
  );
  return {
    arrivals: navigations.pipe(filter(() => page.isOnScreen)),
    departures: navigations.pipe(filter(() => !page.isOnScreen)),
  };
}
