import type { Routes } from '@angular/router';

/** Under "/demands". The root table adds the family chooser. */
export const routes: Routes = [
  { path: '', redirectTo: 'order-documents', pathMatch: 'full' },
  {
    path: 'order-documents',
    loadComponent: () => import('./pages/demands/order-documents-page').then(file => file.OrderDocumentsPage),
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
    loadComponent: () => import('./pages/demands/complaint-help-page').then(file => file.ComplaintHelpPage),
  },
  {
    path: 'complaint-introduce',
    loadComponent: () => import('./pages/demands/complaint-introduce-page').then(file => file.ComplaintIntroducePage),
  },
  {
    path: 'complaint-question-form',
    loadComponent: () =>
      import('./pages/demands/complaint-question-form-page').then(file => file.ComplaintQuestionFormPage),
  },
  { path: '**', redirectTo: 'order-documents' },
];
