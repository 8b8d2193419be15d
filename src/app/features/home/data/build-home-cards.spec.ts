/*
 * Exercises buildHomeCards with a fixed family, a fixed clock and the app's French translations,
 * and checks in which list a card lands and what it says. One helper maps a raw tile through
 * HomeTilesMapper, another makes an incapacity file, and build adds the context. Without a member
 * in that context the cards are those of home; with one they are those of that member's page. The
 * error log is a shared spy, cleared before each test, so a test sees only its own messages.
 */
import { TestBed } from '@angular/core/testing';
import { TranslateService, provideTranslateService } from '@ngx-translate/core';
import french from '../../../../../public/assets/translation/fr.json';
import { Logger } from '@core/logging/logger';
import { HomeTileSubject } from '@core/model/home-tile/home-tile-subject';
import { HomeTilesMapper } from '@core/model/home-tile/home-tiles-mapper';
import { CitStatus } from '@core/model/indemnity/cit-status';
import { IncapacityKind } from '@core/model/indemnity/incapacity-kind';
import type { IndemnityDetails } from '@core/model/indemnity/indemnity-details';
import type { Dmg, MemberData } from '@core/model/member/member-data';
import type { Dto } from '@core/model/readers';
import { FinancialStatement } from '@core/model/policy/financial-statement';
import type { MaintenanceWarning } from '@core/model/warning/maintenance-warning';
import type { CurrentUser } from '@core/store/current-user';
import { buildHomeCards } from './build-home-cards';
import type { HomeCardContext } from './cards/home-card-context';
import { tryIfHomeTileIsSma } from './cards/sma-cards';
import type { DynamicHomeCard } from './dynamic-home-card';
import { type DynamicHomeCardsData, noHomeCards } from './dynamic-home-cards-data';

/**
 * The userId doubles as the national number by which a tile names a person. The cast lets the
 * tests leave out the fields they don't use.
 */
const member = (userId: string, firstName: string, age: number) =>
  ({ userId, firstName, lastName: 'MARTIN', age, isTitular: false, dmg: [] as Dmg[] }) as MemberData;
/**
 * The ages lie around the limit of three years: Hugo is below it, Tom exactly on it, Léa-Rose
 * above.
 */
const LEA = member('lea', 'LÉA-ROSE', 5);
const HUGO = member('hugo', 'HUGO', 2);
const TOM = member('tom', 'TOM', 3);
const ANNE = { ...member('anne', 'ANNE', 40), isTitular: true, dependentMembers: [LEA, HUGO, TOM] } as CurrentUser;

/**
 * Months count from zero, so this is noon on 5 March 2026. The words for today and tomorrow depend
 * on it.
 */
const NOW = new Date(2026, 2, 5, 12);

