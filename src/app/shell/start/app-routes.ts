import type { Routes } from '@angular/router';
import { asModalGuard } from './as-modal-guard';

const notYetPage = () => import('./pages/not-yet-page').then(file => file.NotYetPage);

/** A route that is itself a screen. */
const screen = (path: string, loadComponent: () => Promise<unknown>) =>
  ({ path, loadComponent, canActivate: [asModalGuard] }) as Routes[number];

/** Areas whose screens are still to come: each address of theirs leads to one plain page with a way home. */
const notYet = (path: string) =>
  ({ path, canActivateChild: [asModalGuard], children: [{ path: '**', loadComponent: notYetPage }] }) as Routes[number];

/** The first match wins. Each first segment names the feature that its screens live in. */
export const appRoutes: Routes = [
  { path: '', redirectTo: 'splash', pathMatch: 'full' },
  screen('splash', () => import('./pages/splash-page').then(file => file.SplashPage)),
  ...['its-me-login', 'password-login', 'home', 'contact-information', 'contact', 'create-pin-code'].map(notYet),
  ...['refunds', 'indemnity', 'personal-data', 'demands', 'abroad-vacation', 'scan-documents'].map(notYet),
  ...['urgent-communication', 'new-communication', 'warnings', 'i-rdv', 'app-settings', 'unlock'].map(notYet),
  ...['terms-and-conditions', 'onboarding', 'hospitalization-declaration', 'i-cas', 'e-forms'].map(notYet),
  ...['documents-library', 'me-and-my-family', 'consent'].map(notYet),
  { path: '**', redirectTo: 'its-me-login' },
];
