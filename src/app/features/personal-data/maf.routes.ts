/*
 * Maps four paths to pages whose code is fetched only when they are opened. The empty path and
 * unknown ones redirect to "spending-limit". A new page must be added above the "**" entry, since
 * routes are tried in order and it matches everything.
 */
import type { Routes } from '@angular/router';

/** Under "/personal-data/maf". */
export const routes: Routes = [
  { path: '', redirectTo: 'spending-limit', pathMatch: 'full' },
  {
    path: 'spending-limit',
    loadComponent: () => import('./pages/personal-data/maf/spending-limit-page').then(file => file.SpendingLimitPage),
  },
  {
    path: 'maf-details',
    loadComponent: () => import('./pages/personal-data/maf/maf-details-page').then(file => file.MafDetailsPage),
  },
  {
    path: 'maf-distribution',
    loadComponent: () =>
      import('./pages/personal-data/maf/maf-distribution-page').then(file => file.MafDistributionPage),
  },
  {
    path: 'history-maf',
    loadComponent: () => import('./pages/personal-data/maf/history-maf-page').then(file => file.HistoryMafPage),
  },
  { path: '**', redirectTo: 'spending-limit' },
];
