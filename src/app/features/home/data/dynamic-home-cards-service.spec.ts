/*
 * Runs the home cards service against a simulated gateway and cloud database, from sign-in to the
 * record that the page shows. `start` has to come first in a test, because it fills the database,
 * signs a member in and assigns `service`. Most loading tests reduce the result to the number of
 * cards in each part and compare that with the full set of one member, less what a failing or
 * empty source takes away. The last group taps single cards and reads back both the address opened
 * and the state left behind in the services.
 */
import { TestBed } from '@angular/core/testing';
import { NavController } from '@ionic/angular/standalone';
import { TranslateService } from '@ngx-translate/core';
import { lastValueFrom } from 'rxjs';
import { CHLOE, JEAN, SOPHIE } from '@local/national-numbers';
import warnings from '@local/data/cloud/sample-warnings.json';
import french from '../../../../../public/assets/translation/fr.json';
import { environment } from '@core/config/environment';
import { ConstantsService } from '@core/config/constants-service';
import { useCloudDatabase, useGateway } from '@testing/test-gateway';
import { Logger } from '@core/logging/logger';
import { TileAction } from '@core/model/app/tile-action';
import type { UrgentCommunicationContent } from '@core/model/home-tile/communication';
import { DmgStatus } from '@core/model/member/dmg-status';
import { FinancialStatement } from '@core/model/policy/financial-statement';
import { Channel } from '@core/model/sign-in/channel';
import type { MaintenanceWarning } from '@core/model/warning/maintenance-warning';
import { CurrentUserService } from '@core/store/current-user-service';
import { MemberState } from '@core/store/member-state';
import { BaseContactPageService } from '@shell/contact/base-contact-page-service';
import { signInWithItsme, startApp } from '@testing/test-session';
import { WarningService } from '@shell/warnings/warning-service';
import { MobileIndemnityService } from '@features/incapacity/data/mobile-indemnity-service';
import { SMAService } from '@features/insurance/data/sma-service';
import { DmgService } from '@features/personal-data/data/dmg-service';
import { eventually } from '@testing/eventually';
import type { TileActionData } from '@ui/components/cards/tile-action-data';
import { DynamicHomeCardService } from './dynamic-home-card-service';
import { type DynamicHomeCardsData, noHomeCards } from './dynamic-home-cards-data';
import { DynamicHomeCardsService } from './dynamic-home-cards-service';

