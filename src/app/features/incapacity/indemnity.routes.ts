/*
 * Ties each page path under the prefix to a component that is fetched by a dynamic import when its
 * route is opened, so the pages stay out of the first download. The router takes the first entry
 * that matches, so the wildcard has to stay last; any path placed after it would end up at
 * `take-over`. The empty path needs `pathMatch: 'full'`, because an empty path is a prefix of
 * every address.
 */
import type { Routes } from '@angular/router';

/** Under "/indemnity". */
export const routes: Routes = [
  { path: '', redirectTo: 'take-over', pathMatch: 'full' },
  {
    path: 'take-over',
    loadComponent: () => import('./pages/indemnity/indemnity-take-over-page').then(file => file.IndemnityTakeOverPage),
  },
  {
    path: 'details',
    loadComponent: () => import('./pages/indemnity/indemnity-details-page').then(file => file.IndemnityDetailsPage),
  },
  {
    path: 'refund-detail',
    loadComponent: () =>
      import('./pages/indemnity/indemnity-refund-detail-page').then(file => file.IndemnityRefundDetailPage),
  },
  {
    path: 'history',
    loadComponent: () => import('./pages/indemnity/indemnity-history-page').then(file => file.IndemnityHistoryPage),
  },
  {
    path: 'guaranteed-salary-info',
    loadComponent: () =>
      import('./pages/indemnity/guaranteed-salary-info-page').then(file => file.GuaranteedSalaryInfoPage),
  },
  {
    path: 'extend-incapacity',
    loadComponent: () => import('./pages/indemnity/extend-incapacity-page').then(file => file.ExtendIncapacityPage),
  },
  {
    path: 'explanation-certificate-refused',
    loadComponent: () =>
      import('./pages/indemnity/explanation-certificate-refused-page').then(
        file => file.ExplanationCertificateRefusedPage,
      ),
  },
  { path: '**', redirectTo: 'take-over' },
];
