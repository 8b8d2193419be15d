import type { Routes } from '@angular/router';

/** Under "/documents-library". */
export const routes: Routes = [
  { path: '', redirectTo: 'list', pathMatch: 'full' },
  {
    path: 'list',
    loadComponent: () =>
      import('./pages/documents-library/documents-library-list-page').then(file => file.DocumentsLibraryListPage),
  },
  { path: '**', redirectTo: 'list' },
];
