/*
 * Checks the builders behind the refunds screens without rendering a component. Data in the
 * gateway's shape pass through the real mappers and then through the builders, and the resulting
 * records are compared with the texts of the French translation. Most tables therefore cover
 * mapping, rules and wording at once. The clock stands still at 5 March 2026, which the relative
 * dates and the year limits count on. The translations are set before each test, so the shared
 * helpers read them when they are called.
 */
import { TestBed } from '@angular/core/testing';
import { TranslateService, provideTranslateService } from '@ngx-translate/core';
import french from '../../../../../public/assets/translation/fr.json';
import { AffiliateDocumentMapper } from '@core/model/document/affiliate-document-mapper';
import { SmaMapper } from '@core/model/policy/sma-mapper';
import type { Dto } from '@core/model/readers';
import { MyMutMapper } from '@core/model/refund/my-mut-mapper';
import { RefundMapper } from '@core/model/refund/refund-mapper';
import { groupCarenetDetailsByDay } from './carenet-days';
import { type CollapsableFiltersData, FilterType } from './collapsable-filters-data';
import { receiptFileName } from './details-frame';
import { buildLoadingLibrary, buildMonthGroups, libraryYearsToGoBack, toListedDocuments } from './documents-library';
import { NO_FILTER, toFilterStep } from './list-filter';
import { buildLineView, buildReportDescription, buildStatementView } from './my-mut-details';
import { buildEAttestView, buildRefundView } from './refund-details';
import { buildRefundRequest } from './refund-request';
import { claimRow, refundRow, statementRow } from './refund-rows';
import { filterGroupedRefundsByYears } from './refund-rules';
import { buildFilteredEmptyTexts, buildPaidForYouGroup, buildRefundGroups, toListedRefunds } from './refunds-list';
import { buildSinisterView } from './sinister-details';

/**
 * The default day lies three days before the frozen clock, which is where "Il y a 3 jours" comes
 * from. The fields of a case are spread last and so replace the defaults.
 */
const refund = (dto: Dto) =>
  RefundMapper.refundDTOtoRefundData({ refundId: 'id', amount: 12.5, status: 'Payed', date: '2026-03-02', ...dto });
/**
 * The amount starts at 0, so a case that expects money has to give its own. The spread is shallow:
 * a case that passes a type replaces the default type as a whole, with its codeText.
 */
const claim = (code: string, dto: Dto = {}) =>
  SmaMapper.claimInvoiceDetailNissDtoToClaimInvoiceDetailNissData(
    { id: '1', amount: 0, date: '2026-03-02', status: { code }, type: { codeText: 'AHI' }, ...dto },
    'lea',
  )!;
/**
 * The invoice number 123 and the day 5 March 2024 return in the expected text of the report below.
 */
const statement = (dto: Dto) =>
  MyMutMapper.myMutDtoToMyMut({ source: 'eFac', invoiceNumber: 123, processingDate: '2024-03-05', ...dto });
/**
 * Spread into a claim of which the insurance has paid 40 to the provider, next to whatever amount
 * the claim itself has.
 */
const PAID_40 = { tpPayment: { active: true, amount: 40 } };

