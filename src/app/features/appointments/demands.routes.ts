import type { Routes } from '@angular/router';

/** Under "/demands". The root table adds the family chooser. */
export const routes: Routes = [
  { path: '', redirectTo: 'order-documents', pathMatch: 'full' },
  {
    path: 'order-documents',
    loadComponent: () => import('@shell/page/not-yet-page').then(file => file.NotYetPage),
  },
  {
    path: 'address-selection',
    loadComponent: () => import('./pages/demands/address-selection-page').then(file => file.AddressSelectionPage),
  },
  {
    path: 'members-selection',
    loadComponent: () => import('./pages/demands/members-selection-page').then(file => file.MembersSelectionPage),
  },
  {
    path: 'complaint-help',
    loadComponent: () => import('@shell/page/not-yet-page').then(file => file.NotYetPage),
  },
  {
    path: 'complaint-introduce',
    loadComponent: () => import('@shell/page/not-yet-page').then(file => file.NotYetPage),
  },
  {
    path: 'complaint-question-form',
    loadComponent: () => import('@shell/page/not-yet-page').then(file => file.NotYetPage),
  },
  { path: '**', redirectTo: 'order-documents' },
];
