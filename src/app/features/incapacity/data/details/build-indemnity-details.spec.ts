/*
 * Checks the template data of an incapacity file and the rules beneath it, using files that pass
 * through the real mapper. A test hands its changes to fileOf, build turns the mapped file into
 * template data, and the assertions read one block of it. Translations come from the app's French
 * file, so many expected values are full French texts. The clock stands at 20 March 2026 unless a
 * test moves it, and whether a file has ended depends on that day.
 */
import { TestBed } from '@angular/core/testing';
import { TranslateService, provideTranslateService } from '@ngx-translate/core';
import french from '../../../../../../public/assets/translation/fr.json' with { type: 'json' };
import { IncapacityKind } from '@core/model/indemnity/incapacity-kind';
import { IndemnityMapper } from '@core/model/indemnity/indemnity-mapper';
import { ProfessionalStatusType } from '@core/model/indemnity/professional-status-type';
import type { MemberData } from '@core/model/member/member-data';
import type { Dto } from '@core/model/readers';
import { RefundMapper } from '@core/model/refund/refund-mapper';
import { DateUtils } from '@core/rules/date-utils';
import { TextPipe } from '@ui/components/text-pipe';
import { paymentDetails, receiptFileName } from '../indemnity-payment';
import { checkIfRefundsIsNotOlderThanTwoYears, getIsCurrent } from '../indemnity-rules';
import { initIndemnityDetailsTemplateData } from './build-indemnity-details';
import { informationSheetText } from './document-block';
import { datesLine, statusExplanation } from './professional-status-block';

const { incapacity, maternity, birth, adoption } = IncapacityKind;
const { EMPLOYEE, INDEPENDENT, UNEMPLOYED } = ProfessionalStatusType;
/**
 * Raw rule types of the gateway. 84 matches neither the salary nor the waiting period, so it takes
 * the branch for other rules.
 */
const [SALARY, WAITING, OTHER] = [91, 1, 84];
/**
 * Document statuses. The cases below expect '9M' to count as received, and both '0C' and '93' as
 * still awaited.
 */
const [SENT, RECEIVED] = ['0C', '9M'];

/**
 * Pads the day because an ISO date needs two digits: march(5) gives 2026-03-05T00:00:00.
 */
const march = (day: number) => `2026-03-${String(day).padStart(2, '0')}T00:00:00`;
const rule = (type: number, start: number, end?: number) => ({
  type,
  startDate: march(start),
  endDate: end && march(end),
});
/**
 * One payment is enough for a file to count as paid: it brings the payment block and drops the
 * documents.
 */
const PAID = { refunds: { refund: [{ refundId: 'QQ==', date: march(5), amount: 12.5 }] } };

/**
 * Set anew before each test. The it.each tables are evaluated earlier, while the tests are
 * collected, so they can't use it.
 */
let translateService: TranslateService;

/** An accepted incapacity for the whole of March, as the gateway writes it. */
function fileOf({ pending, rules, ...changes }: Dto = {}) {
  // The order of the spreads matters: pending overrides single fields of the incapacity, whereas
  // changes comes last and replaces whole top-level fields such as reason or incapacity.
  const file = IndemnityMapper.allowanceDetailsDtoToIndemnityDetails({
    certificateId: 1,
    certificateStatus: 1,
    reason: incapacity,
    incapacity: { startDate: march(1), endDate: march(31), ...pending },
    rules: { rule: rules },
    ...changes,
  });
  return { ...file, isCurrent: getIsCurrent(file) };
}

function build(changes?: Dto) {
  const user = { firstName: 'ANNE-MARIE', lastName: 'PETIT' } as MemberData;
  return initIndemnityDetailsTemplateData(fileOf(changes), user, translateService);
}

beforeEach(() => {
  TestBed.configureTestingModule({ providers: [provideTranslateService({ lang: 'fr' })] });
  translateService = TestBed.inject(TranslateService);
  translateService.setTranslation('fr', french);
  // Months count from 0, so this is 20 March at 15:00. The hour matters: a last day of 20 March,
  // written as midnight, is 15 hours past and must still count as current. Only Date is faked, so
  // real timers keep running.
  vi.useFakeTimers({ toFake: ['Date'], now: new Date(2026, 2, 20, 15) });
});
afterEach(() => vi.useRealTimers());

