import type { Routes } from '@angular/router';

/** Under "/i-rdv". */
export const routes: Routes = [
  { path: '', redirectTo: 'contact-velora', pathMatch: 'full' },
  {
    path: 'contact-velora',
    loadComponent: () => import('./pages/i-rdv/contact-velora-page').then(file => file.ContactVeloraPage),
  },
  {
    path: 'rendezvous',
    loadComponent: () => import('./pages/i-rdv/rendezvous-page').then(file => file.RendezvousPage),
  },
  {
    path: 'select-agency',
    loadComponent: () => import('./pages/i-rdv/select-agency-page').then(file => file.SelectAgencyPage),
  },
  {
    path: 'subject',
    loadComponent: () => import('./pages/i-rdv/subject-page').then(file => file.SubjectPage),
  },
  {
    path: 'other-subject',
    loadComponent: () => import('./pages/i-rdv/other-subject-page').then(file => file.OtherSubjectPage),
  },
  {
    path: 'no-availabilities',
    loadComponent: () => import('./pages/i-rdv/no-availabilities-page').then(file => file.NoAvailabilitiesPage),
  },
  {
    path: 'no-remote-availabilities',
    loadComponent: () =>
      import('./pages/i-rdv/no-remote-availabilities-page').then(file => file.NoRemoteAvailabilitiesPage),
  },
  {
    path: 'confirmation-rendezvous',
    loadComponent: () =>
      import('./pages/i-rdv/confirmation-rendezvous-page').then(file => file.ConfirmationRendezvousPage),
  },
  {
    path: 'meeting-type',
    loadComponent: () => import('./pages/i-rdv/meeting-type-page').then(file => file.MeetingTypePage),
  },
  {
    path: 'rdv-details',
    loadComponent: () => import('./pages/i-rdv/rdv-details-page').then(file => file.RdvDetailsPage),
  },
  {
    path: 'cancel-rdv-confirmation',
    loadComponent: () =>
      import('./pages/i-rdv/cancel-rdv-confirmation-page').then(file => file.CancelRdvConfirmationPage),
  },
  {
    path: 'rdv-canceled',
    loadComponent: () => import('./pages/i-rdv/rdv-canceled-page').then(file => file.RdvCanceledPage),
  },
  {
    path: 'social-service',
    loadComponent: () => import('./pages/i-rdv/social-service-page').then(file => file.SocialServicePage),
  },
  { path: '**', redirectTo: 'contact-velora' },
];
