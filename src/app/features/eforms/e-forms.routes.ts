import { inject } from '@angular/core';
import type { Route, Routes } from '@angular/router';
import { EFormsThematic } from '@core/model/eforms/eforms-thematic';
import type { EFormsContext } from './data/e-forms-context';
import { MobileEFormsService } from './data/mobile-e-forms-service';

const MANDATES_TITLE = 'BANK-ACCOUNTS.MANDATES.EFORMS.TITLE-THEMATIC';

const LIST = { loadComponent: () => import('./pages/e-forms/e-forms-list-page').then(file => file.EFormsListPage) };

/** The context is what the list is about, so it is set before the page opens. A modal step's route is never activated. */
const listAbout = (context: EFormsContext): Route => ({
  ...LIST,
  canMatch: [
    () => {
      inject(MobileEFormsService).setEFormsContext(context);
      return true;
    },
  ],
});

/** Under "/e-forms". The root table adds the family chooser and two screens of the refunds feature. */
export const routes: Routes = [
  { path: '', redirectTo: 'forms-list', pathMatch: 'full' },
  { path: 'forms', loadComponent: () => import('./pages/e-forms/e-forms-page').then(file => file.EFormsPage) },
  // This list keeps the context that its caller has set.
  { path: 'forms-list', ...LIST },
  {
    path: 'refund-forms-list',
    ...listAbout({ thematic: EFormsThematic.PreventionAndHealth, title: 'ASK-REFUNDS.TITLE-THEMATIC' }),
  },
  {
    path: 'cert-forms-list',
    ...listAbout({ thematic: EFormsThematic.Certificate, title: 'MEDICAL-CONSULTATION.TITLE-THEMATIC' }),
  },
  {
    path: 'mutuality-bank-mandates-forms-list',
    ...listAbout({ thematic: EFormsThematic.MutualityBankMandate, title: MANDATES_TITLE }),
  },
  {
    path: 'sma-bank-mandates-forms-list',
    ...listAbout({ thematic: EFormsThematic.SmaBankMandate, title: MANDATES_TITLE }),
  },
  { path: '**', redirectTo: 'forms-list' },
];
