/*
 * Checks the insurance rules from raw server-like data to the French texts a member reads. Small
 * factories make valid records, and each case changes only the fields it is about; most records
 * pass through the real mapper, so unknown or unreadable values are tested as they would arrive.
 * The cases cover the stacking of advantages, the payment cards, lists and hub, and finally the
 * assembled page of one insurance. The current time is passed in as a constant, which keeps the
 * counted days stable.
 */
import { CoverageStatus } from '@core/model/policy/coverage-status';
import { FinancialStatement } from '@core/model/policy/financial-statement';
import { SmaCoverageType as Type } from '@core/model/policy/sma-coverage-type';
import { SmaMapper } from '@core/model/policy/sma-mapper';
import type { MemberData } from '@core/model/member/member-data';
import type { MemberContext } from '@shell/session/member-context-service';
import { useFrench } from '@testing/test-texts';
import { advantageOf, fillHospitalStacks, plainStackOf } from './advantage-stacks';
import { type InsuranceFacts, buildInsuranceDetails } from './insurance-details-data';
import { combinationLabel } from './insurance-kinds';
import { managePaymentBlocks } from './payment-cards';
import { buildPaymentDetails } from './payment-details-data';
import { buildHub } from './payment-hub-data';
import { buildPaymentList } from './payment-list-data';
import { type CoverageCard, type SmaAdvantage, emptyInsuranceDetails } from './sma-insurance-details';

/**
 * Noon in UTC is afternoon in Belgium on the same date, so the day does not hinge on the time
 * zone. The deadlines and day counts below are all chosen around 15 June and must move with it.
 */
const NOW = new Date('2026-06-15T12:00:00Z');
const { hospitalizationBase: BASE, hospitalizationPlena150: PLENA, dentalCoverage: DENTAL } = Type;

/**
 * The changes are spread last, so a case can override a default, even with undefined. The merge is
 * shallow: a suffixList given to the request factory replaces the whole default list.
 */
const suffix = (changes: object = {}) => ({
  suffix: '01',
  activeFinancialStatement: 'inOrder',
  contractPaymentMethod: 'bankTransfer',
  suffixWaitingAmount: '30.3',
  ...changes,
});
const request = (changes: object = {}) => ({
  communication: '123456789012',
  paymentMethod: 'bankTransfer',
  waitingStatus: 'notWaiting',
  waitingAmount: '30.3',
  suffixList: [suffix()],
  ...changes,
});
const invoicesOf = (...suffixAndCommunicationsAssociation: object[]) =>
  SmaMapper.invoicesDtoToInvoices({ totalWaitingAmountForTransfer: '30.3', suffixAndCommunicationsAssociation });
/**
 * The current coverage stays dental whatever the policy changes say. Tests that need another type
 * have to set it on the card itself.
 */
const cardOf = (policy: object = {}, status = CoverageStatus.couvert): CoverageCard => ({
  policy: SmaMapper.policyDtoToPolicy({ suffix: '01', status: 'open', coverage: [{ type: DENTAL }], ...policy }),
  currentCoverage: { type: DENTAL },
  status,
});