describe('buildHomeCards', () => {
  let translateService: TranslateService;
  const logError = vi.spyOn(Logger, 'error').mockImplementation(() => undefined);

  beforeEach(() => {
    logError.mockClear();
    TestBed.configureTestingModule({ providers: [provideTranslateService({ lang: 'fr' })] });
    translateService = TestBed.inject(TranslateService);
    translateService.setTranslation('fr', french);
  });

  const build = (items: DynamicHomeCard[], context: Partial<HomeCardContext> = {}): DynamicHomeCardsData =>
    buildHomeCards(items, { user: ANNE, now: NOW, translateService, ...context });

  // The subject is read back from the mapped event, not from the argument, because the mapper may
  // change it: an unknown key becomes null.
  function tile(subjectKey: string, dto: Dto = {}): DynamicHomeCard {
    const lifeEvent = HomeTilesMapper.hometileDtoToLifeEvent({ subjectKey, ...dto });
    return { subjectLifeEvents: lifeEvent.subjectKey, lifeEvent };
  }

  // By default an accepted file with one payment, which is enough to get a card once it has a
  // reason.
  function file(reason: IncapacityKind | null, changes: Partial<IndemnityDetails> = {}): DynamicHomeCard {
    const indemnityDetails = {
      certificateId: 7,
      certificateStatus: CitStatus.ACCEPTED,
      reason,
      refunds: [{}],
      ...changes,
    };
    return {
      subjectLifeEvents: HomeTileSubject.indemnity,
      indemnityDetails: indemnityDetails as IndemnityDetails,
    };
  }

  describe('an incapacity file', () => {
    const endDate = new Date(2026, 3, 2);
    const nextPaymentDate = new Date(2026, 2, 9);
    const { incapacity, invalidity, maternity, birth, adoption } = IncapacityKind;
    // Fixed texts are expected as translation keys, while texts with a date in them come out
    // already translated.
    const noPayment = 'HOME.INDEMNITY-CARD.RECEIPT-DOCUMENTS';

    // The date format depends on the kind: for 2 April an incapacity says '2 avril' and an
    // invalidity '02 avril'. Maternity and birth move the end date to the footer, and adoption
    // doesn't show it there.
    it.each([
      [incapacity, { endDate, nextPaymentDate }, "Jusqu'au 2 avril 2026", 'Prochain paiement le 09/03/2026'],
      [incapacity, {}, '', noPayment],
      [invalidity, { endDate, nextPaymentDate }, "Jusqu'au 02 avril 2026", 'Prochain paiement le 09 mars 2026'],
      [maternity, { endDate }, 'SHARED.BENEFIT', "Jusqu'au 2 avril 2026"],
      [birth, { endDate }, 'SHARED.BENEFIT', 'À prendre avant le 2 avril 2026'],
      [birth, {}, 'SHARED.BENEFIT', ''],
      [adoption, { endDate }, 'SHARED.BENEFIT', undefined],
    ])('of reason %s says %j in words', (reason, dates, subtitle, footer) => {
      const { cardsSituationData, cardsInfoTextData } = build([file(reason, dates)]);

      expect(cardsSituationData).toEqual([expect.objectContaining({ subtitle, footer })]);
      expect(cardsInfoTextData).toHaveLength(reason === incapacity || reason === invalidity ? 1 : 0);
    });

    // A lack of payments hides an incapacity but not a leave, while a refusal hides a leave even
    // when it has a payment.
    it.each([
      ['without payments', file(incapacity, { refunds: [] }), 0],
      ['without payments, for a leave', file(maternity, { refunds: [] }), 1],
      ['refused', file(maternity, { certificateStatus: CitStatus.REFUSED }), 0],
      ['without a reason', file(null), 0],
    ])('%s', (_state, item, count) => {
      expect(build([item]).cardsSituationData).toHaveLength(count);
    });

    it('shares the advice about journeys with the other files', () => {
      const { cardsSituationData, cardsInfoTextData } = build([file(incapacity), file(invalidity)]);
      expect([cardsSituationData.length, cardsInfoTextData.length]).toEqual([2, 1]);
    });
  });

  it('says which document is missing, and skips a tile that names no file', () => {
    const indemn = { certificateId: '7', startDate: '2026-03-02' };
    const subjects = ['indemCitOkTL', 'indemCitKoWarn', 'indemLiassKoWarn'];
    const post = 'Nous vous avons envoyé les documents par la poste.';

    // The first tile has no indemn and gives no card, so five tiles give four descriptions. The
    // last one has a file but no start date, and keeps its card with an empty description.
    const { cardsAlertData } = build([
      tile('indemCitOkTL'),
      ...subjects.map(subject => tile(subject, { indemn })),
      tile('indemCitOkTL', { indemn: { certificateId: '7' } }),
    ]);

    expect(cardsAlertData.map(({ description }) => description)).toEqual([
      'Certificat du 02/03/2026 <br>',
      `Déclaration d'incapacité de travail du 02/03/2026. <br>${post}`,
      `Certificat du 02/03/2026 <br>${post}`,
      '',
    ]);
  });

  // Scheduled: two ends on 6 March share one date, and an end after midnight brings a second.
  // Active: the start is left out, and the end is told relative to NOW, as today for 5 March,
  // tomorrow for 6 March and by its date for 7 March.
  it.each([
    ['scheduled', [2026, 2, 6, 22], [2026, 2, 6, 23, 30], "Le 06/03/2026 à 22:00 jusqu'à 23:30"],
    ['scheduled', [2026, 2, 6, 22], [2026, 2, 7, 2], 'Du 06/03/2026 22:00 au 07/03/2026 02:00'],
    ['active', [2026, 2, 5, 8], [2026, 2, 5, 23, 30], "Jusqu'aujourd'hui 23:30"],
    ['active', [2026, 2, 5, 8], [2026, 2, 6, 6], "Jusqu'à demain 06:00"],
    ['active', [2026, 2, 5, 8], [2026, 2, 7, 6], "Jusqu'au 07/03/2026 06:00"],
  ] as const)('tells when the %s maintenance from %j to %j is', (state, start, end, footer) => {
    // The rest holds the hour and, if given, the minutes: [2026, 2, 6, 22] becomes 22:00 on 6
    // March.
    const [startMaintenance, endMaintenance] = [start, end].map(
      ([year, month, ...time]) => new Date(year, month, ...time),
    );
    const warning = { startWarning: NOW, startMaintenance, endMaintenance } as MaintenanceWarning;
    const subjectLifeEvents = state === 'active' ? HomeTileSubject.activeWarning : HomeTileSubject.scheduledWarning;

    expect(build([{ subjectLifeEvents, [`${state}Warning`]: warning }]).warningsAlertDataCards[0].footer).toBe(footer);
  });

  describe('a global medical file', () => {
    const expired = (niss: string) => tile('ssgzNoDMGTL', { benefNationalNumber: niss });
    const soonExpired = (niss: string) => tile('ssgzDMGEndingTL', { benefNationalNumber: niss });

    it("stands on the card of its kind, a dependant's from the age of three", () => {
      // Léa-Rose's tile is the first that counts and becomes the card itself; Anne's, of the same
      // kind, becomes a row in it. Hugo is too young, and the stranger is nobody in the family.
      const { dmgHomeCard } = build([
        expired('hugo'),
        expired('lea'),
        expired('anne'),
        expired('stranger'),
        soonExpired('tom'),
      ]);

      expect(dmgHomeCard.cardDmgExpiredData).toMatchObject({
        header: 'pour LÉA-ROSE MARTIN',
        subtitle: "Léa-Rose n'est plus en ordre",
        tileActionData: { args: { niss: 'lea', dmgOrder: 3 } },
        subSituationCardData: [{ header: 'pour ANNE MARTIN', subtitle: "Vous n'êtes plus en ordre" }],
      });
      expect(dmgHomeCard.cardDmgExpiredData?.subSituationCardData).toHaveLength(1);
      // Tom, at three exactly, is old enough, and being alone on his card leaves its rows empty.
      expect(dmgHomeCard.cardDmgSoonExpiredData).toMatchObject({
        footer: 'Prolongez son dossier médical global chez son médecin généraliste avant le 31/12/2026',
        subSituationCardData: [],
      });
    });

    it('is the only one shown to a member who is no titular, always in the same place', () => {
      const user = { ...ANNE, isTitular: false };
      // Anne's file has expired, yet its card is expected under cardDmgSoonExpiredData, and
      // Léa-Rose's tile is dropped.
      expect(build([expired('anne'), expired('lea')], { user }).dmgHomeCard).toEqual({
        cardDmgSoonExpiredData: expect.objectContaining({ subtitle: "Vous n'êtes plus en ordre" }),
      });
    });

    it("is a situation on the member's own page, where cards of home and about others are missing", () => {
      const communication = JSON.stringify({ communication: { titleTile: 'Grève', pages: [] } });
      const items = [
        expired('anne'),
        expired('hugo'),
        expired('tom'),
        file(IncapacityKind.maternity),
        tile('indemCitKoWarn', { indemn: { certificateId: '7' }, benefNationalNumber: 'anne' }),
        tile('UrgentCommunication', { message: communication }),
        tile('AOInOrderTL'),
      ];

      // Hugo's own tile is dropped for his age and the others aren't about him, so his page stays
      // empty.
      expect(build(items, { member: HUGO })).toEqual(noHomeCards());
      expect(build(items, { member: TOM })).toEqual({
        ...noHomeCards(),
        cardsSituationData: [expect.objectContaining({ header: 'pour TOM MARTIN' })],
      });
      // The two situations are Anne's medical file and the maternity file, which names nobody and
      // shows on her page but not on the dependants'.
      expect(build(items, { member: ANNE })).toMatchObject({
        cardsSituationData: [expect.anything(), expect.anything()],
        cardsAlertData: [{ title: 'INDEMNITY-TILES.CIT-PROBLEM-TITLE' }],
      });
      // On a member's page AOInOrderTL is passed over in silence, whereas on home it is logged.
      expect(logError).not.toHaveBeenCalled();
    });
  });

  it.each([
    ['smaInOrderTL', "Restez en ordre d'assurance", FinancialStatement.inOrder],
    ['smaPayRemindWarn', 'Remettez-vous en ordre de paiement', FinancialStatement.reminder],
    ['smaFormalNoticeWarn', 'Payez votre assurance', FinancialStatement.formalNotice],
  ])('turns %s into "%s", which opens the payments as %s', (subject, title, financialStatement) => {
    const [card] = build([tile(subject)]).cardsAlertData;

    expect(translateService.instant(card.title!)).toBe(title);
    expect(card.tileActionData).toMatchObject({ financialStatement });
  });

  it('offers the contact page for a payment of an unknown kind', () => {
    // Called directly, because buildHomeCards makes no card for this subject, so its result
    // couldn't show the fallback.
    expect(tryIfHomeTileIsSma(tile('AOInOrderTL').lifeEvent!).tileActionData).toEqual({ action: 'CONTACT' });
  });

  it.each([
    ['home', true, undefined, 1],
    ['home', false, undefined, 0],
    ["a member's page", true, ANNE, 0],
  ])('offers to scan a certificate on %s when the fund says %s', (_page, showTile, member, count) => {
    const item = { subjectLifeEvents: HomeTileSubject.citScan, feature: { showTile } };

    expect(build([item], { member }).cardsSituationData).toHaveLength(count);
  });

  it('logs a subject that has no card, and builds the other cards', () => {
    // Of these four tiles only smaInOrderTL gives a card. The message '{' is broken JSON, and its
    // tile adds neither a card nor a logged error.
    const items = [
      tile('AOInOrderTL'),
      tile('unknown'),
      tile('NewCommunication', { message: '{' }),
      tile('smaInOrderTL'),
    ];

    expect(build(items)).toEqual({ ...noHomeCards(), cardsAlertData: [expect.anything()] });
    expect(logError.mock.calls).toEqual([
      ['DynamicHomeCardsService - getDynamicHomeCards() - SubjectLifeEvents : AOInOrderTL non géré'],
      ['DynamicHomeCardsService - getDynamicHomeCards() - SubjectLifeEvents : null non géré'],
    ]);
  });
});
