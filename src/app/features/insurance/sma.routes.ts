/*
 * Maps the paths of the insurance pages to components that are loaded only when their path is
 * first opened. The empty path needs a full match, because an empty prefix would match every URL.
 * The router takes the first match, so the wildcard has to stay last: placed higher, it would send
 * the paths below it to insurance-details.
 */
import type { Routes } from '@angular/router';

/** Under "/personal-data/sma". */
export const routes: Routes = [
  { path: '', redirectTo: 'insurance-details', pathMatch: 'full' },
  {
    path: 'insurance-details',
    loadComponent: () => import('./pages/personal-data/insurance-details-page').then(file => file.InsuranceDetailsPage),
  },
  {
    path: 'contract-information',
    loadComponent: () =>
      import('./pages/personal-data/contract-information-page').then(file => file.ContractInformationPage),
  },
  {
    path: 'preavis',
    loadComponent: () => import('./pages/personal-data/preavis-page').then(file => file.PreavisPage),
  },
  {
    path: 'stage',
    loadComponent: () => import('./pages/personal-data/stage-page').then(file => file.StagePage),
  },
  {
    path: 'hub-people-suffixes',
    loadComponent: () =>
      import('./pages/personal-data/hub-people-suffixes-page').then(file => file.HubPeopleSuffixesPage),
  },
  {
    path: 'hub-grouping-people-for-insurance',
    // Opened without a usable record, this page replaces itself with hub-people-suffixes.
    loadComponent: () =>
      import('./pages/personal-data/hub-grouping-people-for-insurance-page').then(
        file => file.HubGroupingPeopleForInsurancePage,
      ),
  },
  {
    path: 'sma-payment',
    loadComponent: () => import('./pages/personal-data/sma-payment-page').then(file => file.SmaPaymentPage),
  },
  {
    path: 'sma-payment-details',
    loadComponent: () =>
      import('./pages/personal-data/sma-payment-details-page').then(file => file.SmaPaymentDetailsPage),
  },
  { path: '**', redirectTo: 'insurance-details' },
];
