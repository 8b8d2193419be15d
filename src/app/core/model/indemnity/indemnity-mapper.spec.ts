/*
 * Pins how the gateway's incapacity records become files with real numbers, dates and statuses.
 * The cases start with the flux codes, go on to the list form and the detail form of a file, and
 * show between them how the end of a file is chosen when an invalidity follows. Each form is
 * compared with a whole expected object, so a changed default, such as null instead of 0, makes a
 * test fail.
 */
import { DocumentFluxStatus, getDocumentAffiliateFluxStatus } from './document-flux-status';
import { IndemnityMapper } from './indemnity-mapper';

describe('IndemnityMapper', () => {
  // Letter case counts: '0c' gives Other, while '0C' gives Sent in the list test below. 'valueOf'
  // is there because a lookup in a plain object would find that inherited name and return a
  // function instead of Other.
  it.each([
    ['0I', DocumentFluxStatus.Sent],
    ['5Z', DocumentFluxStatus.OK],
    ['0H', DocumentFluxStatus.ReSent],
    ['93', DocumentFluxStatus.ClosedNOK],
    ['0c', DocumentFluxStatus.Other],
    ['valueOf', DocumentFluxStatus.Other],
  ])('reads the flux code %s', (code, status) => {
    expect(getDocumentAffiliateFluxStatus(code)).toBe(status);
  });

  it('reads a file of the list, whose numbers are texts', () => {
    // The reason is the number 0 on purpose: the list form reads only texts as numbers, so the
    // result has null there, while the text '0' of the status gives 0. The empty
    // `selfEmployedPendingIncapacity` still gives a record with a null date, unlike the absent
    // unemployed part, which gives null.
    const file = {
      certificateId: '42',
      certificateStatus: '0',
      reason: 0,
      incapacity: {
        startDate: '2026-01-05',
        endDate: '',
        employeePendingIncapacity: { documentAffiliateFluxStatus: '0C', documentSentToEmployerDate: '2026-01-07' },
        selfEmployedPendingIncapacity: {},
      },
      invalidity: { startDate: '2027-01-05', endDate: '2027-06-30' },
    };

    // The expected end doesn't depend on the day of the run. Once the invalidity has begun its end
    // is taken, and before that the missing end of the incapacity falls back to the same
    // 2027-06-30.
    expect(IndemnityMapper.allowanceDtoToIndemnity(file)).toEqual({
      isCurrent: false,
      certificateId: 42,
      certificateStatus: 0,
      reason: null,
      startDate: new Date('2026-01-05'),
      endDate: new Date('2027-06-30'),
      incapacity: {
        startDate: new Date('2026-01-05'),
        endDate: null,
        employeePendingIncapacity: {
          documentAffiliateFluxStatus: DocumentFluxStatus.Sent,
          documentEmployerFluxStatus: null,
          documentSentToAffiliateDate: null,
          documentSentToEmployerDate: new Date('2026-01-07'),
        },
        unemployedPendingIncapacity: null,
        selfEmployedPendingIncapacity: { documentSentToAffiliateDate: null },
      },
      invalidity: { startDate: new Date('2027-01-05'), endDate: new Date('2027-06-30') },
    });
  });

  // The last two rows reach 2020-04-28 in different ways. An invalidity that ended on 2019-04-29,
  // the day the incapacity began, still counts as following it, but ends before 2020-04-28 and so
  // gives way. One that ended on 2016-04-28 was over before the incapacity began and doesn't count
  // at all.
  it.each([
    ['an invalidity that goes on', '2020-04-29', undefined, null],
    ['an invalidity that has ended', '2020-04-29', '2021-04-28', '2021-04-28'],
    ['an invalidity to come', '2999-04-29', undefined, '2020-04-28'],
    ['an earlier invalidity that goes on', '2015-04-29', undefined, null],
    ['an invalidity that ended with a relapse', '2015-04-29', '2019-04-29', '2020-04-28'],
    ['an invalidity before a relapse', '2015-04-29', '2016-04-28', '2020-04-28'],
  ])('ends a file with the year of incapacity and %s', (_case, startDate, endDate, end) => {
    const incapacity = { startDate: '2019-04-29', endDate: '2020-04-28' };
    const file = IndemnityMapper.allowanceDtoToIndemnity({ incapacity, invalidity: { startDate, endDate } });
    expect([file.startDate, file.endDate]).toEqual([new Date('2019-04-29'), end && new Date(end)]);
  });

  it('reads a file in detail, whose numbers are numbers', () => {
    // Flags come as letters in either case, the month as a text, and the second payment has no
    // date.
    const file = {
      certificateId: 42,
      certificateStatus: 0,
      reason: 0,
      citRefusalReason: 3,
      mediationFlag: 'Y',
      IsCalc: 'y',
      IsFirstPaymentDone: 'N',
      paymentDates: { paymentDate: [{ date: '2026-03-01', correspondingMonth: '3' }, { correspondingMonth: '' }] },
      rules: { rule: [{ type: 84, startDate: '2026-01-05' }] },
      refunds: {
        refund: [{ refundId: ' R1 ', amount: 0, info: { benefit: { durationInDays: 26, receivedMonth: '02-2026 ' } } }],
      },
    };

    // Months count from 0 in a JavaScript date, so month '3' becomes 2, which is March. The next
    // payment date is that of the first payment in the list.
    expect(IndemnityMapper.allowanceDetailsDtoToIndemnityDetails(file)).toEqual({
      isCurrent: false,
      certificateId: 42,
      certificateStatus: 0,
      reason: 0,
      incapacity: null,
      invalidity: null,
      startDate: null,
      endDate: null,
      citRefusalReason: 3,
      citVisualReject: null,
      mediationFlag: true,
      isCalc: true,
      IsFirstPaymentDone: false,
      nextPaymentDate: new Date('2026-03-01'),
      paymentDates: [
        { date: new Date('2026-03-01'), correspondingMonth: new Date(2001, 2, 1) },
        { date: null, correspondingMonth: null },
      ],
      rules: [{ type: 84, startDate: new Date('2026-01-05'), endDate: null }],
      refunds: [
        {
          refundId: 'R1',
          affiliateName: null,
          refundDate: null,
          amount: 0,
          info: { benefits: { durationInDays: 26, receivedMonth: '02-2026' } },
          status: null,
          refundType: null,
          niss: null,
        },
      ],
    });
  });

  // A list can be missing in several ways: no key, null, a wrapper without its inner list, or an
  // inner list that is empty. All of them must give an empty array, because the screens can then
  // loop without a check.
  it.each([[{}], [{ paymentDates: { paymentDate: [] }, rules: null, refunds: {}, mediationFlag: 'N' }]])(
    'reads the details %j without payments',
    file => {
      expect(IndemnityMapper.allowanceDetailsDtoToIndemnityDetails(file)).toMatchObject({
        paymentDates: [],
        nextPaymentDate: null,
        rules: [],
        refunds: [],
        isCalc: false,
        mediationFlag: false,
      });
    },
  );
});
