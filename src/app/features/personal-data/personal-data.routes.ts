import type { Routes } from '@angular/router';

/** Under "/personal-data". The root table adds the family chooser and the insurance screens ("sma"). */
export const routes: Routes = [
  { path: '', redirectTo: 'details', pathMatch: 'full' },
  {
    path: 'details',
    loadComponent: () => import('@shell/page/not-yet-page').then(file => file.NotYetPage),
  },
  {
    path: 'modify-bank-account',
    loadComponent: () => import('@shell/page/not-yet-page').then(file => file.NotYetPage),
  },
  {
    path: 'view-bank-mandate',
    loadComponent: () => import('@shell/page/not-yet-page').then(file => file.NotYetPage),
  },
  {
    path: 'bank-accounts-details',
    loadComponent: () => import('@shell/page/not-yet-page').then(file => file.NotYetPage),
  },
  {
    path: 'inform-bank-account',
    loadComponent: () => import('@shell/page/not-yet-page').then(file => file.NotYetPage),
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
    loadComponent: () => import('@shell/page/not-yet-page').then(file => file.NotYetPage),
  },
  {
    path: 'modify-communication-preferences',
    loadComponent: () => import('@shell/page/not-yet-page').then(file => file.NotYetPage),
  },
  { path: 'dmg', loadChildren: () => import('./dmg.routes').then(file => file.routes) },
  { path: 'isi', loadChildren: () => import('./isi.routes').then(file => file.routes) },
  { path: 'bim', loadChildren: () => import('./bim.routes').then(file => file.routes) },
  { path: 'maf', loadChildren: () => import('./maf.routes').then(file => file.routes) },
  { path: '**', redirectTo: 'details' },
];
