/*
 * Tests BaseContactPageService from the request to its visible effect. The first suite stubs the
 * navigation and reads back the parameters that `openContact` has stored. The second runs in the
 * app set up by `useApp`, builds the cards from parameters and taps them, so that data passes
 * through `getContactPageDataFromActions` into `managedBtnAction` and ends in an opened link or a
 * navigation. Sign-in and lock state decide which desk is reached and whether the member is named.
 */
import { TestBed } from '@angular/core/testing';
import { Router } from '@angular/router';
import { NavController } from '@ionic/angular/standalone';
import { TranslateService, provideTranslateService } from '@ngx-translate/core';
import { PIERRE } from '@local/national-numbers';
import { PhoneService } from '@core/device/phone-service';
import { ButtonAction } from '@core/model/app/button-action';
import { CrmRequestTag } from '@core/model/demand/crm-request-tag';
import { LockState } from '@core/store/lock-state';
import { signInWithItsme, useApp } from '@testing/test-session';
import { BaseContactPageService, type ContactRequest } from './base-contact-page-service';
import { ContactAction, type ContactPageParams } from './contact-page-params';

describe('openContact', () => {
  async function paramsAfter(request: ContactRequest) {
    const navigateForward = vi.fn();
    TestBed.configureTestingModule({
      providers: [provideTranslateService({ lang: 'fr' }), { provide: NavController, useValue: { navigateForward } }],
    });
    // Only this key has a translation. ngx-translate returns an unknown key unchanged, which is
    // how ready texts pass through the same call.
    TestBed.inject(TranslateService).setTranslation('fr', { SUBJECT: 'Mon adresse' });
    const service = TestBed.inject(BaseContactPageService);
    await service.openContact(request);
    // The optional extras are spread into the call, so without them `navigateForward` gets one
    // argument and no trailing undefined.
    expect(navigateForward).toHaveBeenCalledExactlyOnceWith('/contact');
    return service.getContactPageParams();
  }

  it('offers a message and the phone, with a question made of keys or ready texts', async () => {
    const requestTag = CrmRequestTag.KELO_DATES_SEJOUR;
    expect(await paramsAfter({ subject: 'SUBJECT', text: 'Bonjour : ', requestTag })).toEqual({
      actionsToDisplay: ['CRM', 'PHONE'],
      defaultBackUrl: '/home',
      formCrmData: { formType: 'QUESTION', subject: 'Mon adresse', text: 'Bonjour : ', requestTag },
    });
  });

  it('lets the parameters of the caller win, and needs no text', async () => {
    const params = { actionsToDisplay: [ContactAction.PHONE], defaultBackUrl: '/refunds', differentPhoneNumber: '02' };
    // The missing text and tag are present as undefined, which `toEqual` treats like absent
    // fields.
    expect(await paramsAfter({ subject: 'Adresse légale', ...params })).toEqual({
      ...params,
      formCrmData: { formType: 'QUESTION', subject: 'Adresse légale' },
    });
  });
});