describe('advantages', () => {
  // The list is deliberately out of order. The title has position 0 yet is expected last, and the
  // advantage without a position comes after the ranked ones but before the title.
  const all = [
    { benefitId: 'title', category: [BASE, PLENA], general_message: 'Partout', position: 0 },
    { benefitId: 'unranked', category: [PLENA] },
    { benefitId: 'shared', category: [BASE, PLENA], position: 3 },
    { benefitId: 'room', category: [PLENA], position: 2 },
    { benefitId: 'hospiCommonRoom', category: [BASE], general_message: 'Double', position: 4 },
  ].map(advantageOf);
  const ids = (stack: SmaAdvantage[]) => stack.map(({ benefitId }) => benefitId).join(' ');
  const options = [{ name: 'base', covered: true, subscriptionDate: '2020-01-01' }].map(one =>
    SmaMapper.OptionDtoToOption(one),
  );

  // With Plena 150 in force, the order is room (2), shared (3), unranked, title. While it waits
  // and the base formula covers, shared moves to the meanwhile stack, so the member's own stack
  // shows only what Plena adds, plus the title. Plena 100 occurs in no advantage and must leave
  // both stacks empty.
  it.each<[Type, CoverageStatus, own: string, meanwhile: string]>([
    [PLENA, CoverageStatus.couvert, 'room shared unranked title', ''],
    [BASE, CoverageStatus.couvert, 'shared hospiCommonRoom title', ''],
    [PLENA, CoverageStatus.stage_attente, 'room unranked title', 'shared hospiCommonRoom title'],
    [Type.hospitalizationPlena100, CoverageStatus.couvert, '', ''],
  ])('stacks %s in status %s, whatever was stacked before', (type, status, own, meanwhile) => {
    const details = emptyInsuranceDetails();
    // This first filling leaves both stacks with content. The second must replace it; if it
    // appended instead, the Plena 100 case would not come out empty.
    fillHospitalStacks(details, all, PLENA, CoverageStatus.stage_attente, options);
    fillHospitalStacks(details, all, type, status, options);
    expect(ids(details.stackBasicAndPlenaAdvantages)).toBe(own);
    expect(ids(details.stackStageBasicAndPlenaAdvantages)).toBe(meanwhile);
  });

  it('puts the dental title last and once, and leaves out an advantage without a text', () => {
    const dental = [
      { benefitId: 'title_dental', title: 'Titre', general_message: 'Partout' },
      { benefitId: 'care', title: 'Soins' },
      { benefitId: 'blank' },
    ].map(one => advantageOf({ ...one, category: [DENTAL] }));
    expect(ids(plainStackOf(dental, DENTAL, 'title_dental')[0])).toBe('care title_dental');
  });
});

