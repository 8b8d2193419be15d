import type { Routes } from '@angular/router';

/** Under "/personal-data/isi". */
export const routes: Routes = [
  { path: '', redirectTo: 'isi-details', pathMatch: 'full' },
  {
    path: 'isi-details',
    loadComponent: () => import('@shell/page/not-yet-page').then(file => file.NotYetPage),
  },
  {
    path: 'isi-codes',
    loadComponent: () => import('@shell/page/not-yet-page').then(file => file.NotYetPage),
  },
  { path: '**', redirectTo: 'isi-details' },
];
