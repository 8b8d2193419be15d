/*
 * Maps each step of the journey abroad to a page whose code is fetched when its route is first
 * opened. The router takes the first match, so `**` has to stay last or it would hide the routes
 * below it. Both redirects are relative, so an empty or unknown path ends at the list of countries
 * under the same prefix.
 */
import type { Routes } from '@angular/router';

/** Under "/abroad-vacation". */
export const routes: Routes = [
  { path: '', redirectTo: 'list-countries', pathMatch: 'full' },
  {
    path: 'list-countries',
    // The import resolves to the whole module, so `then` picks the page's class by its exported
    // name; a renamed class must be renamed here too.
    loadComponent: () => import('./pages/abroad-vacation/list-countries-page').then(file => file.ListCountriesPage),
  },
  {
    path: 'country-details',
    loadComponent: () => import('./pages/abroad-vacation/country-details-page').then(file => file.CountryDetailsPage),
  },
  {
    path: 'advantages-ceam',
    loadComponent: () => import('./pages/abroad-vacation/advantages-ceam-page').then(file => file.AdvantagesCeamPage),
  },
  {
    path: 'show-ceam-card',
    loadComponent: () => import('./pages/abroad-vacation/show-ceam-card-page').then(file => file.ShowCEAMCardPage),
  },
  {
    path: 'members-list-ceam',
    loadComponent: () =>
      import('./pages/abroad-vacation/members-list-ceam-page').then(file => file.MembersListCeamPage),
  },
  {
    path: 'indemnity-notify-vacation',
    loadComponent: () =>
      import('./pages/abroad-vacation/indemnity-notify-vacation-page').then(file => file.IndemnityNotifyVacationPage),
  },
  {
    path: 'form-vacation',
    loadComponent: () => import('./pages/abroad-vacation/form-vacation-page').then(file => file.FormVacationPage),
  },
  {
    path: 'indemnity-prepare-vacation',
    loadComponent: () =>
      import('./pages/abroad-vacation/indemnity-prepare-vacation-page').then(file => file.IndemnityPrepareVacationPage),
  },
  { path: '**', redirectTo: 'list-countries' },
];