describe('The rules of a file', () => {
  it.each([
    ['incapacity', 19, false],
    ['incapacity', 20, true],
    ['invalidity', 20, true],
  ])('on 20 March, an %s that ends on %i March is current: %s', (period, end, isCurrent) => {
    // The computed key comes after the null: for 'incapacity' it replaces it, and for 'invalidity'
    // the file is left without an incapacity.
    const file = fileOf({ incapacity: null, [period]: { startDate: march(1), endDate: march(end) } });
    expect(file.isCurrent).toBe(isCurrent);
  });

  // For a birth or adoption the fund starts on the day after the salary, so a salary from 1 to 3
  // March gives 4 March. Without rules it starts on the file's first day, and a maternity does so
  // despite its salary rule.
  it.each([
    [birth, [rule(SALARY, 1, 3)], '04/03/2026'],
    [adoption, [rule(SALARY, 1, 3)], '04/03/2026'],
    [birth, [], '01/03/2026'],
    [maternity, [rule(SALARY, 1, 3)], '01/03/2026'],
  ])('the fund takes over reason %i with the rules %j on %s', (reason, rules, day) => {
    expect(DateUtils.toNumericDate(build({ reason, rules }).takeOverStartDate)).toBe(day);
  });

  it('compares only the years for the age of a payment', () => {
    // In 2026, 1 January 2024 passes although it is more than two years ago, because 2026 - 2024 =
    // 2. One day earlier the difference is 3. A missing date fails.
    const dates = [new Date(2024, 0, 1), new Date(2023, 11, 31), null];
    expect(dates.map(checkIfRefundsIsNotOlderThanTwoYears)).toEqual([true, false, false]);
  });
});

