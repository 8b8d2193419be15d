import type { Routes } from '@angular/router';

/** Under "/e-forms". The root table adds the family chooser and two screens of the refunds feature. */
export const routes: Routes = [
  { path: '', redirectTo: 'forms-list', pathMatch: 'full' },
  {
    path: 'forms',
    loadComponent: () => import('@shell/page/not-yet-page').then(file => file.NotYetPage),
  },
  {
    path: 'forms-list',
    loadComponent: () => import('@shell/page/not-yet-page').then(file => file.NotYetPage),
  },
  {
    path: 'refund-forms-list',
    loadComponent: () => import('@shell/page/not-yet-page').then(file => file.NotYetPage),
  },
  {
    path: 'cert-forms-list',
    loadComponent: () => import('@shell/page/not-yet-page').then(file => file.NotYetPage),
  },
  {
    path: 'mutuality-bank-mandates-forms-list',
    loadComponent: () => import('@shell/page/not-yet-page').then(file => file.NotYetPage),
  },
  {
    path: 'sma-bank-mandates-forms-list',
    loadComponent: () => import('@shell/page/not-yet-page').then(file => file.NotYetPage),
  },
  { path: '**', redirectTo: 'forms-list' },
];
