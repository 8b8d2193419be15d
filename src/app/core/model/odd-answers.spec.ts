/*
 * Finds the mapping functions of the listed classes by reflection and feeds them answers of the
 * wrong shape. `MAPPINGS` holds one entry for each function left after the `STRICT` and `INTERNAL`
 * names are taken out, and the three tests run over that same table. Results are compared as JSON
 * text, so one check reaches values at any depth. `isField` tells the static fields, which are
 * enumerable, from the static methods; the null test needs that difference.
 */
import { IcasAgencyMapper } from './agency/icas-agency-mapper';
import { IrdvMapper } from './appointment/irdv-mapper';
import { AffiliateDocumentMapper } from './document/affiliate-document-mapper';
import { EFormsMapper } from './eforms/e-forms-mapper';
import { HomeTilesMapper } from './home-tile/home-tiles-mapper';
import { IndemnityMapper } from './indemnity/indemnity-mapper';
import { IsiMapper } from './isi/isi-mapper';
import { MafMapper } from './maf/maf-mapper';
import { ContactDataMapper } from './member/contact-data-mapper';
import { MemberMapper } from './member/member-mapper';
import { SmaMapper } from './policy/sma-mapper';
import { MyMutMapper } from './refund/my-mut-mapper';
import { RefundMapper } from './refund/refund-mapper';
import { WarningMapper } from './warning/warning-mapper';

/** These mappings throw on purpose when a required field is missing. */
const STRICT = [
  'refundDTOtoRefundData',
  'refundAllowanceDetailsDtoToRefundIndemnityDetails',
  'IMeetingDtoToUserMeeting',
  'actionUrgentCommunicationDtoToActionUrgentCommunication',
  'actionNewCommunicationDtoToActionNewCommunication',
  'pageUrgentCommunicationDtoToPageUrgentCommunication',
  'pageNewCommunicationDtoToPageNewCommunication',
];
/** These take one of the app's own records, never a gateway answer. */
const INTERNAL = ['refundDataToGroupedRefundData', 'claimInvoiceDetailNissDataToGroupedRefundData'];

/**
 * A mapper class is tested here only when it is in this list. Its new mappings are then picked up
 * without further work, unless their name is in `STRICT` or `INTERNAL`.
 */
const MAPPERS = [
  AffiliateDocumentMapper,
  ContactDataMapper,
  EFormsMapper,
  HomeTilesMapper,
  IcasAgencyMapper,
  IndemnityMapper,
  IrdvMapper,
  IsiMapper,
  MafMapper,
  MemberMapper,
  MyMutMapper,
  RefundMapper,
  SmaMapper,
  WarningMapper,
];
// Static methods are not enumerable, so `Object.entries` would find the static fields only.
const MAPPINGS = MAPPERS.flatMap(mapper => Object.entries(Object.getOwnPropertyDescriptors(mapper)))
  .filter(([name, { value }]) => typeof value === 'function' && ![...STRICT, ...INTERNAL].includes(name))
  .map(([name, { value, enumerable }]) => ({ name, map: value as (answer: unknown) => unknown, isField: enumerable }));

/**
 * Used twice: as the whole answer, and through `withEveryField` as the value of whatever field a
 * mapping reads. Ten values thus make twenty answers for each mapping.
 */
const ODD_VALUES = ['text', 7, true, null, {}, [], [null], ['text'], [[]], { 0: {} }];
/** Somebody born in 2004, whose number begins with a zero. */
const PERSON = { niss: 4100908522, benefNationalNumber: 4100908522 };
/**
 * Symbol keys give undefined because the language itself looks them up, for example
 * `Symbol.toPrimitive` in a conversion, and a value that is no function would throw there.
 * `toString` is a text key and does get the value, so a mapping that turns such a record into text
 * throws and fails the test.
 */
const withEveryField = (value: unknown) =>
  new Proxy({}, { get: (_, key) => (typeof key === 'symbol' ? undefined : value) });

describe('A gateway answer of an unexpected shape', () => {
  it.each(MAPPINGS)('does not make $name throw or write "[object Object]"', ({ map }) => {
    // `JSON.stringify` gives undefined for an undefined result, hence the empty text as fallback.
    // A real nested object is written with braces, so "[object Object]" can only come from an
    // object that was converted to text.
    for (const answer of [...ODD_VALUES, ...ODD_VALUES.map(withEveryField)]) {
      expect(JSON.stringify(map(answer)) ?? '').not.toContain('[object Object]');
    }
  });

  // As a number, 04100908522 loses its zero and becomes 4100908522. The person stands at the top,
  // under `keloaccount` and in `refunds`, so that mappings which read at different depths all meet
  // the number.
  it.each(MAPPINGS)('keeps the first zero of a national number that $name reads from a number', ({ map }) => {
    const refund = { ...PERSON, refundId: 'UjE=', status: 'PAYED' };
    const answer = { ...refund, keloaccount: PERSON, refunds: [refund] };
    // The lookbehind accepts "04100908522" and rejects the ten digits without a zero before them.
    // A mapping that does not use the number passes too.
    expect(JSON.stringify(map(answer)) ?? '').not.toMatch(/(?<!0)4100908522/);
  });

  it('gives no record when it is null', () => {
    // Static methods are left out, as `isField` is false for them. Comparing with an empty list
    // makes a failure show the names of the mappings that gave a record.
    expect(MAPPINGS.filter(({ map, isField }) => isField && map(null) != null)).toEqual([]);
  });
});