describe('The professional status', () => {
  const PERIOD = 'Entre le 01/03/2026 et le 14/03/2026';
  const ROW_PERIOD = 'Du 01/03/2026 au 14/03/2026';
  const THREE_DAYS = ['3 jours', 'Votre employeur vous paie les 3 premiers jours'];

  // Each row expects the type, the line of dates, the title and the description. Where rules
  // compete, a waiting period wins over a salary, a salary over other rules, and of the two
  // salaries the one from 1 to 14 March is used. The first case has its rule on 9 March but shows
  // 1 March, the start of the file.
  it.each([
    [
      'only other rules',
      birth,
      [rule(OTHER, 9, 9)],
      [UNEMPLOYED, 'Le 01/03/2026', 'Période de carence', 'Le 01/03/2026'],
    ],
    ['a birth without rules', birth, [], [EMPLOYEE, '', ...THREE_DAYS]],
    ['an adoption with a salary', adoption, [rule(SALARY, 1, 14)], [EMPLOYEE, PERIOD, ...THREE_DAYS]],
    ['a maternity with a salary', maternity, [rule(SALARY, 1, 14)], [EMPLOYEE, PERIOD, 'Congé de maternité', '']],
    [
      'two salaries',
      incapacity,
      [rule(SALARY, 2, 3), rule(SALARY, 1, 14)],
      [EMPLOYEE, PERIOD, 'Salaire garanti', ROW_PERIOD],
    ],
    [
      'a salary of one day',
      incapacity,
      [rule(SALARY, 2, 2)],
      [EMPLOYEE, 'Le 02/03/2026', 'Salaire garanti', 'Le 02/03/2026'],
    ],
    [
      'a salary and another rule of one day',
      incapacity,
      [rule(SALARY, 1, 14), rule(OTHER, 20, 20)],
      [EMPLOYEE, PERIOD, 'Salaire garanti', ROW_PERIOD],
    ],
    ['a salary without an end', incapacity, [rule(SALARY, 2)], [EMPLOYEE, 'Le 02/03/2026', 'Salaire garanti', '']],
    [
      'a waiting period and a salary',
      incapacity,
      [rule(WAITING, 1, 14), rule(SALARY, 5, 5)],
      [INDEPENDENT, PERIOD, 'Période de carence', ROW_PERIOD],
    ],
  ])('is read from %s', (_case, reason, rules, expected) => {
    const block = build({ reason, rules }).professionalStatusBlock!;
    const { title, description, descriptionParams } = block.rowIndemnityData;
    // The pipe resolves keys with their parameters, lets finished text such as 'Le 02/03/2026'
    // through and turns null into the '' of the table.
    const text = TestBed.inject(TextPipe);
    const shown = [
      datesLine(block, translateService),
      text.transform(title),
      text.transform(description, descriptionParams),
    ];
    expect([block.professionalType, ...shown]).toEqual(expected);
  });

  it.each([incapacity, maternity])('is unknown for reason %i without rules', reason => {
    expect(build({ reason }).professionalStatusBlock).toBeNull();
  });

  // Today is 20 March, so a last day of 19 gives the past text and 20 still the present one.
  // Maternity has a single text. With both a salary and a waiting period the salary decides here,
  // while the block itself prefers the waiting period.
  it.each([
    [maternity, [rule(SALARY, 1, 2)], 19, 'MATERNITY.TEXT'],
    [incapacity, [rule(SALARY, 1, 2), rule(WAITING, 1, 2)], 19, 'GUARANTTEED-SALARY.TEXT-OLD'],
    [birth, [], 20, 'GUARANTTEED-SALARY.TEXT'],
    [incapacity, [rule(WAITING, 1, 2)], 19, 'DEFICIENCY.EMPLOYEE-TEXT-OLD'],
    [incapacity, [rule(WAITING, 1, 2)], 20, 'DEFICIENCY.EMPLOYEE-TEXT'],
    [incapacity, [rule(OTHER, 1, 2)], 19, 'DEFICIENCY.UNEMPLOYED-TEXT-OLD'],
    [incapacity, [rule(OTHER, 1, 2)], 20, 'DEFICIENCY.UNEMPLOYED-TEXT'],
  ])('is explained for reason %i, rules %j and the last day %i by %s', (reason, rules, end, key) => {
    const file = fileOf({ reason, rules, pending: { endDate: march(end) } });
    expect(statusExplanation(file).subtitle).toBe(`INCAPACITY-MODALS.${key}`);
  });
});

