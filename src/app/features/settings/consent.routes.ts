import type { Routes } from '@angular/router';

/** Under "/consent". */
export const routes: Routes = [
  { path: '', redirectTo: 'authorize-access', pathMatch: 'full' },
  {
    path: 'authorize-access',
    loadComponent: () => import('./pages/consent/authorize-access-page').then(file => file.AuthorizeAccessPage),
  },
  {
    path: 'share-access',
    loadComponent: () => import('./pages/consent/share-access-page').then(file => file.ShareAccessPage),
  },
  { path: '**', redirectTo: 'authorize-access' },
];
