/*
 * Follows a link from the moment the phone hands it over, as an opened address or a tapped
 * notification, to what the member sees. Two subjects play the phone's part. Most links wait in
 * the service until open() has them carried out with navigation, cards and analytics spied on;
 * preparedState() then reads what was left in the stores for the next screen. Sign-in and error
 * links don't wait: the service acts on them as soon as they arrive, so those tests check right
 * after emitting.
 */
import { provideHttpClient } from '@angular/common/http';
import { TestBed } from '@angular/core/testing';
import { provideRouter } from '@angular/router';
import { NavController, provideIonicAngular } from '@ionic/angular/standalone';
import { provideTranslateService } from '@ngx-translate/core';
import { Subject } from 'rxjs';
import { localConfiguration } from '@local/configuration';
import { ANNE, JEAN, LEA } from '@local/national-numbers';
import texts from '../../../../public/assets/translation/fr.json';
import { ConstantsService } from '@core/config/constants-service';
import { NativeApp } from '@core/device/native-app';
import { NativePush } from '@core/device/native-push';
import { Logger } from '@core/logging/logger';
import { DmgStatus } from '@core/model/member/dmg-status';
import { ClaimInvoiceStatus } from '@core/model/policy/claim-invoice';
import { FinancialStatement } from '@core/model/policy/financial-statement';
import { RefundType } from '@core/model/refund/refund-type';
import type { CurrentUser } from '@core/store/current-user';
import { CurrentUserService } from '@core/store/current-user-service';
import { gtmItems } from '../analytics/gtm-analytics-item';
import { MobileAnalyticsService } from '../analytics/mobile-analytics-service';
import { AppService } from '../page/app-service';
import { NotificationService } from './notification-service';
import { SignInByLink } from './sign-in-by-link';

const PORTAL = 'https://portal.velora.example/FR/';
/**
 * The forms in which one and the same link can arrive: web or app scheme, production or acceptance
 * host, upper or lower case, and with no host at all.
 */
const PREFIXES = [
  PORTAL,
  'https://portal-acc.velora.example/FR/',
  'velora://portal.velora.example/fr/',
  'velora://portal-acc.velora.example/fr/',
  '/FR/',
  '/fr/',
  '/',
  '',
];

/**
 * Matching a route only needs loadComponent to be defined, so an empty class will do as a screen.
 */
const screen = async () => class {};
/**
 * Both catch-all routes only redirect, and hasScreen doesn't count those. That lets "/unknown" and
 * "/refunds/unknown" fail here, although the router itself would lead them somewhere.
 */
const ROUTES = [
  { path: '', redirectTo: 'splash', pathMatch: 'full' as const },
  { path: 'splash', loadComponent: screen },
  { path: 'unlock', loadComponent: screen },
  {
    path: 'refunds',
    // Loaded lazily, so a check of an address must await the children. "details/7" matches
    // "details/:id" with nothing left over, while "details" alone fails because ":id" needs a
    // segment.
    loadChildren: async () => [
      { path: 'refunds-list', loadComponent: screen },
      { path: 'details/:id', loadComponent: screen },
      { path: '**', redirectTo: 'refunds-list' },
    ],
  },
  { path: '**', redirectTo: 'its-me-login' },
];

