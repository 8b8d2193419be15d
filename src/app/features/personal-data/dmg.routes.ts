import type { Routes } from '@angular/router';

/** Under "/personal-data/dmg". */
export const routes: Routes = [
  { path: '', redirectTo: 'dmg-details', pathMatch: 'full' },
  {
    path: 'dmg-details',
    loadComponent: () => import('@shell/page/not-yet-page').then(file => file.NotYetPage),
  },
  {
    path: 'popup-info-detail-dmg',
    loadComponent: () => import('@shell/page/not-yet-page').then(file => file.NotYetPage),
  },
  {
    path: 'velora-advantages',
    loadComponent: () => import('@shell/page/not-yet-page').then(file => file.NotYetPage),
  },
  { path: '**', redirectTo: 'dmg-details' },
];