describe('DynamicHomeCardsService', () => {
  const gateway = useGateway();
  useCloudDatabase(gateway);
  let service: DynamicHomeCardsService;
  // The tap with an unknown action ends in `Logger.error`. The empty implementation keeps that
  // expected message out of the test output.
  vi.spyOn(Logger, 'error').mockImplementation(() => undefined);

  // The service is injected last, once a user exists and the French texts are in place.
  // `setTranslation` supplies those texts directly, so no test depends on a translation file being
  // fetched.
  async function start(niss = SOPHIE): Promise<void> {
    await startApp(gateway);
    await gateway.putCollection('warnings', warnings);
    TestBed.inject(TranslateService).setTranslation('fr', french);
    TestBed.inject(TranslateService).use('fr');
    await signInWithItsme(gateway, niss);
    service = TestBed.inject(DynamicHomeCardsService);
  }

  // `lastValueFrom` resolves only when the stream completes. By then the test consent card, which
  // is pushed on completion, is already in the record, so the counts below include it.
  const load = () => lastValueFrom(service.getDynamicHomeCards('7.2.0'));

  /** How many cards each part of home has. */
  const count = ({ dmgHomeCard, ...lists }: DynamicHomeCardsData) => ({
    ...Object.fromEntries(Object.entries(lists).map(([name, list]) => [name, list.length])),
    dmgHomeCard: Object.keys(dmgHomeCard).length,
  });

  // What `SOPHIE` gets when every source answers. The 2 of `dmgHomeCard` counts the kinds present,
  // expired and soon expired, and not the rows inside them.
  const FULL = {
    warningsAlertDataCards: 2,
    urgentCommunicationsAlertDataCards: 1,
    newCommunicationsInfoDataCards: 1,
    cardsAlertData: 6,
    cardsSituationData: 5,
    dmgHomeCard: 2,
    cardsInfoTextData: 2,
  };
  // Spread over `FULL`, these zeros replace only the parts that the home tiles feed. The warnings,
  // situation cards and text cards keep their full counts.
  const NO_TILES = {
    urgentCommunicationsAlertDataCards: 0,
    newCommunicationsInfoDataCards: 0,
    cardsAlertData: 0,
    dmgHomeCard: 0,
  };
  // One text card remains because the consent card comes from no request: outside production it is
  // added to whatever was built. Of the 2 in `FULL`, one is therefore lost with the incapacity
  // files.
  const NO_FILES = { cardsSituationData: 0, cardsInfoTextData: 1 };

  // Each row names a source, the pattern of the addresses that fail and the counts that change.
  // The pattern of the first row is meant to hit nothing, which gives the baseline. `cifws$` stops
  // only the list of files, and `cifws/5003` only the details of one file, yet both cost all 5
  // situation cards: the files are shown together or not at all.
  it.each([
    ['nothing', 'no address', {}],
    ['the home tiles', 'hometiles', NO_TILES],
    ['the incapacity files', 'cifws$', NO_FILES],
    ['the details of one file', 'cifws/5003', NO_FILES],
    ['the warnings', 'runQuery', { warningsAlertDataCards: 0 }],
    ['everything', 'hometiles|cifws|runQuery', { ...NO_TILES, ...NO_FILES, warningsAlertDataCards: 0 }],
  ])('loses no card but those of the source that fails: %s', async (_source, match, missing) => {
    vi.spyOn(console, 'warn').mockImplementation(() => undefined); // the database's client writes there what it also throws
    await start();
    // The failure is set after `start`, so that sign-in and the filling of the database still get
    // their normal answers.
    await gateway.answer({ match, status: 503, body: { statusCode: 503 } });

    expect(count(await load())).toEqual({ ...FULL, ...missing });
  });

  // Home needs eight requests for this member. The two checks on them are separate: that they all
  // leave while one is still unanswered, and that no address among them is repeated.
  it('sends each request once, and independent requests in parallel', async () => {
    await start();
    const asked = async () =>
      (await gateway.requests())
        .map(({ address }) => address)
        .filter(address => /hometiles|cifws|runQuery/.test(address));
    // With the tiles held back for a minute, a request that waited for them could not leave in
    // time, and the count would stay below eight.
    await gateway.answer({ match: 'hometiles', delay: 60_000 });
    const loading = service.getDynamicHomeCards('7.2.0').subscribe();

    await eventually(async () => expect(await asked()).toHaveLength(8));
    // Unsubscribing ends the load here, as the delayed answer would otherwise keep the test
    // waiting.
    loading.unsubscribe();
    expect(new Set(await asked()).size).toBe(8);
  });

  it('sends the requests again once the cache is cleared', async () => {
    await start();
    await load();
    // From here on the gateway has nothing to give for tiles and files. The next load still finds
    // the full set, which shows that it uses the answers kept from the first. After
    // `forgetAnswers` the empty answers come through, while the 2 warnings stay because their
    // source was not changed.
    await gateway.answer({ match: 'hometiles|cifws$', body: {} });
    expect(count(await load())).toEqual(FULL);

    TestBed.inject(DynamicHomeCardService).forgetAnswers();
    expect(count(await load())).toEqual({ ...FULL, ...NO_TILES, ...NO_FILES });
  });

  it("reads the portal's tiles from the second gateway, for the member named", async () => {
    await start();
    await gateway.answer({ match: 'hometiles', body: { homeTiles: { homeTile: [{ subjectKey: 'ssgzNoDMGTL' }] } } });

    const tiles = await lastValueFrom(TestBed.inject(DynamicHomeCardService).getLifeEvents(Channel.WEB, CHLOE));

    expect(tiles).toMatchObject([{ subjectKey: 'ssgzNoDMGTL' }]);
    // The base address lets the configured URL be relative as well as absolute. Its path has to
    // end with a slash, since `v1/hometiles` is joined to it directly.
    const { pathname } = new URL(TestBed.inject(ConstantsService).configuration.DATA_POWER_URL_WAL, location.href);
    const [{ address }] = await gateway.requests(/hometiles/);
    // The number in the address is that of `CHLOE`, although `SOPHIE` is signed in: the request
    // follows the argument and not the session.
    expect(address).toContain(`${pathname}v1/hometiles?niss-numbers=${CHLOE}`);
  });

  // The result is a list in both cases, with one item when the feature is present and none when it
  // isn't, so a caller needs no check for null.
  it.each([
    ['cit-scan', [{ subjectLifeEvents: 'cit-scan', feature: { showTile: true } }]],
    ['another', []],
  ])('looks for the certificate scan among features that hold "%s"', async (id, items) => {
    await start();
    await gateway.putCollection('features-manager', [{ id, showTile: true }]);

    expect(await lastValueFrom(TestBed.inject(DynamicHomeCardService).getCitTile())).toMatchObject(items);
  });

  it('builds no cards for a member without news', async () => {
    await start(JEAN);
    await gateway.putCollection('warnings', []);
    // In production the consent card is left out, and only then can the record equal
    // `noHomeCards()`. `finally` puts the flag back even when loading fails, so that later tests
    // still count that card.
    environment.production = true;
    expect(await load().finally(() => (environment.production = false))).toEqual(noHomeCards());
  });

  it('keeps the last financial statement for a link that has none, and drops it and a late answer at sign-off', async () => {
    await start();
    const smaService = TestBed.inject(SMAService);
    await load();
    expect(smaService.getFinancialStatement()).toBe(FinancialStatement.formalNotice);
    // This stands for a link that brings its own statement. The second load finds `formalNotice`
    // among the cards again, but the statement set by the link takes precedence over the one from
    // home.
    smaService.setFinancialStatement(FinancialStatement.inOrder);
    await load();
    expect(smaService.getFinancialStatement()).toBe(FinancialStatement.inOrder);

    // The session ends before the answers are in, so the stream completes without a value.
    // `lastValueFrom` would reject on that, hence the default. As no cards were built, no
    // statement is written back after the clearing either.
    const late = lastValueFrom(service.getDynamicHomeCards('7.2.0'), { defaultValue: 'nothing' });
    TestBed.inject(MemberState).clearAll();
    expect(await late).toBe('nothing');
    expect(smaService.getFinancialStatement()).toBeUndefined();
  });

  describe('a tap', () => {
    // Each argument is one page: `communication({})` has a single empty page and opens,
    // `communication()` has none and must do nothing.
    const communication = (...pages: object[]) => ({ pages }) as UrgentCommunicationContent;
    const warning = {} as MaintenanceWarning;
    const dmg = (niss: string) =>
      ({ action: TileAction.DMG, redirection: 'dmg', args: { niss, dmgOrder: DmgStatus.expired } }) as const;
    // The `MODAL` action opens this page, and stores the certificate first, just as the details
    // page gets it.
    const REFUSED = '/indemnity/explanation-certificate-refused';

    // A row without an address expects no navigation, and one without a state expects that nothing
    // was stored. The two `dmg` rows cover a dependant and the signed-in member, who are found in
    // different ways.
    it.each<[tile: TileActionData, address?: string, state?: object]>([
      [{ action: TileAction.REDIRECTION, redirection: '/a' }, '/a'],
      [{ action: TileAction.INDEMNITY, args: { certificateId: 7 } }, '/indemnity/details', { certificate: 7 }],
      [{ action: TileAction.INDEMNITY, args: { certificateId: null } }],
      [
        { action: TileAction.MODAL, redirection: 'incompleteIndemnity', args: { certificateId: 7 } },
        REFUSED,
        { certificate: 7 },
      ],
      [{ action: TileAction.MODAL, redirection: 'other', args: { certificateId: 7 } }],
      [dmg(CHLOE), 'dmg', { member: CHLOE, medicalFile: DmgStatus.expired }],
      [dmg(SOPHIE), 'dmg', { member: SOPHIE, medicalFile: DmgStatus.expired }],
      [{ action: TileAction.WARNING, args: warning }, '/warnings', { warning }],
      [
        { action: TileAction.URGENT_COMMUNICATION, args: communication({}) },
        '/urgent-communication',
        { urgent: communication({}) },
      ],
      [{ action: TileAction.URGENT_COMMUNICATION, args: communication() }],
      [
        { action: TileAction.CONTACT },
        '/contact',
        { contact: expect.objectContaining({ emailAddress: 'assurances@velora.example' }) },
      ],
      [{ action: TileAction.CONSENT }, '/consent/authorize-access'],
      [{ action: 'OTHER' } as unknown as TileActionData],
    ])('%j opens %s', async (tile, address, expected = {}) => {
      await start();
      // The navigation is only recorded, so the state can be read before any next page has used or
      // changed it.
      const navigateForward = vi.spyOn(TestBed.inject(NavController), 'navigateForward').mockResolvedValue(true);
      const currentUserService = TestBed.inject(CurrentUserService);

      await service.tileClicked(tile, currentUserService.getUser()!);

      // When nothing was opened there is no first call, and the optional chaining gives undefined,
      // which is what a row without an address holds.
      expect(navigateForward.mock.calls[0]?.[0]).toBe(address);
      const state = {
        certificate: TestBed.inject(MobileIndemnityService).getCertificateId(),
        member: currentUserService.getSelectedMember()?.userId,
        medicalFile: TestBed.inject(DmgService).getDmgOrder(),
        warning: TestBed.inject(WarningService).getWarning(),
        urgent: currentUserService.getUrgentCommnunication(),
        contact: TestBed.inject(BaseContactPageService).getContactPageParams(),
      };
      // Dropping the empty values leaves just what the tap stored. Comparing the whole rest also
      // proves that it touched none of the other fields.
      expect(Object.fromEntries(Object.entries(state).filter(([, value]) => value != null))).toEqual(expected);
    });
  });
});
