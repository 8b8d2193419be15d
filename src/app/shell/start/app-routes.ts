/*
 * Builds the table from which the router picks a screen, with nearly all screens behind dynamic
 * imports. The helpers attach asModalGuard in two ways: a screen is guarded itself, an area guards
 * its children. An area's children are loaded while the address is being recognised, so when the
 * guard refuses, AppRouting already knows the deepest route and can open it as a step. Order
 * decides between overlapping paths: personal-data/sma must precede personal-data, and
 * e-forms/refund-auto must precede e-forms, or the wider area would take the address. The wildcard
 * stays last, since it matches whatever is left and leads to its-me-login.
 */
import type { LoadChildrenCallback, Routes } from '@angular/router';
import { environment } from '@core/config/environment';
import { closedWhileLocked } from '../lock/lock-guard';
import { asModalGuard } from './as-modal-guard';
import { SplashPage } from './splash-page';

/** A route that is itself a screen. */
const screen = (path: string, loadComponent: () => Promise<unknown>) =>
  ({ path, loadComponent, canActivate: [asModalGuard] }) as Routes[number];

/** A feature's own routes. */
const area = (path: string, loadChildren: LoadChildrenCallback) =>
  ({ path, canActivateChild: [asModalGuard], loadChildren }) as Routes[number];

/**
 * This is a list, unlike consent below, so that spreading it into the table adds one entry or
 * none. Without galleryRoutes in the environment, /gallery matches no entry of its own and falls
 * through to the wildcard, which leads to its-me-login; consent keeps an entry in either case and
 * so leads home instead. The callback is handed over uncalled, and the router runs it only when
 * the area is matched or preloaded. The choice is made once, when this module is evaluated, so
 * changing the environment later leaves the table as it is.
 */
const gallery: Routes = environment.galleryRoutes ? [area('gallery', environment.galleryRoutes)] : [];

/** The fund does not record this choice yet, so only builds for trying things out show its screens. */
const consent = environment.production
  ? { path: 'consent', redirectTo: '/home' }
  : area('consent', () => import('@features/settings/consent.routes').then(file => file.routes));

/** Several flows begin with the choice of a family member, each at an address in its own area. */
const familyChooser = ['', 'app-settings/', 'demands/', 'e-forms/', 'personal-data/'].map(prefix =>
  screen(`${prefix}me-and-my-family`, () =>
    import('@features/personal-data/pages/me-and-my-family/me-and-my-family-page').then(file => file.MeAndMyFamilyPage),
  ),
);

/** The first match wins, so a route inside another feature's area stands above that area. */
export const appRoutes: Routes = [
  closedWhileLocked,
  { path: '', redirectTo: 'splash', pathMatch: 'full' },
  { path: 'splash', component: SplashPage, canActivate: [asModalGuard] },
  screen('its-me-login', () => import('../sign-in/its-me-login-page').then(file => file.ItsMeLoginPage)),
  screen('password-login', () => import('../sign-in/password-login-page').then(file => file.PasswordLoginPage)),
  screen('terms-and-conditions', () =>
    import('../terms/terms-and-conditions-page').then(file => file.TermsAndConditionsPage),
  ),
  screen('create-pin-code', () => import('../lock/create-pin-code-page').then(file => file.CreatePinCodePage)),
  screen('warnings', () => import('../warnings/warnings-page').then(file => file.WarningsPage)),
  screen('unlock', () => import('../lock/unlock-page').then(file => file.UnlockPage)),
  screen('home', () => import('@features/home/pages/home/home-page').then(file => file.HomePage)),
  screen('urgent-communication', () =>
    import('@features/home/pages/urgent-communication/urgent-communication-page').then(
      file => file.UrgentCommunicationPage,
    ),
  ),
  screen('new-communication', () =>
    import('@features/home/pages/new-communication/new-communication-page').then(file => file.NewCommunicationPage),
  ),
  screen('contact', () => import('../contact/contact-page').then(file => file.ContactPage)),
  ...familyChooser,
  area('app-settings', () => import('@features/settings/app-settings.routes').then(file => file.routes)),
  area('onboarding', () => import('@features/onboarding/onboarding.routes').then(file => file.routes)),

  area('refunds', () => import('@features/refunds/refunds.routes').then(file => file.routes)),
  area('documents-library', () => import('@features/refunds/documents-library.routes').then(file => file.routes)),
  screen('e-forms/refund-auto', () =>
    import('@features/refunds/pages/e-forms/refund-auto-page').then(file => file.RefundAutoPage),
  ),
  screen('e-forms/refund-request', () =>
    import('@features/refunds/pages/e-forms/e-forms-refund-request-page').then(file => file.EFormsRefundRequestPage),
  ),

  area('e-forms', () => import('@features/eforms/e-forms.routes').then(file => file.routes)),

  area('indemnity', () => import('@features/incapacity/indemnity.routes').then(file => file.routes)),
  area('scan-documents', () => import('@features/incapacity/scan-documents.routes').then(file => file.routes)),
  area('abroad-vacation', () => import('@features/incapacity/abroad-vacation.routes').then(file => file.routes)),

  area('hospitalization-declaration', () =>
    import('@features/insurance/hospitalization-declaration.routes').then(file => file.routes),
  ),
  area('personal-data/sma', () => import('@features/insurance/sma.routes').then(file => file.routes)),

  area('personal-data', () => import('@features/personal-data/personal-data.routes').then(file => file.routes)),

  area('i-rdv', () => import('@features/appointments/i-rdv.routes').then(file => file.routes)),
  area('i-cas', () => import('@features/appointments/i-cas.routes').then(file => file.routes)),
  area('demands', () => import('@features/appointments/demands.routes').then(file => file.routes)),
  screen('contact-information', () =>
    import('@features/appointments/pages/contact-information/contact-information-page').then(
      file => file.ContactInformationPage,
    ),
  ),

  consent,
  ...gallery,
  { path: '**', redirectTo: 'its-me-login' },
];
