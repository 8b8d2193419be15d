/*
 * Maps each step of the certificate flow to a page that is loaded on demand. The empty path and
 * unknown paths both lead to the medical consultation.
 */
import type { Routes } from '@angular/router';

/** Under "/scan-documents". */
export const routes: Routes = [
  { path: '', redirectTo: 'medical-consultation', pathMatch: 'full' },
  {
    path: 'medical-consultation',
    // The import runs only when the route is first opened, which keeps the page out of the initial
    // bundle.
    loadComponent: () =>
      import('./pages/scan-documents/medical-consultation-page').then(file => file.MedicalConsultationPage),
  },
  {
    path: 'certificate-medical-is-necessary',
    loadComponent: () =>
      import('./pages/scan-documents/certificate-medical-is-necessary-page').then(
        file => file.CertificateMedicalIsNecessaryPage,
      ),
  },
  {
    path: 'get-document-to-complete',
    loadComponent: () =>
      import('./pages/scan-documents/get-document-to-complete-page').then(file => file.GetDocumentToCompletePage),
  },
  {
    path: 'how-to-get-document',
    // New routes belong above the wildcard that follows, because the router takes the first match.
    loadComponent: () =>
      import('./pages/scan-documents/how-to-get-document-page').then(file => file.HowToGetDocumentPage),
  },
  { path: '**', redirectTo: 'medical-consultation' },
];
