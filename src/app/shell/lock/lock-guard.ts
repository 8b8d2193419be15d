import { inject } from '@angular/core';
import { type CanMatchFn, type Route, Router } from '@angular/router';
import { NavController } from '@ionic/angular/standalone';
import { MobileDataService } from '@core/device/mobile-data-service';
import { LockState, isGallery } from '@core/store/lock-state';
import { StartRouteService } from '../page/start-route-service';
import { WarningService } from '../warnings/warning-service';

/** Opening one of these erases the PIN. */
const SIGN_IN_PAGES = ['/its-me-login', '/password-login'];
/** For a phone only: a browser keeps no refresh token, so the right PIN could not renew the sign-in there. */
const PIN_PAGES = ['/unlock', '/create-pin-code'];
/** `AppComponent` names the same pages in its styles. The terms and the choice of a PIN are for a known member only. */
const OPEN_PAGES = ['/', '/splash', '/unlock', '/warnings', '/contact', ...SIGN_IN_PAGES];

/** Gives false to let the router go on to the other routes, or else the page that opens instead. */
const lockGuard: CanMatchFn = (_route, segments) => {
  const lockState = inject(LockState);
  const router = inject(Router);
  const path = `/${segments.map(segment => segment.path).join('/')}`;
  if (PIN_PAGES.includes(path) && !inject(MobileDataService).checkIfWeAreOnARealDevice()) {
    return router.parseUrl('/home');
  }
  if (path === '/unlock') {
    // However the member came here, the app is as locked as it looks.
    lockState.lock();
  }
  if (path === '/unlock' || SIGN_IN_PAGES.includes(path)) {
    // No page stays underneath: a step back would show it with all that it had loaded.
    inject(NavController).setDirection('root');
  }
  const isStepInHistory = router.currentNavigation()?.trigger === 'popstate';
  if (!lockState.isLocked() || isOpenWhileLocked(path, isStepInHistory)) {
    return false;
  }
  return findStartPage().then(page => router.parseUrl(page));
};

/** Stands first in the route table, where it sees every URL: also an unknown one, and those of routes added later. */
export const closedWhileLocked: Route = { path: '**', canMatch: [lockGuard], children: [] };

function isOpenWhileLocked(path: string, isStepInHistory: boolean): boolean {
  return isGallery(path) || (OPEN_PAGES.includes(path) && !(isStepInHistory && SIGN_IN_PAGES.includes(path)));
}

/** As on the splash screen, a maintenance of the whole app comes first. */
async function findStartPage(): Promise<string> {
  const warningService = inject(WarningService);
  const warning = warningService.getWarning();
  return warning && warningService.checkIfWarningIsGeneralAndInProgress(warning)
    ? '/warnings'
    : inject(StartRouteService).findUnlockOrItsMeLoginPage();
}
