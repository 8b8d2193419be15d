import type { Route, Routes } from '@angular/router';
import { EFormsThematic } from '@core/model/eforms/eforms-thematic';
import type { EFormsContext } from './data/e-forms-context';
import { providePaidDrawing } from './library/paid-drawing';

const MANDATES_TITLE = 'BANK-ACCOUNTS.MANDATES.EFORMS.TITLE-THEMATIC';

/** A list with the context null keeps the context that its caller has set. */
const list = (eFormsContext: EFormsContext | null): Route => ({
  data: { eFormsContext },
  loadComponent: () => import('./pages/e-forms/e-forms-list-page').then(file => file.EFormsListPage),
});

/** Under "/e-forms". The root table adds the family chooser and two screens of the refunds feature. */
export const routes: Routes = [
  { path: '', redirectTo: 'forms-list', pathMatch: 'full' },
  {
    path: 'forms',
    providers: [providePaidDrawing()],
    loadComponent: () => import('./pages/e-forms/e-forms-page').then(file => file.EFormsPage),
  },
  { path: 'forms-list', ...list(null) },
  {
    path: 'refund-forms-list',
    ...list({ thematic: EFormsThematic.PreventionAndHealth, title: 'ASK-REFUNDS.TITLE-THEMATIC' }),
  },
  {
    path: 'cert-forms-list',
    ...list({ thematic: EFormsThematic.Certificate, title: 'MEDICAL-CONSULTATION.TITLE-THEMATIC' }),
  },
  {
    path: 'mutuality-bank-mandates-forms-list',
    ...list({ thematic: EFormsThematic.MutualityBankMandate, title: MANDATES_TITLE }),
  },
  { path: 'sma-bank-mandates-forms-list', ...list({ thematic: EFormsThematic.SmaBankMandate, title: MANDATES_TITLE }) },
  { path: '**', redirectTo: 'forms-list' },
];
