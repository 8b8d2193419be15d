import type { Routes } from '@angular/router';

/** Under "/refunds". */
export const routes: Routes = [
  { path: '', redirectTo: 'refunds-list', pathMatch: 'full' },
  {
    path: 'ask-refunds',
    loadComponent: () => import('./pages/refunds/ask-refunds-page').then(file => file.AskRefundsPage),
  },
  {
    path: 'refund-details',
    loadComponent: () => import('./pages/refunds/refund-details-page').then(file => file.RefundDetailsPage),
  },
  {
    path: 'refund-request',
    loadComponent: () => import('./pages/refunds/refund-request-page').then(file => file.RefundRequestPage),
  },
  {
    path: 'refunds-list',
    loadComponent: () => import('./pages/refunds/refunds-list-page').then(file => file.RefundsListPage),
  },
  {
    path: 'sinister-details',
    loadComponent: () => import('./pages/refunds/sinister-details-page').then(file => file.SinisterDetailsPage),
  },
  {
    path: 'my-mut-details',
    loadComponent: () => import('./pages/refunds/my-mut-details-page').then(file => file.MyMutDetailsPage),
  },
  {
    path: 'my-mut-extra-details',
    loadComponent: () => import('./pages/refunds/my-mut-extra-details-page').then(file => file.MyMutExtraDetailsPage),
  },
  {
    path: 'my-mut-report-unknown-refund',
    loadComponent: () =>
      import('./pages/refunds/my-mut-report-unknown-refund-page').then(file => file.MyMutReportUnknownRefundPage),
  },
  { path: '**', redirectTo: 'refunds-list' },
];
