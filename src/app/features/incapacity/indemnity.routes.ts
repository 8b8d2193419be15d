import type { Routes } from '@angular/router';

/** Under "/indemnity". */
export const routes: Routes = [
  { path: '', redirectTo: 'take-over', pathMatch: 'full' },
  {
    path: 'take-over',
    loadComponent: () => import('@shell/page/not-yet-page').then(file => file.NotYetPage),
  },
  {
    path: 'details',
    loadComponent: () => import('@shell/page/not-yet-page').then(file => file.NotYetPage),
  },
  {
    path: 'refund-detail',
    loadComponent: () => import('@shell/page/not-yet-page').then(file => file.NotYetPage),
  },
  {
    path: 'history',
    loadComponent: () => import('@shell/page/not-yet-page').then(file => file.NotYetPage),
  },
  {
    path: 'guaranteed-salary-info',
    loadComponent: () => import('@shell/page/not-yet-page').then(file => file.NotYetPage),
  },
  {
    path: 'extend-incapacity',
    loadComponent: () => import('@shell/page/not-yet-page').then(file => file.NotYetPage),
  },
  {
    path: 'explanation-certificate-refused',
    loadComponent: () => import('@shell/page/not-yet-page').then(file => file.NotYetPage),
  },
  { path: '**', redirectTo: 'take-over' },
];