describe('the cards of the contact page', () => {
  const gateway = useApp();
  // `window.open` is global, so its spy would otherwise stay in place after the test.
  afterEach(() => vi.restoreAllMocks());

  /** Taps every card. Gives the phone card's label, and each opened link as its reader sees it. */
  async function tapAll(params: ContactPageParams): Promise<string[]> {
    const open = vi.spyOn(window, 'open').mockReturnValue(null);
    const service = TestBed.inject(BaseContactPageService);
    const data = service.getContactPageDataFromActions(params);
    const cards = data.contentTextData.contacts!;
    for (const { buttonAction } of cards) {
      // The mail card opens its link only after the phone has answered. Waiting for each tap keeps
      // the links in the order of the cards.
      await service.managedBtnAction(buttonAction, data);
    }
    const label = cards.find(card => card.buttonAction?.action === ButtonAction.CONTACT_PHONE)?.button;
    return [...open.mock.calls.map(([link]) => decodeURIComponent(String(link))), ...(label ? [label] : [])];
  }

  const [SUPPORT, LUXEMBOURG] = ['mailto:support@velora.example', 'mailto:info@luxembourg.velora.example'];

  // Signed out and with no federation named, there is no phone card. "999" has no contact entry,
  // so the support mailbox and number step in. Empty strings count as absent and lead to the
  // member's own federation, whose number 003263550323 becomes 063550323 and is read in pairs as
  // "063 55 03 23". A different number is grouped without regard to the federation: 0470112233
  // gives "047 011 2233".
  it.each([
    [false, {}, [SUPPORT]],
    [false, { federationToContact: '305' }, ['mailto:info@bw.velora.example', 'tel:003210550305', '010 550 305']],
    [false, { federationToContact: '999' }, [SUPPORT, 'tel:003278550100', '078 550 100']],
    [true, { federationToContact: '', emailAddress: '' }, [LUXEMBOURG, 'tel:003263550323', '063 55 03 23']],
    [
      true,
      { emailAddress: 'a@b.be', differentPhoneNumber: '0032470112233' },
      ['mailto:a@b.be', 'tel:0032470112233', '047 011 2233'],
    ],
    [true, { actionsToDisplay: [] }, []],
  ])('reach the right desk (signed in: %s, %j)', async (isSignedIn, params, expected) => {
    if (isSignedIn) {
      await signInWithItsme(gateway, PIERRE);
    }
    // Cuts off subject and body, which have their own test below.
    expect((await tapAll(params)).map(link => link.split('?')[0])).toEqual(expected);
  });

  it.each([
    [{ getiOSVersion: 170_000 }, 'OS : iOS 17\r\n'],
    [{ getAndroidSDKVersion: 34 }, 'OS : Android 17 (34)\r\n'],
    [{}, ''],
  ])('write what the help desk needs into the mail, as far as the phone tells it (%j)', async (answers, systemLine) => {
    const phoneService = TestBed.inject(PhoneService);
    // A failed query must only cost its own line: no "Device" line appears, and the mail still
    // opens.
    vi.spyOn(phoneService, 'getDeviceName').mockRejectedValue(new Error('No model'));
    // The OS line needs an iOS or Android answer: with neither, the version "17" alone yields no
    // line. The cast merely satisfies the type of `spyOn`.
    Object.entries({ getAppVersion: '7.2', getOSVersion: '17', ...answers }).forEach(([query, answer]) =>
      vi.spyOn(phoneService, query as 'getOSVersion').mockResolvedValue(answer as string),
    );
    // `tapAll` decodes the link once, so the subject is readable only if the service had decoded
    // it before building the link.
    expect(await tapAll({ emailSubject: 'Acc%C3%A8s%20%26%20code', niss: '123' })).toEqual([
      `${SUPPORT}?subject=Accès & code&body=NISS : 123\r\nVersion : 7.2\r\n${systemLine}` +
        '(Pour un meilleur suivi, veuillez ne pas supprimer ces données)\r\n\r\n',
    ]);
  });

  it('know nothing of the member while the app is locked', async () => {
    await signInWithItsme(gateway, PIERRE);
    const service = TestBed.inject(BaseContactPageService);
    // Set while unlocked, so these parameters belong to the member's screens and are withheld once
    // the app locks.
    service.setContactPageParams({ customDescription: 'Votre hospitalisation' });
    TestBed.inject(LockState).lock();
    // Must return early. Storing its parameters now would mark them as set while locked, and the
    // getter would hand them out.
    await service.openContact({ subject: 'Votre hospitalisation' });
    expect(service.getContactPageParams()).toBeUndefined();
    // Even a number passed in explicitly must stay out of the mail while locked.
    const links = await tapAll({ niss: PIERRE });
    expect(links).toEqual([expect.stringContaining(SUPPORT)]);
    expect(links[0]).not.toContain(PIERRE);
  });

  it('redirect only to screens of the app', async () => {
    // Makes "home" the only route, so that "/nowhere" is certain to be unknown.
    TestBed.inject(Router).resetConfig([{ path: 'home', redirectTo: '/' }]);
    const navigate = vi.spyOn(TestBed.inject(NavController), 'navigateForward').mockResolvedValue(true);
    const service = TestBed.inject(BaseContactPageService);
    for (const redirection of ['https://home', '//home', '/nowhere', '', 'home']) {
      const button = { action: ButtonAction.REDIRECTION, redirection, args: 7 };
      await service.managedBtnAction(button, service.getContactPageDataFromActions({}));
    }
    // Comparing the full list of calls also proves that the first four targets led nowhere.
    expect(navigate.mock.calls).toEqual([['home', { queryParams: { args: 7 } }]]);
  });
});