describe('The payments of a file', () => {
  // Day and month are separate fields: the entry for month 4 is dated 4 March and labelled as
  // April.
  const paymentDates = { paymentDate: [3, 4, 5].map(month => ({ date: march(month), correspondingMonth: month })) };

  it('shows the first two coming payments, and none before the first payment', () => {
    const block = build({ ...PAID, paymentDates }).veloraStatusBlock!;
    expect(block.allFutureRefunds).toHaveLength(3);
    expect(block.futureRefundsDisplayed).toEqual([
      { text: 'Indemnités de mars', description: '03/03/2026' },
      { text: "Indemnités d'avril", description: '04/03/2026' },
    ]);
    // Without a payment the coming dates stay hidden. A birth still gets a block, for its birth
    // days, which here cover the file's period.
    expect(build({ paymentDates }).veloraStatusBlock).toBeNull();
    expect(build({ paymentDates, reason: birth }).veloraStatusBlock).toMatchObject({
      allFutureRefunds: [],
      birthDays: { titleParams: { param1: '01/03/2026', param2: '31/03/2026' } },
    });
  });

  // A certificate status of 3 removes the block even though the file has a payment.
  it.each([{ reason: maternity }, { ...PAID, certificateStatus: 3 }])('has no block for %j', changes => {
    expect(build(changes).veloraStatusBlock).toBeNull();
  });

  // The label takes the benefit's month if there is one, otherwise the month before the payment:
  // 10 January gives December. 31 March must give February and not roll over into March, as
  // February has no 31st. An amount of 0 stays '0', and unreadable values leave their fields
  // empty.
  it.each([
    [
      { date: march(5), amount: 9.5, info: { benefit: { receivedMonth: '04-2024' } } },
      "Indemnités d'avril",
      '05/03/2026',
      '9.5',
    ],
    [{ date: '2026-01-10T00:00:00', amount: 0 }, 'Indemnités de décembre', '10/01/2026', '0'],
    [{ date: march(31) }, 'Indemnités de février', '31/03/2026', undefined],
    [{ date: 'soon', amount: 'much' }, '', '', undefined],
  ])('writes the payment %j', (payment, text, description, amount) => {
    const [row] = build({ refunds: { refund: [payment] } }).veloraStatusBlock!.pastRefunds;
    expect(row).toMatchObject({ text, description, amount, name: 'Anne-Marie Petit' });
  });

  // The notice starts on 1 November. An undefined endDate overwrites the 31 March of fileOf, since
  // a spread copies undefined too, and leaves the file open. The last file has ended by then, so
  // it gets none.
  it.each([
    [new Date(2026, 9, 31), undefined, null],
    [new Date(2026, 10, 1), undefined, { nextYear: 2027 }],
    [new Date(2026, 10, 1), march(31), null],
  ])('announces the next year on %s for the last day %s', (today, endDate, notice) => {
    vi.setSystemTime(today);
    expect(build({ ...PAID, paymentDates, pending: { endDate } }).veloraStatusBlock!.nextYearPayment).toEqual(notice);
  });

  it('labels a payment by the month that it pays for, and its statement by the month in which it was made', () => {
    const payment = RefundMapper.refundDTOtoRefundData({
      refundId: 'QQ==',
      date: march(31),
      amount: 0,
      status: 'Payed',
    });
    // The same payment of 31 March is labelled February here and Mars in the file name below.
    // Unlike the list of payments, the details leave out an amount of 0.
    expect(paymentDetails(translateService, payment, undefined)).toMatchObject({
      navBarDetailsData: { title: 'REFUND-DETAIL.TITLE' },
      title: '',
      date: 'Traité le 31/03/2026',
      rowsAmount: [{ amount: undefined, description: 'Indemnités de février' }],
    });
    expect(receiptFileName(translateService, payment)).toBe('Paiement indemnités Mars - Relevé officiel (QQ==)');
    expect(receiptFileName(translateService, undefined)).toBe('Paiement indemnités - Relevé officiel');
  });
});

