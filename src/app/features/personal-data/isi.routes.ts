/*
 * Maps two paths to lazily loaded pages. The empty path and unknown ones both lead to
 * "isi-details", with the wildcard last because the first match wins.
 */
import type { Routes } from '@angular/router';

/** Under "/personal-data/isi". */
export const routes: Routes = [
  { path: '', redirectTo: 'isi-details', pathMatch: 'full' },
  {
    path: 'isi-details',
    loadComponent: () => import('./pages/personal-data/isi/isi-details-page').then(file => file.IsiDetailsPage),
  },
  {
    path: 'isi-codes',
    loadComponent: () => import('./pages/personal-data/isi/isi-codes-page').then(file => file.IsiCodesPage),
  },
  { path: '**', redirectTo: 'isi-details' },
];