describe('The records of the refunds screens', () => {
  let texts: TranslateService;
  // A function and not a constant, because the body of describe runs before beforeEach has
  // assigned the translations.
  const context = () => ({ texts, affiliateName: 'moi' });
  // Translates a key as the screen would. A finished text such as "12.5" has no translation and
  // comes back unchanged, so keys and finished texts can share one column of a table.
  const shown = (key?: string) => key && texts.instant(key);
  // Offers the three methods that the list needs, built on the real row functions. Returning
  // undefined for a missing refund matters: it is what makes toListedRefunds go on to the claim.
  const rowMaker: Parameters<typeof toListedRefunds>[1] = {
    formatRefundsToAmount: (one, inProgress) => (one ? refundRow(one, inProgress, context()) : undefined),
    // The default stands in for the third argument, which toListedRefunds leaves out.
    formatSiniserToRowAmount: (one, inProgress, paidForYou = false) =>
      one ? claimRow(one, inProgress, paidForYou, context()) : undefined,
    myMutToRowAmount: one => statementRow(one!, context()),
  };

  beforeEach(() => {
    TestBed.configureTestingModule({ providers: [provideTranslateService({ lang: 'fr' })] });
    texts = TestBed.inject(TranslateService);
    // The translation is set directly, so that instant can answer at once without loading
    // anything.
    texts.setTranslation('fr', french);
    // Only Date is faked, and timers keep running as usual. Months count from 0, so this is 5
    // March 2026 at 15:00 local time.
    vi.useFakeTimers({ toFake: ['Date'], now: new Date(2026, 2, 5, 15) });
  });
  // Gives the real clock back, so that the frozen day does not leak into later tests.
  afterEach(() => vi.useRealTimers());

  describe('rows', () => {
    const DATED = 'Il y a 3 jours - pour moi';
    const RUNNING = 'Traitement en cours';
    // The key under info decides the kind of prestation. The name is in capitals to show that the
    // title changes it to "Dr Leroy".
    const care = (kind: string) => ({ info: { [kind]: { name: 'DR LEROY' } } });

    // The columns are title, amount, description and tag. The refused e-attest still counts as
    // running and tells of the refusal in its description. The refused refund that is done is no
    // longer pending, so its provider is ignored and the name of its type, "Inconnu", is shown.
    // Health care without a provider keeps an empty title and does not fall back to the type.
    it.each<[dto: Dto, inProgress: boolean, row: string[]]>([
      [{ ...care('refund'), status: 'Running' }, true, ['Dr Leroy', RUNNING, DATED, '']],
      [{ ...care('refund'), status: 'WaitProb' }, true, ['Dr Leroy', 'Pas de compte bancaire', DATED, '']],
      [{ ...care('healthcare'), status: 'New' }, true, ['Dr Leroy', RUNNING, DATED, '']],
      [{ ...care('healthcare'), status: 'WaitAssu' }, true, ['Dr Leroy', 'Problème administratif', DATED, '']],
      [{ ...care('consult'), status: 'New' }, true, ['Dr Leroy', RUNNING, DATED, '']],
      [{ ...care('healthcare'), status: 'New', refundTypeCode: 'EAttest' }, true, ['eAttest', RUNNING, '', '']],
      [{ ...care('other'), status: 'Refused', refundTypeCode: 'EAttest' }, true, ['eAttest', RUNNING, 'Refusé', '']],
      [{ ...care('refund'), status: 'Refused' }, false, ['Inconnu', '12.5', DATED, '']],
      [care('consult'), false, ['Dr Leroy', '12.5', DATED, 'Consultation']],
      [{ info: { healthcare: {} }, amount: 'n/a' }, false, ['', '', DATED, 'Soins']],
      [{ refundTypeCode: 'SupplementaryInsuranceDu' }, false, ['Assurance Complémentaire', '12.5', DATED, '']],
    ])('shows the refund %j (in progress: %s)', (dto, inProgress, expected) => {
      const { text, amount, description, tag } = refundRow(refund(dto), inProgress, context());
      expect([text, shown(amount), description, tag]).toEqual(expected);
    });

    // The provider's 40 counts only when the row is meant as paid for the member. In the third
    // case that payment is 0 and the claim's own 15 takes over; in the last nothing is above zero,
    // and the amount is empty instead of "0".
    it.each<[dto: Dto, paidForYou: boolean, amount: string]>([
      [{ amount: 15, ...PAID_40 }, true, '40'],
      [{ amount: 15, ...PAID_40 }, false, '15'],
      [{ amount: 15, tpPayment: { amount: 0 } }, true, '15'],
      [{ amount: 0 }, false, ''],
    ])('shows the claim %j (paid for you: %s) with "%s"', (dto, paidForYou, amount) => {
      expect(claimRow(claim('02', dto), false, paidForYou, context()).amount).toBe(amount);
    });

    // An empty name selects the other wording of the date, which has no "pour" waiting for a name.
    it('leaves out "pour" for somebody who has left the family', () => {
      const nobody = { texts, affiliateName: '' };
      expect(claimRow(claim('02'), false, false, nobody).description).toBe('Il y a 3 jours');
    });

    it('names a statement without a third party after its first line', () => {
      // The date cannot be read and there is no total, so both texts must come out empty, without
      // an error or an "Invalid Date".
      const dto = { processingDate: 'never', prestationDetails: [{ nomenclatureCodeFrDescription: 'PRISE DE SANG' }] };
      expect(statementRow(statement(dto), context())).toMatchObject({
        text: 'Prise De Sang',
        description: '',
        amount: '',
      });
    });
  });

  describe('the list', () => {
    const ofRefund = (dto: Dto) => RefundMapper.refundDataToGroupedRefundData(refund(dto));
    const ofClaim = (code: string, dto?: Dto) =>
      SmaMapper.claimInvoiceDetailNissDataToGroupedRefundData(claim(code, dto));

    it('goes back to 1 January of the year before last', () => {
      // The date doubles as the id, so the result tells which entries were kept. From 2026, two
      // years back gives 2024: the last minute of 2023 falls outside, and so does the entry
      // without a date.
      const entries = ['2024-01-01T00:00', '2023-12-31T23:59', ''].map(date => ofRefund({ refundId: date, date }));
      expect(filterGroupedRefundsByYears(entries, 2).map(({ ID }) => ID)).toEqual(['2024-01-01T00:00']);
    });

    // Without ticked types nothing is filtered. The outer lists are the groups, first those in
    // progress and then the rest, so with insurances alone the second group has to be missing and
    // not just empty.
    it.each<[types: FilterType[], groups: string[][]]>([
      [[], [['eAttest', 'Remboursement', 'Hospitalisation'], ['Indemnités']]],
      [[FilterType.INSURANCES], [['Hospitalisation']]],
      [
        [FilterType.REFUNDS, FilterType.INDEMNITIES],
        [['eAttest', 'Remboursement'], ['Indemnités']],
      ],
    ])('groups the dated entries of the types %j', (types, expected) => {
      // The e-attest has the default status "Payed" and must still land among those in progress.
      // The benefits come first here but last in the result, because they are done. The entry of
      // the year 1 has no known date and must vanish.
      const refunds = [
        { refundTypeCode: 'BenefitsCash' },
        { refundTypeCode: 'EAttest' },
        { refundTypeCode: 'FrontOfficeBank', status: 'New' },
        { date: '0001-01-01' },
      ];
      const listed = toListedRefunds([...refunds.map(ofRefund), ofClaim('05')], rowMaker);
      const groups = buildRefundGroups(listed, { ...NO_FILTER, types });
      expect(groups.map(group => group.rowsAmountData?.map(row => shown((row as Dto).text)))).toEqual(expected);
    });

    it('offers the link to the insurances only when they alone are ticked', () => {
      // The second description is set for insurances alone, so its presence tells whether the link
      // is offered.
      const linkFor = (...types: FilterType[]) => !!buildFilteredEmptyTexts(types).emptyListDescriptionBis;
      const { INSURANCES, REFUNDS } = FilterType;
      expect([linkFor(INSURANCES), linkFor(INSURANCES, REFUNDS), linkFor()]).toEqual([true, false, false]);
    });

    it('lists claims paid to the provider among the statements, and also without any', () => {
      // The second claim has an amount for the provider, but its payment is not active, so its 9
      // must not appear.
      const claims = [ofClaim('02', PAID_40), ofClaim('02', { tpPayment: { active: false, amount: 9 } })];
      // The first statement gets the amount 1 and no date, the second the amount 2 and 4 March.
      const statements = ['', '2026-03-04'].map((processingDate, i) =>
        statement({ processingDate, totalVIContribution: i + 1 }),
      );
      const amounts = (list: typeof statements) =>
        buildPaidForYouGroup(claims, list, rowMaker).rowsAmountData?.map(row => (row as Dto).amount);
      // Newest first gives 2 from 4 March, then the claim's 40 from 2 March, then the undated 1.
      // Without statements the claim still forms a group of its own.
      expect([amounts(statements), amounts([])]).toEqual([['2', '40', '1'], ['40']]);
    });

    // Members are reported as a number, years and types by their labels, and a custom period by
    // its two days. A section in which everything is ticked reads "All", and so does one in which
    // nothing is. Ticks that belong to another section, such as "2026" among the members, have no
    // effect.
    it.each<[section: string, ticks: string[], substep: string]>([
      ['showMembers', ['Anne', '2026'], '1'],
      ['showMembers', ['Anne', 'Léa'], 'All'],
      ['showYears', ['2026', '2024'], '2026, 2024'],
      ['showYears', ['2026', '2025', '2024'], 'All'],
      ['showYears', ['custom'], '01/03/2026 - 31/03/2026'],
      ['showTypes', ['SHARED.INSURANCES'], 'Assurances'],
      ['showTypes', ['Anne'], 'All'],
    ])('tells analytics of %s with %j ticked: %s', (section, ticks, substep) => {
      // A box is checked when its label is among the ticks, so one list of ticks can serve the
      // three sections.
      const boxes = (...labels: string[]) => labels.map(text => ({ text, isChecked: ticks.includes(text) }));
      const customPeriod = { beginningDate: new Date(2026, 2, 1), endDate: new Date(2026, 2, 31) };
      // The computed key opens one section, which is the one that the step should describe.
      const data = {
        [section]: true,
        membersCheckboxes: boxes('Anne', 'Léa'),
        yearsCheckboxes: [...boxes('2026', '2025', '2024'), { ...boxes('custom')[0], customPeriod }],
        typesCheckboxes: boxes('SHARED.INSURANCES', 'SHARED.DETAIL'),
      };
      expect(toFilterStep(data as never as CollapsableFiltersData, false, texts).ToolSubstepName).toBe(substep);
    });
  });

  describe('a refund', () => {
    // The first identifier has 20 characters and loses its last 11. The second has exactly 11 and
    // must stay whole.
    it.each([
      ['12345678900000000000', '123456789'],
      ['12345678901', '12345678901'],
    ])('with the clear identifier %s has the demand number %s', (clearId, number) => {
      // The blank before "01" is essential: the clear identifier ends there, and without a blank
      // it would be empty and there would be no demand number.
      const view = buildEAttestView(refund({ refundId: btoa(`${clearId} 01`), refundTypeCode: 'EAttest' }), texts);
      expect(view.rowsAmount).toEqual([{ text: 'eAttest', description: `Demande : ${number}` }]);
    });

    // The usual delay belongs to an e-attest without a problem. A refusal by the bank replaces the
    // title and removes the delay, while health care has the same title as a running e-attest but
    // no delay.
    it.each([
      ['EAttest', 'Running', 'En cours de traitement', 'Temps moyen de traitement : 1 jour'],
      ['EAttest', 'WaitRefu', 'Refus par la banque', undefined],
      ['HealthCare', 'New', 'En cours de traitement', undefined],
    ])('of type %s with the status %s is titled "%s"', (refundTypeCode, status, title, delay) => {
      const view = buildEAttestView(refund({ refundTypeCode, status }), texts);
      expect([shown(view.title), shown(view.footerText)]).toEqual([title, delay]);
    });

    it('lists its care and its advantages, and leaves out what is missing', () => {
      // Wraps entries as the gateway nests them, with the name of one entry inside the name of the
      // list.
      const lines = (name: string, ...entries: Dto[]) => ({ [name]: entries });
      // The line has no date of its own, so the expected 03/03/2026 has to come from the care
      // around it.
      const care = {
        date: '2026-03-03',
        recipient: 'DR LEROY',
        details: { detail: [{ label: 'VISITE', code: 101, amount: 20 }] },
      };
      // The savings are given before the supplementary insurances but are expected after them,
      // since the view sets the order. The empty entry must give no row, and the day in the year 1
      // counts as missing, which leaves the code alone in the description.
      const detail = RefundMapper.refundDetailDTOtoRefundDetailData({
        totalAmount: 25.5,
        mandatoryInsurances: lines('mandatoryInsurance', care),
        prenuptialSavings: lines('prenuptialSaving', { detail: { label: 'ÉPARGNE' } }),
        supplementaryInsurances: lines(
          'supplementaryInsurance',
          {},
          { detail: { label: 'SPORT', code: '9', amount: 5.5, date: '0001-01-01' } },
        ),
      });
      // Arrays are compared with their length here, so an extra row for the empty entry would fail
      // the test.
      expect(buildRefundView(detail, texts)).toMatchObject({
        title: '25.5 €',
        date: '',
        rowsAmount: [{ text: 'Visite - DR LEROY', description: '03/03/2026 - 101', amount: '20' }],
        rowsAdvantage: [
          { text: 'Sport', description: '9', amount: '5.5' },
          { text: 'Épargne', description: '', amount: '' },
        ],
      });
    });

    it('names its receipt after its day and its id', () => {
      expect(receiptFileName(new Date(2024, 2, 5), 123, texts)).toBe(
        'Traitement du 05-03-2024 - Quittance officielle (123)',
      );
      // An unknown day and a missing id are both left out, together with the words and brackets
      // around them.
      expect(receiptFileName(new Date('0001-01-01'), null, texts)).toBe('Quittance officielle');
    });
  });

  describe('a claim', () => {
    const PROCESSING = 'En cours de traitement';
    const PROCESSED = 'Traité le 02/03/2026';

    // The last column is the amount of the first row. Unlike a row in the list, this view does
    // write "0 €" for a paid claim of nothing, but it stays empty when the payment to the provider
    // is asked for and absent. A paid claim without a date is titled as still in process, although
    // its amount is shown.
    it.each<[code: string, dto: Dto, paidForYou: boolean, title: string, date: string | undefined, amount: string]>([
      ['05', {}, false, 'Réceptionné', 'Réceptionné le 02/03/2026', PROCESSING],
      ['01', PAID_40, true, 'Traitement en cours', 'Pris en charge le 02/03/2026', '40 €'],
      ['02', { amount: 12.5, ...PAID_40 }, false, '12.5 €', PROCESSED, '12.5 €'],
      ['02', { amount: 12.5, ...PAID_40 }, true, '40 €', PROCESSED, '40 €'],
      ['02', {}, false, '0 €', PROCESSED, '0 €'],
      ['02', { type: { codeText: 'DE' } }, true, 'Soins Dentaires', PROCESSED, ''],
      ['04', { amount: 80 }, false, 'Refusé', PROCESSED, 'Refusé'],
      ['03', {}, false, PROCESSING, PROCESSED, PROCESSING],
      ['02', { amount: 5, date: '' }, false, PROCESSING, undefined, '5 €'],
    ])('of status %s with %j (paid for you: %s) is titled %s', (code, dto, paidForYou, ...expected) => {
      // The rest parameter gathers the last three columns in the order in which they are compared.
      const { title, date, rowsAmount } = buildSinisterView(claim(code, dto), paidForYou, texts);
      expect([shown(title), date, shown(rowsAmount?.[0].amount)]).toEqual(expected);
    });

    // Each pattern covers both descriptions, joined by a comma. One that ends in a comma demands
    // that the second is missing, and "^,$" that both are. The cases also check the elision in
    // "d'orthodontie" and that a new type without a label gets no explanation.
    it.each<[code: string, type: Dto, paidForYou: boolean, descriptions: RegExp]>([
      ['05', { codeText: 'AHI', treatmentDelay: 6 }, false, /frais d'hospitalisation\.,Nos délais .* 6 semaines\.$/],
      ['01', { codeText: 'DE' }, false, /frais de soins dentaires\.,$/],
      ['01', { codeText: 'NEW', label: 'Orthodontie' }, false, /frais d'orthodontie\.,$/],
      ['01', { codeText: 'NEW' }, false, /^,$/],
      ['02', { treatmentDelay: 6 }, false, /courrier postal.*\.,$/],
      ['02', {}, true, /^,$/],
      ['04', {}, false, /^,$/],
    ])('of status %s and type %j (paid for you: %s) is explained by %s', (code, type, paidForYou, expected) => {
      // Joining turns undefined into empty text, which is what the patterns rely on.
      const { firstDescription, secondDescription } = buildSinisterView(claim(code, { type }), paidForYou, texts);
      expect([shown(firstDescription), secondDescription].join()).toMatch(expected);
    });

    // An end without a beginning gives no period at all.
    it.each([
      ['2026-01-05', '2026-01-09', 'Du 05/01/2026 au 09/01/2026'],
      ['2026-01-05', '', 'Depuis le 05/01/2026'],
      ['', '2026-01-09', undefined],
    ])('from "%s" to "%s" covers %s', (claimBeginDate, claimEndDate, period) => {
      const view = buildSinisterView(claim('02', { claimBeginDate, claimEndDate }), false, texts);
      expect(view.rowsAmount?.[0].description).toBe(period);
    });
  });

  describe('a statement', () => {
    const line = (prestationDate: string, detailType: string, more: Dto = {}) => ({
      prestationDate,
      detailType,
      ...more,
    });
    // The other navigation fields are fixed, so that the statement is what varies between cases.
    const viewOf = (dto: Dto) =>
      buildStatementView(
        { myMut: statement(dto), affiliateName: 'moi', uniqueIdentifier: '', careType: '', affiliateNiss: '' },
        texts,
      );

    it('of Carenet is grouped by local day, with the last total and the lines without a type', () => {
      // The times around midnight matter. In a zone ahead of UTC, 00:30 on the 6th would slip into
      // the 5th if days were cut by UTC.
      const { details } = statement({
        prestationDetails: [
          line('2026-01-05T23:30', '?'),
          line('2026-01-05T08:00', 'T', { numberOfVisits: 2 }),
          line('2026-01-06T00:30', 'T', { numberOfVisits: 1 }),
          line('2026-01-05T09:00', 'T', { numberOfVisits: 3 }),
          line('', 'D'),
        ],
      });
      const days = groupCarenetDetailsByDay(details);
      // The columns are day, visits and number of remaining lines. Day 5 has totals of 2 and 3 and
      // keeps the later one. Lines of type "T" are not counted among the details, but the one
      // marked "?" is. The newest day comes first, and the undated line forms a last group with no
      // visits.
      expect(days.map(day => [day.prestationDate?.getDate(), day.numberOfVisits, day.details.length])).toEqual([
        [6, 1, 0],
        [5, 3, 1],
        [undefined, 0, 1],
      ]);
    });

    it('of Carenet counts the visits and shows only lines above 0', () => {
      // The third day has no total, so its title must be the date alone. Of its two lines, the one
      // with 0 must be dropped and the one with 4 kept.
      const prestationDetails = [
        line('2026-01-07', 'T', { numberOfVisits: 3 }),
        line('2026-01-06', 'T', { numberOfVisits: 1 }),
        ...[0, 4].map(viContribution => line('2026-01-05', 'D', { viContribution })),
      ];
      expect(viewOf({ source: 'Carenet', prestationDetails }).amountLists).toMatchObject([
        { title: '07/01/2026 - 3 visites', amountsListRows: [] },
        { title: '06/01/2026 - 1 visite' },
        { title: '05/01/2026', amountsListRows: [{ amount: '4.00', description: '' }] },
      ]);
    });

    it('of eFac shows every line with its day and its provider', () => {
      const healthcareProvider = { lastName: 'DUPONT', firstName: 'luc' };
      // Here a line of 0 stays and reads "0.00", unlike for Carenet. The second line has neither a
      // provider nor an amount, and it must be listed all the same.
      const prestationDetails = [
        line('2026-01-05', 'D', { healthcareProvider, viContribution: 0, nomenclatureCode: 7 }),
        line('2026-01-05', 'T'),
      ];
      const view = viewOf({ totalVIContribution: 12.5, prestationDetails });
      expect(view.title).toBe('12,5 €');
      expect(view.amountLists?.[0].amountsListRows).toMatchObject([
        { amount: '0.00', description: '05/01/2026 - Presté par Dupont L.', subDescription: 'Code nomenclature : 7' },
        { amount: '', description: '05/01/2026 - ', text: 'MY-MUT.DETAILS.THIRD-PARTY-PAYMENT' },
      ]);
    });

    it('splits a line into the shares', () => {
      // The third share is not given, and its row is expected to have an empty amount instead of
      // 0.
      const dto = { viContribution: 12.5, patientContribution: 4, healthcareProvider: { typeFrDescr: 'cardiologie' } };
      const myMutDetail = MyMutMapper.MyMutDetailsDtoToMyMutDetail(dto);
      const view = buildLineView({ myMutDetail, affiliateName: '', processingDate: new Date(2024, 2, 5) }, texts);
      expect(view).toMatchObject({ title: '12,50 €', date: '05/03/2024' });
      // The lists are flattened to compare their rows in sequence: first the line itself, then the
      // three shares.
      expect(view.amountLists?.flatMap(list => list.amountsListRows)).toMatchObject([
        { description: '', subDescription: '' },
        { amount: '12.5' },
        { amount: '4' },
        { amount: '' },
      ]);
    });

    it('is reported with escaped values, and "/" for no comment', () => {
      // The source comes out escaped, while the line breaks of the report stay markup.
      expect(buildReportDescription(statement({ source: '<i>' }), '', texts)).toBe(
        'Identifiant du remboursement : 123<br/>Source : &lt;i&gt;<br/>Date de traitement : 05/03/2024<br/>Commentaire affilié(e) : /<br/>',
      );
    });
  });

  describe('the library', () => {
    // The years back stop at 2023: one from 2024, two from 2025. By 2027 the span stays at two,
    // which with the current year makes the three years of the last text.
    it.each([
      [2024, 1, 'Depuis le 1er décembre 2023'],
      [2025, 2, 'Depuis le 1er décembre 2023'],
      [2027, 2, 'Ces 3 dernières années'],
    ])('goes back in %i by %i years', (year, years, description) => {
      expect(libraryYearsToGoBack(year)).toBe(years);
      expect(shown(buildLoadingLibrary(year, texts).emptyListDescription)).toBe(description);
    });

    it("groups the dated documents by month in the gateway's order, and escapes names", () => {
      // The index serves as the id. Document 2 has no date and must be dropped, which leaves 0, 1
      // and 3.
      const documents = ['2023-12-05', '2024-01-09', '', '2023-12-20'].map((creationDate, id) =>
        AffiliateDocumentMapper.affiliateDocumentDtoToAffiliateDocument({ id, creationDate }),
      );
      // Documents 0 and 3 share December although January lies between them in the answer, and the
      // months follow their first appearance instead of being sorted.
      expect(
        buildMonthGroups(
          toListedDocuments(documents, () => '<Léa>', texts),
          NO_FILTER,
        ),
      ).toMatchObject([
        {
          dividerTitle: 'décembre 2023',
          rowsRegularData: [{ rowId: 0, description: 'Pour &lt;Léa&gt;' }, { rowId: 3 }],
        },
        { dividerTitle: 'janvier 2024', rowsRegularData: [{ label: '09/01/2024', boldText: '' }] },
      ]);
    });
  });

  it.each(['REFUND-REQUEST-PAGE', 'EFORMS.REFUND-REQUEST-PAGE'])('has every text of the steps in %s', textGroup => {
    // Envelopes are allowed, because otherwise their button and its key would be missing from the
    // record.
    const federation = { address: undefined, canOrderEnvelopes: true };
    const record = JSON.stringify(buildRefundRequest({ textGroup, introduction: {} }, federation, texts));
    // Searching the serialised record finds the keys at any depth, so a step added later is
    // covered as well. The leading part of the pattern takes in a prefix such as "EFORMS.".
    const keys = record.match(/[A-Z.-]*REFUND-REQUEST-PAGE[A-Z.-]+/g)!;
    // Proves that the search reaches the optional button before the next check relies on the keys
    // it found.
    expect(keys).toContain(`${textGroup}.CARD-ENVELOPES-BTN`);
    // A key without a translation comes back as itself, so a failure lists the missing keys by
    // name.
    expect(keys.filter(key => shown(key) === key)).toEqual([]);
  });
});
