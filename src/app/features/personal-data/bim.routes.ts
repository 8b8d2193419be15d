import type { Routes } from '@angular/router';

/** Under "/personal-data/bim". */
export const routes: Routes = [
  { path: '', redirectTo: 'additional-refunds', pathMatch: 'full' },
  {
    path: 'additional-refunds',
    loadComponent: () => import('@shell/page/not-yet-page').then(file => file.NotYetPage),
  },
  {
    path: 'certificates-download',
    loadComponent: () => import('@shell/page/not-yet-page').then(file => file.NotYetPage),
  },
  {
    path: 'certificates-order',
    loadComponent: () => import('@shell/page/not-yet-page').then(file => file.NotYetPage),
  },
  { path: '**', redirectTo: 'additional-refunds' },
];
