import { IcasAgencyMapper } from './agency/icas-agency-mapper';
import { IrdvMapper } from './appointment/irdv-mapper';
import { IndemnityMapper } from './indemnity/indemnity-mapper';
import { IsiMapper } from './isi/isi-card';
import { MafMapper } from './maf/maf-details';
import { SmaMapper } from './policy/sma-mapper';
import { type Dto } from './readers';
import { MyMutMapper } from './refund/my-mut-invoice';
import { RefundMapper } from './refund/refund-mapper';

/** They refuse a record that lacks what it can't do without, and the list leaves it out. */
const STRICT = [
  'refundDTOtoRefundData',
  'refundAllowanceDetailsDtoToRefundIndemnityDetails',
  'IMeetingDtoToUserMeeting',
];

const MAPPERS = [
  SmaMapper,
  RefundMapper,
  MyMutMapper,
  IndemnityMapper,
  IcasAgencyMapper,
  IrdvMapper,
  IsiMapper,
  MafMapper,
];
const MAPPINGS: [string, (dto: Dto | null | undefined) => unknown][] = MAPPERS.flatMap(mapper =>
  Object.entries(mapper).filter(([name]) => !STRICT.includes(name)),
);

describe('A gateway answer of an odd shape', () => {
  it.each(MAPPINGS)('does not stop %s', (_name, map) => {
    expect(map(null) ?? null).toBeNull();
    for (const odd of ['text', 7, true, null, {}, [], [null], ['text'], [[]], { 0: {} }]) {
      const everyFieldIsOdd = new Proxy({}, { get: () => odd });
      expect(() => map(everyFieldIsOdd), JSON.stringify(odd)).not.toThrow();
    }
  });
});
