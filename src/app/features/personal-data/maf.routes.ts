import type { Routes } from '@angular/router';

/** Under "/personal-data/maf". */
export const routes: Routes = [
  { path: '', redirectTo: 'spending-limit', pathMatch: 'full' },
  {
    path: 'spending-limit',
    loadComponent: () => import('@shell/page/not-yet-page').then(file => file.NotYetPage),
  },
  {
    path: 'maf-details',
    loadComponent: () => import('@shell/page/not-yet-page').then(file => file.NotYetPage),
  },
  {
    path: 'maf-distribution',
    loadComponent: () => import('@shell/page/not-yet-page').then(file => file.NotYetPage),
  },
  {
    path: 'history-maf',
    loadComponent: () => import('@shell/page/not-yet-page').then(file => file.NotYetPage),
  },
  { path: '**', redirectTo: 'spending-limit' },
];
