import type { Routes } from '@angular/router';
import { componentFamilies } from './samples';

/** The pages that show what the app's own building blocks look like and do. Only the local build has them. */
export const galleryRoutes: Routes = [
  { path: '', loadComponent: () => import('./gallery-page').then(file => file.GalleryPage) },
  { path: 'modal-steps', loadComponent: () => import('./modal-steps-page').then(file => file.ModalStepsPage) },
  { path: 'modal-steps/:name', loadComponent: () => import('./example-step-page').then(file => file.ExampleStepPage) },
  ...Object.entries(componentFamilies).map(([path, samples]) => ({
    path,
    resolve: { samples },
    loadComponent: () => import('./component-samples-page').then(file => file.ComponentSamplesPage),
  })),
  {
    path: ':template/:sample',
    loadComponent: () => import('./template-sample-page').then(file => file.TemplateSamplePage),
  },
];
