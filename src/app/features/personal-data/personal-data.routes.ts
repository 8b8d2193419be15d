/*
 * Maps each path of the personal data area to the screen or nested table that answers it. A
 * screen's code is fetched by a dynamic import when its path is first opened; a static import here
 * would pull the page into the same bundle as this table. The router takes the first entry that
 * matches, so `**` has to stay last: placed higher, it would send the paths below it to `details`.
 * The empty path needs `pathMatch: 'full'` because an empty prefix matches any address.
 */
import type { Routes } from '@angular/router';

/** Under "/personal-data". The root table adds the family chooser and the insurance screens ("sma"). */
export const routes: Routes = [
  { path: '', redirectTo: 'details', pathMatch: 'full' },
  {
    path: 'details',
    // The import resolves to the whole module, so `then` picks the page class out of it by its
    // exported name.
    loadComponent: () =>
      import('./pages/personal-data/personal-data-details-page').then(file => file.PersonalDataDetailsPage),
  },
  {
    path: 'modify-bank-account',
    loadComponent: () =>
      import('./pages/personal-data/modify-bank-account-page').then(file => file.ModifyBankAccountPage),
  },
  {
    path: 'view-bank-mandate',
    loadComponent: () =>
      import('./pages/personal-data/modify-bank-mandate-page').then(file => file.ModifyBankMandatePage),
  },
  {
    path: 'bank-accounts-details',
    loadComponent: () =>
      import('./pages/personal-data/bank-accounts-details-page').then(file => file.BankAccountsDetailsPage),
  },
  {
    path: 'inform-bank-account',
    loadComponent: () =>
      import('./pages/personal-data/inform-bank-account-page').then(file => file.InformBankAccountPage),
  },
  {
    path: 'modify-legal-address',
    loadComponent: () =>
      import('./pages/personal-data/modify-legal-address-page').then(file => file.ModifyLegalAddressPage),
  },
  {
    path: 'modify-phone',
    loadComponent: () => import('./pages/personal-data/modify-phone-page').then(file => file.ModifyPhonePage),
  },
  {
    path: 'modify-email',
    loadComponent: () => import('./pages/personal-data/modify-email-page').then(file => file.ModifyEmailPage),
  },
  {
    path: 'communication-preferences',
    loadComponent: () =>
      import('./pages/personal-data/communication-preferences-page').then(file => file.CommunicationPreferencesPage),
  },
  {
    path: 'modify-communication-preferences',
    loadComponent: () =>
      import('./pages/personal-data/modify-communication-preferences-page').then(
        file => file.ModifyCommunicationPreferencesPage,
      ),
  },
  { path: 'dmg', loadChildren: () => import('./dmg.routes').then(file => file.routes) },
  { path: 'isi', loadChildren: () => import('./isi.routes').then(file => file.routes) },
  { path: 'bim', loadChildren: () => import('./bim.routes').then(file => file.routes) },
  { path: 'maf', loadChildren: () => import('./maf.routes').then(file => file.routes) },
  { path: '**', redirectTo: 'details' },
];
