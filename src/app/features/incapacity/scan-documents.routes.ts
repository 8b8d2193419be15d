import type { Routes } from '@angular/router';

/** Under "/scan-documents". */
export const routes: Routes = [
  { path: '', redirectTo: 'medical-consultation', pathMatch: 'full' },
  {
    path: 'medical-consultation',
    loadComponent: () => import('@shell/page/not-yet-page').then(file => file.NotYetPage),
  },
  {
    path: 'certificate-medical-is-necessary',
    loadComponent: () => import('@shell/page/not-yet-page').then(file => file.NotYetPage),
  },
  {
    path: 'get-document-to-complete',
    loadComponent: () => import('@shell/page/not-yet-page').then(file => file.NotYetPage),
  },
  {
    path: 'how-to-get-document',
    loadComponent: () => import('@shell/page/not-yet-page').then(file => file.NotYetPage),
  },
];