describe('payments', () => {
  const french = useFrench();

  // The two requests differ in amount and deadline, so a card that mixed them would be noticed.
  // When the first is already reported as paid, the card has to move on to 10.1 and 28 August
  // together.
  it.each([
    ['both are due', 'notWaiting', '30.3 € à payer', 'avant le 20/06/2026'],
    ['the first is reported', 'waiting', '10.1 € à payer', 'avant le 28/08/2026'],
  ])('takes all of a payment card from the same request when %s', (_, waitingStatus, button, title) => {
    const due = (deadline: string, suffixWaitingAmount: string, changes = {}) =>
      request({
        deadline,
        suffixList: [suffix({ suffixWaitingAmount, activeFinancialStatement: 'formalNotice' })],
        ...changes,
      });
    const invoices = invoicesOf(due('20260620', '30.3', { waitingStatus }), due('20260828', '10.1'));
    const card = cardOf({ financialStatement: 'inOrder' });
    const shown = managePaymentBlocks(card, 'assurance dentaire', { invoices, now: NOW }, french);
    // The card's own policy says inOrder while the request says formalNotice; the button must pass
    // on the statement of the request.
    const args = { policy: { suffix: '01', financialStatement: 'formalNotice' } };
    expect(shown).toMatchObject({ button, buttonAction: { redirection: 'TO-PAY', args } });
    expect(shown?.text).toContain(title);
  });

  // Counted from midday on 15 June, a deadline on the 15th leaves 0 days and one on the 14th is 1
  // day late. The 20th leaves 4, not 5, because the started day does not count in full. An
  // unreadable deadline gives no description at all.
  it.each([
    ['reminder', '20260615', 'Remettez-vous', 'Il vous reste 0 jour'],
    ['reminder', '20260614', 'Remettez-vous', '1 jour(s) de retard'],
    ['formalNotice', '20260620', 'avant le 20/06/2026', 'Il vous reste 4 jour'],
    ['formalNotice', 'bientôt', 'Remettez-vous', undefined],
    ['unknown', undefined, 'Restez en ordre', 'payer votre assurance dentaire'],
  ])('words the card of a %s due on %s', (activeFinancialStatement, deadline, title, description) => {
    const invoices = invoicesOf(request({ deadline, suffixList: [suffix({ activeFinancialStatement })] }));
    const shown = managePaymentBlocks(cardOf(), 'assurance dentaire', { invoices, now: NOW }, french);
    expect(french(shown?.text)).toContain(title);
    expect(shown?.description).toEqual(description && expect.stringContaining(description));
  });

  // One formal notice puts the whole request under that heading, even beside a suffix that is in
  // order. A missing waiting status counts as waiting. An unknown statement, direct debit or a
  // zero amount keeps the request out of every list.
  it.each<[object, string[]]>([
    [{ suffixList: [suffix(), suffix({ suffix: '02', activeFinancialStatement: 'formalNotice' })] }, ['formalNotice']],
    [{}, ['reminderOrInOrder']],
    [{ waitingStatus: undefined }, ['isWaiting']],
    [{ suffixList: [suffix({ activeFinancialStatement: 'unknown' })] }, []],
    [{ paymentMethod: 'bankDirectDebit' }, []],
    [{ suffixList: [suffix({ suffixWaitingAmount: '0' })] }, []],
  ])('lists the request %j under %j', (changes, groups) => {
    const policies = { activePolicyNum: '0000001', niss: '', policies: [cardOf({ policyNum: '1' }).policy!] };
    const lists = Object.entries(buildPaymentList(policies, invoicesOf(request(changes))).listAmounts);
    // Lists without rows are dropped before comparing, so an empty result means the request is
    // shown nowhere.
    expect(lists.filter(([, list]) => list.rowsAmountData?.length).map(([name]) => name)).toEqual(groups);
  });

  it('shows an amount row for several suffixes, and neither row nor footer for an unreadable amount', () => {
    const details = (changes: object) => {
      const [only] = invoicesOf(
        request({ suffixList: [suffix(), suffix()], ...changes }),
      ).suffixAndCommunicationsAssociation;
      return buildPaymentDetails(only, [DENTAL], french);
    };
    expect(details({})).toMatchObject({ amount: { amount: '30.3 €' }, paymentIsInWaitingStatus: false });
    // An amount that cannot be read also turns the payment into a waiting one, although the
    // request itself says notWaiting.
    expect(details({ waitingAmount: 'n/a' })).toMatchObject({
      amount: undefined,
      beforeThe: undefined,
      paymentIsInWaitingStatus: true,
    });
  });

  it('has a French name for every combination of insurances', () => {
    const kinds = [PLENA, Type.complementaryHospitalizationIndemnity2, Type.seriousIllness, DENTAL];
    // Each bit stands for one kind, so the 16 numbers cover all subsets, including the empty one.
    // For example, 5 is binary 0101 and picks Plena 150 and serious illness. Plena and the second
    // indemnity are used on purpose, as neither is the first type of its kind and the name must
    // still be found.
    for (let bits = 0; bits < 16; bits++) {
      // A key without a translation would come back with its dots, so a dot in the result betrays
      // a missing text.
      expect(french(combinationLabel(kinds.filter((_, index) => bits & (1 << index))))).not.toContain('.');
    }
  });

  it('names the member first in the hub', () => {
    const person = (userId: string, firstName: string) => ({ userId, firstName, lastName: 'DUPONT' });
    // The third person has no first name, so the header falls back on the last name alone.
    const user = { ...person('1', 'PAUL'), dependentMembers: [person('2', 'ANNE-SOPHIE'), person('3', '')] };
    // The extra coverage of type "new" is unknown to the app; the expected single cover per block
    // shows that it is ignored.
    const group = (people: string[], type: Type) => ({
      beneficiaries: people.map(niss => ({ niss })),
      coverages: [{ type }, { type: 'new' }],
    });
    const contract = SmaMapper.beneficiariesCoveragesDtoToBeneficiariesCoveragesByContract({
      deadline: '20260620',
      beneficiariesCoveragesAssociation: [group(['2', '1', '3'], BASE), group(['9'], DENTAL)],
    });
    const hub = buildHub(FinancialStatement.formalNotice, contract, user as MemberData, french, NOW);
    // The server lists person 2 before person 1, yet the member comes first. Number 9 belongs to
    // nobody in the family, and that block is expected under the member's own name.
    expect(hub.coverBlocks.map(({ header, covers }) => [header, covers?.length])).toEqual([
      ['Paul D., Anne-Sophie D. et Dupont vont perdre', 1],
      ['Paul D. va perdre', 1],
    ]);
    expect(hub.subtitle).toContain('dans les 4 jours');
  });
});

