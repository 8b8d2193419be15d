import type { Routes } from '@angular/router';

/** Under "/i-cas". */
export const routes: Routes = [
  { path: '', redirectTo: 'velora-agencies', pathMatch: 'full' },
  {
    path: 'velora-agencies',
    loadComponent: () => import('@shell/page/not-yet-page').then(file => file.NotYetPage),
  },
  {
    path: 'agency-info',
    loadComponent: () => import('@shell/page/not-yet-page').then(file => file.NotYetPage),
  },
  {
    path: 'social-permanence',
    loadComponent: () => import('@shell/page/not-yet-page').then(file => file.NotYetPage),
  },
  { path: '**', redirectTo: 'velora-agencies' },
];
