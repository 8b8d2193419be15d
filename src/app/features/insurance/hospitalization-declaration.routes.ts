import type { Routes } from '@angular/router';

/** Under "/hospitalization-declaration". */
export const routes: Routes = [
  { path: '', redirectTo: 'in-case-of-illness-or-accident', pathMatch: 'full' },
  {
    path: 'in-case-of-illness-or-accident',
    loadComponent: () => import('@shell/page/not-yet-page').then(file => file.NotYetPage),
  },
  {
    path: 'select-hospital',
    loadComponent: () => import('@shell/page/not-yet-page').then(file => file.NotYetPage),
  },
  {
    path: 'select-reason',
    loadComponent: () => import('@shell/page/not-yet-page').then(file => file.NotYetPage),
  },
  {
    path: 'hospitalization-informations',
    loadComponent: () => import('@shell/page/not-yet-page').then(file => file.NotYetPage),
  },
  {
    path: 'hospitalization-context',
    loadComponent: () => import('@shell/page/not-yet-page').then(file => file.NotYetPage),
  },
  {
    path: 'summarized-hospi-infos',
    loadComponent: () => import('@shell/page/not-yet-page').then(file => file.NotYetPage),
  },
  { path: '**', redirectTo: 'in-case-of-illness-or-accident' },
];
