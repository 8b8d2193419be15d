import type { Routes } from '@angular/router';

/** Under "/i-cas". */
export const routes: Routes = [
  { path: '', redirectTo: 'velora-agencies', pathMatch: 'full' },
  {
    path: 'velora-agencies',
    loadComponent: () => import('./pages/i-cas/velora-agencies-page').then(file => file.VeloraAgenciesPage),
  },
  {
    path: 'agency-info',
    loadComponent: () => import('./pages/i-cas/agency-info-page').then(file => file.AgencyInfoPage),
  },
  {
    path: 'social-permanence',
    loadComponent: () => import('./pages/i-cas/social-permanence-page').then(file => file.SocialPermanencePage),
  },
  { path: '**', redirectTo: 'velora-agencies' },
];