describe('the page of an insurance', () => {
  const french = useFrench();

  function build(card: CoverageCard, context: object, others: Partial<InsuranceFacts> = {}) {
    // A dental advantage is needed in the stack, because a block without advantages is undefined
    // and its header could not be checked.
    const stacks = { ...emptyInsuranceDetails(), stackDentalAdvantages: [advantageOf({ title: 'Soins' })] };
    // The sex given here leads to the feminine forms expected below, such as COUVERTE. The cast
    // allows a context with only the fields these tests need.
    const viewer = { user: { isTitular: true }, member: { sex: 2 }, firstName: 'Léa', ...context } as MemberContext;
    const facts: InsuranceFacts = { context: viewer, card, stacks, allSmaAdvantages: [], now: NOW, ...others };
    return buildInsuranceDetails(facts, french);
  }

  // The isSelf flag switches between the first name and "vous". The last row combines a waiting
  // period with a reminder and expects the payment warning to win in both title and header.
  it.each<[CoverageStatus, string, boolean, string, string]>([
    [CoverageStatus.couvert, 'inOrder', false, 'Léa bénéficie', 'Léa EST COUVERTE POUR'],
    [CoverageStatus.preavis, 'unknown', true, 'prend fin', 'VOUS ÊTES COUVERTE POUR'],
    [CoverageStatus.stage_attente, 'inOrder', false, 'Léa bénéficie', 'Léa SERA BIENTÔT COUVERTE POUR'],
    [CoverageStatus.inactif_moins_de_3ans, 'inOrder', false, "Léa n'a pas", "Léa N'EST PAS COUVERTE POUR"],
    [CoverageStatus.stage_attente, 'reminder', true, 'Vous allez perdre', 'VOUS RISQUEZ DE PERDRE'],
  ])('words %s with the statement %s', (status, financialStatement, isSelf, title, header) => {
    const page = build(cardOf({ financialStatement }, status), { isSelf });
    expect(page.title).toContain(title);
    expect(page.insuranceAdvantages?.header).toBe(header);
  });

  // The main card has policy 1 and suffix 01. A second amount appears only for an active
  // complement on the same policy with another suffix; inactive, sharing suffix 01 or belonging to
  // policy 2, it adds nothing.
  it.each<[complement: object, status: CoverageStatus, amounts: string[]]>([
    [{}, CoverageStatus.couvert, ['30.3 € à payer', '11.5 € à payer']],
    [{}, CoverageStatus.inactif_moins_de_3ans, ['30.3 € à payer']],
    [{ suffix: '01' }, CoverageStatus.couvert, ['30.3 € à payer']],
    [{ policyNum: '2' }, CoverageStatus.couvert, ['30.3 € à payer']],
  ])('beside a complement %j in status %s asks for %j', (complement, status, amounts) => {
    const invoices = invoicesOf(
      request(),
      request({ suffixList: [suffix({ suffix: '02', suffixWaitingAmount: '11.5' })] }),
    );
    const complementaryCard = cardOf({ policyNum: '1', suffix: '02', ...complement }, status);
    const page = build(cardOf({ policyNum: '1' }), {}, { complementaryCard, invoices });
    expect(page.paymentBlocks.map(({ button }) => button)).toEqual(amounts);
  });

  it('offers a subscription to a titular only, with the name escaped', () => {
    // A card without status or policy stands for an insurance the member does not have, which
    // leads to the subscription card.
    const placeholder = { currentCoverage: { type: DENTAL } };
    // The first name ends up inside a text with markup, so its angle brackets must come out as
    // entities.
    expect(build(placeholder, { firstName: '<b>' }).paymentBlocks[0].text).toContain('&lt;b&gt;');
    expect(build(placeholder, { user: { isTitular: false } }).paymentBlocks).toEqual([]);
  });
});
