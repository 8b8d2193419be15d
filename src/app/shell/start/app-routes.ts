import type { LoadChildrenCallback, Routes } from '@angular/router';
import { environment } from '@core/config/environment';
import { asModalGuard } from './as-modal-guard';

const notYetPage = () => import('../page/not-yet-page').then(file => file.NotYetPage);

/** A route that is itself a screen. */
const screen = (path: string, loadComponent: () => Promise<unknown>) =>
  ({ path, loadComponent, canActivate: [asModalGuard] }) as Routes[number];

/** A feature's own routes. */
const area = (path: string, loadChildren: LoadChildrenCallback) =>
  ({ path, canActivateChild: [asModalGuard], loadChildren }) as Routes[number];

/** Areas whose screens are still to come: each address of theirs leads to one plain page with a way home. */
const notYet = (path: string) =>
  ({ path, canActivateChild: [asModalGuard], children: [{ path: '**', loadComponent: notYetPage }] }) as Routes[number];

const gallery: Routes = environment.galleryRoutes ? [area('gallery', environment.galleryRoutes)] : [];

/** The fund does not record this choice yet, so only builds for trying things out show its screens. */
const consent = environment.production
  ? { path: 'consent', redirectTo: '/home' }
  : area('consent', () => import('@features/settings/consent.routes').then(file => file.routes));

/** The first match wins. Each first segment names the feature that its screens live in. */
export const appRoutes: Routes = [
  { path: '', redirectTo: 'splash', pathMatch: 'full' },
  screen('splash', () => import('./splash-page').then(file => file.SplashPage)),
  screen('its-me-login', () => import('../sign-in/its-me-login-page').then(file => file.ItsMeLoginPage)),
  screen('password-login', () => import('../sign-in/password-login-page').then(file => file.PasswordLoginPage)),
  screen('terms-and-conditions', () =>
    import('../terms/terms-and-conditions-page').then(file => file.TermsAndConditionsPage),
  ),
  screen('create-pin-code', () => import('../lock/create-pin-code-page').then(file => file.CreatePinCodePage)),
  screen('warnings', () => import('../warnings/warnings-page').then(file => file.WarningsPage)),
  screen('unlock', () => import('../lock/unlock-page').then(file => file.UnlockPage)),
  screen('home', () => import('@features/home/pages/home/home-page').then(file => file.HomePage)),
  screen('urgent-communication', () =>
    import('@features/home/pages/urgent-communication/urgent-communication-page').then(
      file => file.UrgentCommunicationPage,
    ),
  ),
  screen('new-communication', () =>
    import('@features/home/pages/new-communication/new-communication-page').then(file => file.NewCommunicationPage),
  ),
  ...['contact-information', 'contact'].map(notYet),
  ...['refunds', 'indemnity', 'personal-data', 'demands', 'abroad-vacation', 'scan-documents'].map(notYet),
  notYet('i-rdv'),
  area('app-settings', () => import('@features/settings/app-settings.routes').then(file => file.routes)),
  area('onboarding', () => import('@features/onboarding/onboarding.routes').then(file => file.routes)),
  ...['hospitalization-declaration', 'i-cas', 'e-forms'].map(notYet),
  ...['documents-library', 'me-and-my-family'].map(notYet),
  consent,
  ...gallery,
  { path: '**', redirectTo: 'its-me-login' },
];
