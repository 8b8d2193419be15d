/*
 * Maps each child path to a page that is loaded on first visit. The router takes the first match,
 * so the "**" entry must stay last, and "full" keeps the empty path from matching every address.
 */
import type { Routes } from '@angular/router';

/** Under "/personal-data/dmg". */
export const routes: Routes = [
  { path: '', redirectTo: 'dmg-details', pathMatch: 'full' },
  {
    path: 'dmg-details',
    loadComponent: () => import('./pages/personal-data/dmg/dmg-details-page').then(file => file.DmgDetailsPage),
  },
  {
    path: 'popup-info-detail-dmg',
    loadComponent: () =>
      import('./pages/personal-data/dmg/popup-info-detail-dmg-page').then(file => file.PopupInfoDetailDmgPage),
  },
  {
    path: 'velora-advantages',
    loadComponent: () =>
      import('./pages/personal-data/dmg/velora-advantages-page').then(file => file.VeloraAdvantagesPage),
  },
  { path: '**', redirectTo: 'dmg-details' },
];
