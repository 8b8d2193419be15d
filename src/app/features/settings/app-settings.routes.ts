import type { Routes } from '@angular/router';

/** Under "/app-settings". Nothing on the screen leads to the technical page: the tenth tap on the version does. */
export const routes: Routes = [
  { path: '', redirectTo: 'settings', pathMatch: 'full' },
  {
    path: 'settings',
    loadComponent: () => import('./pages/app-settings/settings-page').then(file => file.SettingsPage),
  },
  {
    path: 'appearance',
    loadComponent: () => import('./pages/app-settings/appearance-page').then(file => file.AppearancePage),
  },
  {
    path: 'technical',
    loadComponent: () => import('./pages/app-settings/technical-page').then(file => file.TechnicalPage),
  },
  {
    path: 'notifications',
    loadComponent: () => import('./pages/app-settings/notifications-page').then(file => file.NotificationsPage),
  },
  { path: '**', redirectTo: 'settings' },
];