describe('NotificationService', () => {
  let openedUrls: Subject<string>;
  let tappedNotifications: Subject<unknown>;
  let service: NotificationService;

  beforeEach(() => {
    sessionStorage.clear();
    openedUrls = new Subject();
    tappedNotifications = new Subject();
    vi.stubGlobal('matchMedia', () => ({ matches: false }));
    TestBed.configureTestingModule({
      providers: [
        provideHttpClient(),
        provideIonicAngular(),
        provideRouter(ROUTES),
        provideTranslateService(),
        { provide: ConstantsService, useValue: { configuration: localConfiguration('http://127.0.0.1') } },
        { provide: NativeApp, useValue: { openedUrls: () => openedUrls } },
        { provide: NativePush, useValue: { tappedNotifications: () => tappedNotifications } },
      ],
    });
    // Anne is the user and Lea her dependant. Jean is left out on purpose: links that carry his
    // number must open nothing.
    const family = { userId: ANNE, dependentMembers: [{ userId: LEA }] };
    TestBed.inject(CurrentUserService).setUser(family as CurrentUser);
    service = TestBed.inject(NotificationService);
    // A Subject doesn't replay, so the service has to listen before a test emits its first link.
    service.listenForDeeplinks();
    service.listenForNotifications();
  });
  // Logger isn't rebuilt by TestBed, so a spy left on its `write` would keep it silent in later
  // tests.
  afterEach(() => vi.restoreAllMocks());

  /** What the member sees and what is recorded when the link that waits is opened. */
  async function open(): Promise<{ address?: unknown; step?: unknown }> {
    // Needs a link that already waits: the `!` below relies on it. Navigation is only recorded, so
    // no route has to exist for the addresses that the tests expect.
    const navigate = vi.spyOn(TestBed.inject(NavController), 'navigateForward').mockResolvedValue(true);
    const showUpdateCard = vi.spyOn(TestBed.inject(AppService), 'openUpdateYourAppModal').mockReturnValue();
    const sendEvent = vi.spyOn(TestBed.inject(MobileAnalyticsService), 'sendEvent').mockReturnValue();
    // A document link may start a download, which is replaced here so that no request goes out.
    const { MobileDocumentsService } = await import('@features/refunds/data/mobile-documents-service');
    vi.spyOn(TestBed.inject(MobileDocumentsService), 'downloadDocument').mockResolvedValue();
    await service.redirectDeeplinkOrNotificationLink(service.getNotificationOrDeeplinkRoute()!);
    // A link is used up once it is opened; otherwise it would open again later.
    expect(service.getNotificationOrDeeplinkRoute()).toBeNull();
    // The update card takes precedence over an address, and with neither the address stays
    // undefined. The step name is the last item of the first event.
    return {
      address: showUpdateCard.mock.calls.length > 0 ? 'update card' : navigate.mock.calls[0]?.[0],
      step: sendEvent.mock.calls[0]?.[0].at(-1)?.value,
    };
  }

  /** What the screens of the areas will find. */
  async function preparedState(): Promise<Record<string, unknown>> {
    const [{ RefundsService }, { DmgService }, { SMAService }, { MobileIndemnityService }] = await Promise.all([
      import('@features/refunds/data/refunds-service'),
      import('@features/personal-data/data/dmg-service'),
      import('@features/insurance/data/sma-service'),
      import('@features/incapacity/data/mobile-indemnity-service'),
    ]);
    const state = {
      refund: TestBed.inject(RefundsService).getRefundDetailsNavigationData(),
      claim: TestBed.inject(RefundsService).getSinisterDetailsNavigationData(),
      medicalFile: TestBed.inject(DmgService).getDmgOrder(),
      member: TestBed.inject(CurrentUserService).getSelectedMember()?.userId,
      payments: TestBed.inject(SMAService).getFinancialStatement(),
      certificate: TestBed.inject(MobileIndemnityService).getCertificateId(),
    };
    // Stores that were not touched give null or undefined and drop out. The comparison with a
    // row's state therefore also proves that nothing else was prepared.
    return Object.fromEntries(Object.entries(state).filter(([, value]) => value != null));
  }

  // The expected refund data. The type is Unknown unless the link says eAttest.
  const refund = (uniqueIdentifier: string, affiliateNiss: string, refundType = RefundType.Unknown) => ({
    refund: { uniqueIdentifier, refundType, affiliateNiss },
  });
  const claim = (claimInvoiceStatus: ClaimInvoiceStatus) => ({
    claim: { uniqueIdentifier: 'C7', claimInvoiceStatus, affiliateNiss: LEA },
  });
  const refundDetails = '/refunds/refund-details';
  const medicalFile = '/personal-data/dmg/dmg-details';
  const payments = '/personal-data/sma/hub-people-suffixes';
  const claimDetails = '/refunds/sinister-details';

  // A row with a step but no address is a link that was recognised and recorded but refused:
  // Jean's number, a missing identifier, or "12a" where a whole number is needed. The Overview row
  // has neither, so it isn't even recorded. Identifiers are decoded on the way: "K1%3D%2F" must
  // reach the store as "K1=/". The redirect targets near the end must all give the update card;
  // "/%75nlock?a=b" is "/unlock" in disguise, and "/%zz" can't be decoded.
  it.each<[link: string, address?: string, step?: string, state?: object]>([
    [`PaymentsStatus/eAttest/K1/${ANNE}`, refundDetails, 'Refund details', refund('K1', ANNE, RefundType.EAttest)],
    [`PaymentsStatus/Refund/K1%3D%2F/${LEA}`, refundDetails, 'Refund details', refund('K1=/', LEA)],
    [
      `PaymentsStatus/PaymentList/EATTEST/K1/${ANNE}`,
      refundDetails,
      'Refund details',
      refund('K1', ANNE, RefundType.EAttest),
    ],
    [`PaymentsStatus/Refund/K1/${JEAN}`, undefined, 'Refund details'],
    [`PaymentsStatus/Refund//${ANNE}`, undefined, 'Refund details'],
    ['PaymentsStatus/Refund', undefined, 'Refund details'],
    [`PaymentsStatus/Overview/K1/${ANNE}`],
    [`medicalglobalreport-ended/${LEA}`, medicalFile, 'Expired DMG', { medicalFile: DmgStatus.expired, member: LEA }],
    [
      `medicalglobalreport-warning/${ANNE}`,
      medicalFile,
      'Soon expired DMG',
      { medicalFile: DmgStatus.soonExpired, member: ANNE },
    ],
    [`medicalglobalreport-ended/${JEAN}`, undefined, 'Expired DMG'],
    ['sma-payment-in-order', payments, 'Insurance - payment - in order', { payments: FinancialStatement.inOrder }],
    ['sma-payment-reminder', payments, 'Insurance - payment - reminder', { payments: FinancialStatement.reminder }],
    [
      'sma-payment-formal-notice',
      payments,
      'Insurance - payment - formal notice',
      { payments: FinancialStatement.formalNotice },
    ],
    ['urgentCommunication', '/urgent-communication', 'Urgent communication'],
    ['indemLiassOkTL/12', '/indemnity/details', 'Indemnity details', { certificate: 12 }],
    ['indemLiassKoWarn/12', '/indemnity/details', 'Indemnity details', { certificate: 12 }],
    ['indemCitOkTL/12', '/indemnity/details', 'Indemnity details', { certificate: 12 }],
    ['indemCitOkTL/12a', undefined, 'Indemnity details'],
    ['indemCitKoWarn/12', '/indemnity/explanation-certificate-refused', 'Certificat problem', { certificate: 12 }],
    ['indemCitKoWarn', undefined, 'Certificat problem'],
    [`sma-invoice-creation/C7/${LEA}`, claimDetails, 'SMA Refund details', claim(ClaimInvoiceStatus.IN_PROGRESS)],
    [`sma-invoice-payement/C7/${LEA}`, claimDetails, 'SMA Refund details', claim(ClaimInvoiceStatus.PAYED)],
    [`sma-invoice-reception/C7/${LEA}`, claimDetails, 'SMA Refund details', claim(ClaimInvoiceStatus.RECEIVED)],
    [`sma-invoice-creation/C7/${JEAN}`, undefined, 'SMA Refund details'],
    ['document-download/D1', '/documents-library/list', 'Documents library'],
    ['redirect/refunds/refunds-list?tab=1', '/refunds/refunds-list?tab=1', 'Redirection', { member: ANNE }],
    ['redirect/refunds/details/7', '/refunds/details/7', 'Redirection', { member: ANNE }],
    ...['', '/refunds/details', '/refunds/unknown', '/unknown', '/unlock', '/%75nlock?a=b', '/splash', '/%zz'].map(
      (target): [string, string, string] => [`redirect${target}`, 'update card', 'APP update'],
    ),
    ['holiday-offers', 'update card', 'APP update'],
    ['', 'update card', 'APP update'],
  ])('opens "%s": %s', async (link, address, step, state = {}) => {
    tappedNotifications.next({ notification: { data: { link: PORTAL + link } } });
    expect(await open()).toEqual({ address, step });
    // Must come after open(), which is what fills the stores. Rows without a state expect them all
    // to be empty, so a refused link may leave nothing behind.
    expect(await preparedState()).toEqual(state);
  });

  // Whatever the prefix, the remaining "redirect/refunds/refunds-list" must lead to the same
  // screen.
  it.each(PREFIXES)('knows a link by what follows "%s"', async prefix => {
    openedUrls.next(`${prefix}redirect/refunds/refunds-list`);
    expect((await open()).address).toBe('/refunds/refunds-list');
  });

  // Three arrivals in a row: the second replaces the first, and the third has no link, so it must
  // not displace the second.
  it('keeps the last link until it is opened, and records where it came from', async () => {
    const sendEvent = vi.spyOn(TestBed.inject(MobileAnalyticsService), 'sendEvent');
    tappedNotifications.next({ notification: { data: { link: 'sma-payment-reminder' } } });
    openedUrls.next('urgentCommunication');
    tappedNotifications.next({ notification: {} });
    // A page remembered from the pause would compete with the link, so opening the link has to
    // clear it.
    TestBed.inject(AppService).savePageOnPause('refunds/refunds-list');

    expect((await open()).address).toBe('/urgent-communication');
    expect(TestBed.inject(AppService).getPageOnPause()).toBeNull();
    // One event in total: the replaced reminder is never recorded, and "Deeplink" shows that the
    // link came from openedUrls.
    expect(sendEvent.mock.calls).toEqual([
      [
        gtmItems({
          ToolName: 'Notifications & deeplinks',
          ToolFunctionality: 'Deeplink',
          ToolCategory: 'Consult',
          ToolStepName: 'Urgent communication',
        }),
      ],
    ]);
  });

  // The path alone doesn't decide: both its-me-login links carry a code, and the added
  // refreshtoken sends the second one to openFASDeeplink.
  it.each([
    [`${PORTAL}Account/LogOn?code=abc&state=1`, 'openItsMeDeeplink'],
    ['velora://portal.velora.example/fr/its-me-login?code=abc', 'openItsMeDeeplink'],
    ['velora://portal.velora.example/fr/its-me-login?code=eyJh&refreshtoken=eyJi', 'openFASDeeplink'],
    ['velora://portal.velora.example/fr/qrlogin/e30%3D', 'openQRDeeplink'],
  ] as const)('signs in at once with %s, which no log line shows', (link, operation) => {
    const signIn = vi.spyOn(TestBed.inject(SignInByLink), operation).mockResolvedValue(true);
    const log = vi.spyOn(Logger, 'write').mockReturnValue();
    openedUrls.next(link);
    // There is no await before this line, so the sign-in must start while the link is being
    // emitted. It gets the whole link, unchanged and only once.
    expect(signIn.mock.calls).toEqual([[link]]);
    expect(service.getNotificationOrDeeplinkRoute()).toBeNull();
    // The patterns are pieces of the codes and tokens in the links above; a log line that held a
    // full link would match.
    expect(JSON.stringify(log.mock.calls)).not.toMatch(/abc|eyJ|e30/);
  });

  // A state after the code is cut off, as in "access_denied&state=1-2", but another "&" belongs to
  // the code: "x&y=1" stays whole. Being unknown, that code gets the hint to try again or make
  // contact.
  it.each([
    ['access_denied', undefined, 'Une erreur est survenue. Veuillez réessayer.', 'access_denied'],
    ['access_denied&state=1-2', undefined, 'Une erreur est survenue. Veuillez réessayer.', 'access_denied'],
    ['invalid_request_uri', 'CONTACT-US', 'Une erreur est survenue. Contactez-nous.', 'invalid_request_uri'],
    [
      'temporary_unavailable',
      undefined,
      'La connexion via itsme est temporairement indisponible',
      'temporary_unavailable',
    ],
    ['x&y=1', 'CONTACT-US', 'Une erreur est survenue. Veuillez réessayer ou contactez-nous.', 'x&y=1'],
  ])('explains the itsme error %s', (error, messageErrorTag, messageOfError, code) => {
    vi.spyOn(TestBed.inject(AppService), 'openErrorTagsDataModal').mockResolvedValue();
    // The French texts must be loaded before the link is emitted, because the card's text is put
    // together on arrival.
    service['translateService'].setTranslation('fr', texts);
    service['translateService'].use('fr');
    openedUrls.next(`${PORTAL}Account/logon?error=${error}`);
    expect(TestBed.inject(AppService).openErrorTagsDataModal).toHaveBeenCalledWith({
      messageErrorTag,
      messageOfError,
      messageOfErrorSecondPart: `Erreur : ${code}`,
    });
  });

  // This address holds no itsme error code, so the general card gets the full link instead.
  it('shows any other link about an error', () => {
    const showCard = vi.spyOn(TestBed.inject(AppService), 'showGenericErrorLinkModal').mockReturnValue();
    openedUrls.next(`${PORTAL}error/404`);
    expect(showCard).toHaveBeenCalledWith(`${PORTAL}error/404`);
  });
});
