/*
 * Checks what reaches window.dataLayer when the methods of MobileAnalyticsService are called in
 * the order a session would call them. The tests start from a cleared session, a page without the
 * tag container and an unlocked app, and they use the service's real dependencies except for the
 * page names and the device check. Consent opens the flow, a `page_init` record follows for an
 * event, and refusal or sign-off empties it again.
 */
import { TestBed } from '@angular/core/testing';
import { MobileDataService } from '@core/device/mobile-data-service';
import type { CurrentUser } from '@core/store/current-user';
import { CurrentUserService } from '@core/store/current-user-service';
import { MemberState } from '@core/store/member-state';
import { LockState } from '@core/store/lock-state';
import { AppService } from '../page/app-service';
import { removeGtmFromDom } from './add-gtm-to-dom';
import { gtmItems } from './gtm-analytics-item';
import { GtmOriginClick } from './gtm-origin-click';
import { GtmToolName } from './gtm-tool-name';
import { MobileAnalyticsService } from './mobile-analytics-service';

/**
 * The member over which `signIn` lays the fields of a test. Alone it already gives the Status
 * "Titular".
 */
const ANNE = { userId: '85031500293', isTitular: true } as CurrentUser;
const HOME = gtmItems({ ToolName: GtmToolName.HOME });

describe('MobileAnalyticsService', () => {
  let service: MobileAnalyticsService;
  // `getPaths` splits both names at "?", so the stubs must return strings. An empty name is left
  // out of the items, and its dimension then reads "NA". `start` does not reset these two mocks.
  const pages = { getCurrentPage: vi.fn(() => ''), getPreviousPage: vi.fn(() => '') };

  /** The app starts on a phone; in a browser it starts with consent. */
  function start(place: 'phone' | 'browser' = 'phone'): void {
    // A new module gives new service instances, so neither consent nor origin is carried over in
    // memory from an earlier start.
    TestBed.resetTestingModule().configureTestingModule({ providers: [{ provide: AppService, useValue: pages }] });
    // The answer must be set before the analytics service is injected, because its dependencies
    // are constructed at that moment.
    vi.spyOn(TestBed.inject(MobileDataService), 'checkIfWeAreOnARealDevice').mockReturnValue(place === 'phone');
    // `sendEvent` drops everything while the app is locked, so the tests would see no events
    // without this.
    TestBed.inject(LockState).unlock();
    service = TestBed.inject(MobileAnalyticsService);
  }

  // Leaves out the `gtm.js` record that consent pushes, so index 0 is the first event sent.
  // Without a container there is no array at all, hence the fallback.
  const events = () => (window.dataLayer ?? []).filter(({ event }) => event === 'page_init');
  // The spread also copies undefined, so `{ userId: undefined }` really takes the number away from
  // the base member.
  const signIn = (user: Partial<CurrentUser>) => TestBed.inject(CurrentUserService).setUser({ ...ANNE, ...user });

  beforeEach(() => {
    // Session storage and the document outlive the TestBed, so both are emptied before the service
    // is built again.
    sessionStorage.clear();
    removeGtmFromDom();
    start();
  });

  it('records nothing without consent, and has the container only with it', () => {
    service.sendEvent(HOME);
    expect(window.dataLayer).toBeUndefined();

    service.agreeToSendAnalytics('GTM-1');
    expect(window.dataLayer).toEqual([{ 'gtm.start': expect.any(Number), event: 'gtm.js' }]);
    // A repeated consent for the same container must not load it twice.
    service.agreeToSendAnalytics('GTM-1');
    expect(document.querySelectorAll('iframe')).toHaveLength(1);
    service.sendEvent(HOME);
    expect(events()).toHaveLength(1);

    service.refuseToSendAnalytics();
    // An event after the refusal must not bring the data layer back.
    service.sendEvent(HOME);
    expect([window.dataLayer, document.querySelector('iframe')]).toEqual([undefined, null]);
  });

  it('pushes one record of all dimensions, and resets those of the event for the next one', () => {
    pages.getCurrentPage.mockReturnValue('home');
    // Only the part before "?" may be sent: this becomes "refunds/details".
    pages.getPreviousPage.mockReturnValue('refunds/details?id=1');
    service.setOriginClick(GtmOriginClick.MENU);
    service.agreeToSendAnalytics('GTM-1');
    // The screen's own "home/card" wins over the current page "home", because `sendEvent` puts the
    // given items after the paths. The empty ToolStep must come out as "NA".
    service.sendEvent(gtmItems({ ToolName: GtmToolName.HOME, ToolStep: '', PageURL: 'home/card', eFormsID: 12 }));
    // An event without items still carries page and origin, and shows which values of the previous
    // event are gone.
    service.sendEvent([]);

    const dimensions =
      'Connection_Type Page_URL Origin_URL Platform Federation Situation Age_Category Status Gender DMG';
    const ofTools = 'Tool_Category Tool_Name Tool_Step Tool_Step_Name Tool_Functionality Tool_Substep_Name';
    const names = `event ${dimensions} Origin_Click ${ofTools} Tool_Validation BIM_BO AC SMA_Situation eFormsID`;
    // `toEqual` ignores the order of keys, so names and order are compared here as one string.
    expect(Object.keys(events()[0]).join(' ')).toBe(names);
    const kept = { event: 'page_init', Origin_URL: 'refunds/details', Origin_Click: 'Menu' };
    const unknown = Object.fromEntries(names.split(' ').map(name => [name, 'NA']));
    expect(events()).toEqual([
      { ...unknown, ...kept, Page_URL: 'home/card', Tool_Name: 'Accueil', eFormsID: 12 },
      { ...unknown, ...kept, Page_URL: 'home' },
    ]);
  });

  // An upper age limit belongs to the lower band: 18 is still "0 - 18 years", and only 61 is more
  // than 60. Age 0 counts as unknown. A DMG without an end date, or with an invalid one, counts as
  // expired, while an empty list gives "NA".
  it.each<[string, string, Partial<CurrentUser>]>([
    ['Status', 'Titular', {}],
    ['Status', 'PACH', { isTitular: false }],
    ['Status', 'NA', { userId: undefined }], // the tokens are there, the member not yet
    ['Federation', '319', { federation: 319 }],
    ['Age_Category', 'NA', { age: 0 }],
    ['Age_Category', '0 - 18 years', { age: 18 }],
    ['Age_Category', '18 - 30 years', { age: 30 }],
    ['Age_Category', '30 - 45 years', { age: 45 }],
    ['Age_Category', '45 - 60 ans', { age: 60 }],
    ['Age_Category', 'More than 60 years', { age: 61 }],
    ['Gender', 'Woman', { sex: 2 }],
    ['Gender', 'No gender', { sex: 3 as never }],
    ['DMG', 'NA', { dmg: [] }],
    ['DMG', 'Expired', { dmg: [{}] }],
    ['DMG', 'Expired', { dmg: [{ endDate: new Date('') }] }],
    ['DMG', 'In order', { dmg: [{ endDate: new Date(Date.now() + 60_000) }] }],
    ['BIM_BO', 'NA', {}],
    ['BIM_BO', 'NOT BIM', { isBim: false }],
    ['AC', 'In order', { ACStatus: 'In order' }],
    ['SMA_Situation', 'Hospitalis / Denta', { SMAInsurancesStatus: ['Hospitalis', 'Denta'] }],
  ])('takes %s "%s" from the member %o', (dimension, value, user) => {
    signIn(user);
    service.agreeToSendAnalytics('GTM-1');
    service.sendEvent(HOME);
    expect(events()[0][dimension]).toBe(value);
  });

  it('sends no national number', () => {
    service.agreeToSendAnalytics('GTM-1');
    // One number is a whole path segment and the other has the form of a Belgian IBAN. The
    // complete record is searched as text, so it does not matter in which dimension a number would
    // turn up.
    service.sendEvent(gtmItems({ PageURL: 'members/85031500293', ToolSubstepName: '/x/BE68539007547034' }));
    expect(JSON.stringify(events())).not.toMatch(/85031500293|BE68539007547034/);
  });

  it.each([
    ['phone', 0],
    ['browser', 1],
  ] as const)('forgets the member at sign-off, and on a %s goes back to the consent of the start', (place, sent) => {
    start(place);
    signIn({ age: 40 });
    service.agreeToSendAnalytics('GTM-1');
    service.setOriginClick(GtmOriginClick.MENU);
    service.sendEvent(HOME);
    TestBed.inject(MemberState).clearAll();
    // On a phone the data layer is gone after the sign-off. In a browser a fresh one holds just
    // the container's start record, so the earlier event is gone there too.
    expect(window.dataLayer?.map(({ event }) => event)).toEqual(place === 'phone' ? undefined : ['gtm.js']);
    service.sendEvent(HOME);
    expect(events()).toHaveLength(sent);

    service.agreeToSendAnalytics('GTM-1');
    service.sendEvent(HOME);
    // The last event is taken because the browser case has already recorded one since the
    // sign-off.
    expect(events().at(-1)).toMatchObject({ Age_Category: 'NA', Status: 'NA', Origin_Click: 'NA' });
  });
});
