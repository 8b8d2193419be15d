/*
 * Maps three child paths to pages loaded on demand, and sends the empty path and unknown ones to
 * the additional refunds; the wildcard has to stay last, because the router takes the first route
 * that matches.
 */
import type { Routes } from '@angular/router';

/** Under "/personal-data/bim". */
export const routes: Routes = [
  { path: '', redirectTo: 'additional-refunds', pathMatch: 'full' },
  {
    path: 'additional-refunds',
    loadComponent: () =>
      import('./pages/personal-data/bim/additional-refunds-page').then(file => file.AdditionalRefundsPage),
  },
  {
    path: 'certificates-download',
    loadComponent: () =>
      import('./pages/personal-data/bim/certificates-download-page').then(file => file.CertificatesDownloadPage),
  },
  {
    path: 'certificates-order',
    loadComponent: () =>
      import('./pages/personal-data/bim/certificates-order-page').then(file => file.CertificatesOrderPage),
  },
  { path: '**', redirectTo: 'additional-refunds' },
];
