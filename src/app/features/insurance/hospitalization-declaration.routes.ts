/*
 * Maps the addresses of the hospitalization declaration to pages that are loaded when first
 * opened. The entry page also takes the empty path and, through the last route, addresses that
 * match nothing else. The hospital and reason lists share one page component, which learns from
 * the route's data which list to show and which form step to return to.
 */
import type { Routes } from '@angular/router';
import { opensOver } from '@shell/page/opens-over';

/** Under "/hospitalization-declaration". */
export const routes: Routes = [
  { path: '', redirectTo: 'in-case-of-illness-or-accident', pathMatch: 'full' },
  {
    path: 'in-case-of-illness-or-accident',
    loadComponent: () =>
      import('./pages/hospitalization-declaration/in-case-of-illness-or-accident-page').then(
        file => file.InCaseOfIllnessOrAccidentPage,
      ),
  },
  {
    path: 'select-hospital',
    data: { list: 'hospitals', below: '/hospitalization-declaration/hospitalization-informations' },
    canActivate: [opensOver],
    // The picker page compares `list` with 'hospitals' and takes the reasons for any other value,
    // so a mistyped name would show the wrong list without an error.
    loadComponent: () =>
      import('./pages/hospitalization-declaration/reference-picker-page').then(file => file.ReferencePickerPage),
  },
  {
    path: 'select-reason',
    data: { list: 'reasons', below: '/hospitalization-declaration/hospitalization-context' },
    canActivate: [opensOver],
    loadComponent: () =>
      import('./pages/hospitalization-declaration/reference-picker-page').then(file => file.ReferencePickerPage),
  },
  {
    path: 'hospitalization-informations',
    loadComponent: () =>
      import('./pages/hospitalization-declaration/hospitalization-informations-page').then(
        file => file.HospitalizationInformationsPage,
      ),
  },
  {
    path: 'hospitalization-context',
    loadComponent: () =>
      import('./pages/hospitalization-declaration/hospitalization-context-page').then(
        file => file.HospitalizationContextPage,
      ),
  },
  {
    path: 'summarized-hospi-infos',
    loadComponent: () =>
      import('./pages/hospitalization-declaration/summarized-hospi-infos-page').then(
        file => file.SummarizedHospiInfosPage,
      ),
  },
  { path: '**', redirectTo: 'in-case-of-illness-or-accident' },
];
