import type { Routes } from '@angular/router';

/** Under "/personal-data/sma". */
export const routes: Routes = [
  { path: '', redirectTo: 'insurance-details', pathMatch: 'full' },
  {
    path: 'insurance-details',
    loadComponent: () => import('@shell/page/not-yet-page').then(file => file.NotYetPage),
  },
  {
    path: 'contract-information',
    loadComponent: () => import('@shell/page/not-yet-page').then(file => file.NotYetPage),
  },
  {
    path: 'preavis',
    loadComponent: () => import('@shell/page/not-yet-page').then(file => file.NotYetPage),
  },
  {
    path: 'stage',
    loadComponent: () => import('@shell/page/not-yet-page').then(file => file.NotYetPage),
  },
  {
    path: 'hub-people-suffixes',
    loadComponent: () => import('@shell/page/not-yet-page').then(file => file.NotYetPage),
  },
  {
    path: 'hub-grouping-people-for-insurance',
    loadComponent: () => import('@shell/page/not-yet-page').then(file => file.NotYetPage),
  },
  {
    path: 'sma-payment',
    loadComponent: () => import('@shell/page/not-yet-page').then(file => file.NotYetPage),
  },
  {
    path: 'sma-payment-details',
    loadComponent: () => import('@shell/page/not-yet-page').then(file => file.NotYetPage),
  },
  { path: '**', redirectTo: 'insurance-details' },
];
