/*
 * Checks how refunds are read from gateway answers: the status and type texts, a single refund, a
 * page of them, the counts and the detailed view. Most cases feed in incomplete or wrongly typed
 * input and fix what must come out: an `Unknown` member, a 0, an empty list, or an entry left out
 * while its neighbours stay. The expected type of refund depends on the order of the keys in
 * `prestation-type.ts`.
 */
import { PrestationType } from './prestation-type';
import { RefundMapper } from './refund-mapper';
import { getRefundStatus, RefundStatus } from './refund-status';
import { getRefundType, RefundType } from './refund-type';

/**
 * The smallest refund that these tests expect to be readable. The blanks around the id and the
 * amount sent as text are deliberate: they must come out as 'UjE=' and 12.5.
 */
const REFUND = {
  refundId: ' UjE= ',
  status: 'PAYED',
  amount: '12.5',
  refundTypeCode: 'HealthCare',
  niss: '85031500293',
};

describe('RefundMapper', () => {
  // Case and outer blanks do not matter for a status. The text 'constructor' is a name that plain
  // objects inherit, so a lookup that did not restrict itself to own keys would find something for
  // it.
  it.each([
    [' payed ', RefundStatus.Payed],
    ['WaitProb', RefundStatus.WaitProb],
    ['LOST', RefundStatus.Unknown],
    ['constructor', RefundStatus.Unknown],
  ])('reads the refund status %j', (text, status) => {
    expect(getRefundStatus(text)).toBe(status);
  });

  // Unlike the status, the type is compared with its case: 'HealthCare' in `REFUND` is recognised,
  // 'healthcare' is not.
  it.each([
    ['EAttestPayed', RefundType.EAttestPayed],
    ['healthcare', RefundType.Unknown],
    [undefined, RefundType.Unknown],
  ])('reads the refund type %j', (text, type) => {
    expect(getRefundType(text)).toBe(type);
  });

  it('reads a refund, and makes a row of the refunds list of it', () => {
    const refund = RefundMapper.refundDTOtoRefundData({
      ...REFUND,
      affiliateName: 'Anne',
      date: '2026-02-01',
      info: { refund: { name: 'Dr B' }, consult: { name: 'Dr A', receivedDate: '2026-01-15' } },
    });

    // Both `refund` and `consult` are present, and `consult` decides the type because it comes
    // earlier in the fixed order, whatever the order in the answer. `toEqual` ignores undefined
    // keys, so the missing date of 'Dr B' need not be listed.
    expect(refund).toEqual({
      refundId: 'UjE=',
      amount: 12.5,
      refundType: RefundType.HealthCare,
      affiliateNiss: '85031500293',
      affiliateName: 'Anne',
      refundDate: new Date('2026-02-01'),
      prestationType: PrestationType.Consult,
      status: RefundStatus.Payed,
      info: {
        benefits: null,
        consult: { healthCareProviderName: 'Dr A', prestationDate: new Date('2026-01-15') },
        healthcare: null,
        refund: { healthCareProviderName: 'Dr B' },
      },
    });
    expect(RefundMapper.refundDataToGroupedRefundData(refund)).toEqual({
      niss: '85031500293',
      ID: 'UjE=',
      groupedDate: new Date('2026-02-01'),
      amount: 12.5,
      mutualityRefund: refund,
    });
  });

  // An empty object counts as present and a null does not: `{ benefit: {} }` is a benefit with an
  // empty month, while `benefit: null` lets the next key decide. The month is undefined where
  // `benefits` is null.
  it.each([
    [{ benefit: { durationInDays: '26', receivedMonth: ' 03-2026 ' } }, PrestationType.Benefit, '03-2026'],
    [{ benefit: {} }, PrestationType.Benefit, ''],
    [{ benefit: null, supplementaryInsurance: {} }, PrestationType.SupplementaryInsurance, undefined],
    [{}, PrestationType.Unknown, undefined],
    [undefined, PrestationType.Unknown, undefined],
  ])('tells from the info %j what was refunded', (info, type, month) => {
    const refund = RefundMapper.refundDTOtoRefundData({ ...REFUND, info });
    expect(refund.prestationType).toBe(type);
    expect(refund.info.benefits?.receivedMonth).toBe(month);
  });

  it('keeps the page of refunds when one of them can not be read', () => {
    const page = RefundMapper.aggregateRefundsDtoToAggregateRefundsData({
      refunds: [{ ...REFUND, refundId: null }, { ...REFUND, status: 3 }, REFUND],
      claimInvoiceDetails: [{ niss: '85031500293' }],
    });
    // The null id and the numeric status each cost only their own entry, so one of three refunds
    // remains. A claim without its list of details is kept, with an empty list.
    expect(page.refunds.map(refund => refund.refundId)).toEqual(['UjE=']);
    expect(page.claimInvoiceDetails).toEqual([{ niss: '85031500293', claimInvoiceDetailNiss: [] }]);
  });

  // A count sent as the text '2' is read as 2. Unreadable text, null and a missing branch each
  // give 0, so the result is a number in each row.
  it.each([
    [{ insurance: { claimInvoicesInTreatmentNumber: 2 }, mutuality: { eattestCount: 3 } }, [2, 3]],
    [{ insurance: { claimInvoicesInTreatmentNumber: '2' }, mutuality: { eattestCount: 'many' } }, [2, 0]],
    [{ mutuality: { eattestCount: null } }, [0, 0]],
  ])('counts what is being handled in %j', (answer, counts) => {
    const count = RefundMapper.aggregateRefundsCountDTOToIAggregateRefundsCount(answer);
    expect([count.claimSMAInvoicesInTreatmentCount, count.eattestCount]).toEqual(counts);
  });

  it('reads a refund in detail', () => {
    const line = { amount: 5, code: '101', label: 'Consultation', date: '2026-01-15' };
    const detail = RefundMapper.refundDetailDTOtoRefundDetailData({
      id: 'R1',
      date: '2026-02-01',
      eAttest: true,
      totalAmount: 12.5,
      mandatoryInsurances: {
        mandatoryInsurance: [
          { totalAmount: 0, details: { detail: [] } },
          null,
          { label: 'Soins', totalAmount: 5, recipient: 'Dr A', details: { detail: [line] } },
        ],
      },
      variousExpenses: { variousExpense: [{ detail: line }, {}] },
      prenuptialSavings: { prenuptialSaving: { detail: line } },
    });

    const mapped = { ...line, date: new Date('2026-01-15') };
    // The two kinds of list treat empty entries differently. Of the three mandatory insurances,
    // the null and the one with total 0 and no lines disappear, whereas the various expense
    // without a `detail` stays as null in its place. `prenuptialSaving` holds a single object
    // instead of a list, which gives an empty list.
    expect(detail).toEqual({
      id: 'R1',
      date: new Date('2026-02-01'),
      eAttest: true,
      totalAmount: 12.5,
      mandatoryInsurances: [{ label: 'Soins', totalAmount: 5, healthCareProviderName: 'Dr A', details: [mapped] }],
      supplementaryInsurances: [],
      variousExpenses: [mapped, null],
      prenuptialSavings: [],
      variousRevenues: [],
      deductionsForContributions: [],
    });
  });
});