describe('The documents of a file', () => {
  // Three different days, so a row that took another recipient's date would fail.
  const dates = {
    documentSentToAffiliateDate: march(2),
    documentSentToEmployerDate: march(3),
    documentSentToAllocationsDate: march(4),
  };
  const employee = (member?: string, employer?: string) => ({
    employeePendingIncapacity: { ...dates, documentAffiliateFluxStatus: member, documentEmployerFluxStatus: employer },
  });
  const unemployed = (member?: string, fund?: string) => ({
    unemployedPendingIncapacity: { ...dates, documentAffiliateFluxStatus: member, documentAllocationsFluxStatus: fund },
  });
  const MINE = 'AFFILIATE Reçus le 02/03/2026';

  // In the merged cases, an employee part without statuses adds nothing, and one with a single
  // status adds its explanation but no row. A complete part doesn't hide that another one still
  // waits.
  it.each([
    [employee(RECEIVED, RECEIVED), false, [MINE, 'EMPLOYER Reçus le 03/03/2026'], 'DOCUMENTS-RECEIVED'],
    [employee(RECEIVED, '93'), false, [MINE, 'EMPLOYER Demandés le 03/03/2026, pas encore reçus'], 'EMPLOYEE-INFO'],
    [employee(SENT, RECEIVED), true, ['EMPLOYER Reçus le 03/03/2026'], 'EMPLOYEE-INFO'],
    [unemployed(RECEIVED, RECEIVED), false, [MINE, 'ALLOWANCE-FUND Reçus le 04/03/2026'], 'DOCUMENTS-RECEIVED'],
    [
      unemployed(undefined, SENT),
      false,
      ['ALLOWANCE-FUND Demandés le 04/03/2026, pas encore reçus'],
      'UNEMPLOYED-INFO',
    ],
    [
      { ...unemployed(RECEIVED, RECEIVED), ...employee() },
      false,
      [MINE, 'ALLOWANCE-FUND Reçus le 04/03/2026'],
      'DOCUMENTS-RECEIVED',
    ],
    [
      { ...unemployed(RECEIVED, RECEIVED), ...employee(SENT) },
      false,
      [MINE, 'ALLOWANCE-FUND Reçus le 04/03/2026'],
      'EMPLOYEE-INFO',
    ],
    [unemployed(RECEIVED), false, [MINE], 'UNEMPLOYED-INFO'],
    [unemployed(SENT), true, [], 'UNEMPLOYED-INFO'],
    [{ selfEmployedPendingIncapacity: {} }, false, [], 'INDEPENDENT-INFO'],
    [
      { ...employee(RECEIVED, RECEIVED), selfEmployedPendingIncapacity: {} },
      false,
      [MINE, 'EMPLOYER Reçus le 03/03/2026'],
      'INDEPENDENT-INFO',
    ],
    [
      { ...employee(RECEIVED, RECEIVED), ...unemployed(SENT) },
      true,
      [MINE, 'EMPLOYER Reçus le 03/03/2026'],
      'UNEMPLOYED-INFO',
    ],
  ])('case %#', (pending, asksMember, rows, information) => {
    const block = build({ pending }).documentBlock!;
    // Keeps the middle of the key: INDEMNITY-DOCUMENT.EMPLOYER.TITLE becomes EMPLOYER.
    expect(block.documentsRows.map(({ text, description }) => `${text!.split('.')[1]} ${description}`)).toEqual(rows);
    expect(!!block.notReceivedAffiliateDocuments).toBe(asksMember);
    expect(block.independentDocuments).toHaveLength(information === 'INDEPENDENT-INFO' ? 3 : 0);
    expect(block.extraInformation).toEqual([`INDEMNITY-DOCUMENT.AFFILIATE.${information}`]);
    expect(block.listHeader).toBe(information === 'DOCUMENTS-RECEIVED' ? 'SHARED.ANALYSE' : null);
  });

  // Neither of the first two files has a row to list or a document to ask of the member.
  it.each([
    ['one status of an employee', { pending: employee(SENT) }],
    ['no status of an unemployed member', { pending: unemployed() }],
    ['a file that has been paid', { ...PAID, pending: employee(SENT, SENT) }],
  ])('are not shown for %s', (_case, changes) => {
    expect(build(changes).documentBlock).toBeNull();
  });

  it('leave out a date that is missing', () => {
    const pending = { unemployedPendingIncapacity: { documentAffiliateFluxStatus: RECEIVED } };
    expect(build({ pending }).documentBlock!.documentsRows[0].description).toBeNull();
    expect(informationSheetText(null, translateService)).toMatch(/WITHOUT-DATE$/);
  });
});

describe('The card about the remuneration', () => {
  const ended = { endDate: march(2) };

  // The self-employed get their own question for a maternity alone: the second case has a waiting
  // period too and keeps MORE-DETAILS. A maternity also keeps its text after its last day.
  it.each([
    [{}, 'MORE-INFORMATION', 'MORE-DETAILS'],
    [{ pending: ended, rules: [rule(WAITING, 1, 2)] }, 'MORE-INFORMATION-OLD', 'MORE-DETAILS'],
    [{ reason: maternity, pending: ended }, 'MORE-INFORMATION-MATERNITY', 'MORE-DETAILS'],
    [{ reason: maternity, rules: [rule(WAITING, 1, 2)] }, 'MORE-INFORMATION-MATERNITY', 'INDEPENDENT-MATERNITY'],
  ])('fits the file %j', (changes, key, args) => {
    const card = build(changes).contactVeloraBlockAboutRemuneration;
    expect(card).toMatchObject({ text: `INDEMNITY-DETAIL.${key}`, buttonAction: { args } });
  });
});
