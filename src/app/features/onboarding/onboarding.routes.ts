import type { Routes } from '@angular/router';

/** Under "/onboarding". The contact data, the advice and the preferences are reached by their address alone. */
export const routes: Routes = [
  { path: '', redirectTo: 'welcome', pathMatch: 'full' },
  { path: 'welcome', loadComponent: () => import('./pages/onboarding/welcome-page').then(file => file.WelcomePage) },
  {
    path: 'activate-notifications',
    loadComponent: () =>
      import('./pages/onboarding/activate-notifications-page').then(file => file.ActivateNotificationsPage),
  },
  {
    path: 'legal-documents',
    loadComponent: () => import('./pages/onboarding/legal-documents-page').then(file => file.LegalDocumentsPage),
  },
  {
    path: 'choose-preferences',
    loadComponent: () => import('./pages/onboarding/choose-preferences-page').then(file => file.ChoosePreferencesPage),
  },
  {
    path: 'bank-account',
    loadComponent: () => import('./pages/onboarding/bank-account-page').then(file => file.BankAccountPage),
  },
  { path: 'email', loadComponent: () => import('./pages/onboarding/email-page').then(file => file.EmailPage) },
  {
    path: 'mobile-phone',
    loadComponent: () => import('./pages/onboarding/mobile-phone-page').then(file => file.MobilePhonePage),
  },
  {
    path: 'proactive',
    loadComponent: () => import('./pages/onboarding/proactive-page').then(file => file.ProactivePage),
  },
  {
    path: 'newsletter',
    loadComponent: () => import('./pages/onboarding/newsletter-page').then(file => file.NewsletterPage),
  },
  {
    path: 'analytics',
    loadComponent: () => import('./pages/onboarding/analytics-page').then(file => file.AnalyticsPage),
  },
  { path: '**', redirectTo: 'welcome' },
];
