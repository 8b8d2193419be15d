/*
 * Checks the mapping of an invoice from a raw answer to the finished record, then the search for
 * the oldest date of care on its own. The clock stands still at `now` during each test, because
 * that search takes the present as its upper limit and one expected value is that very moment.
 */
import { MyMutMapper } from './my-mut-mapper';

describe('MyMutMapper', () => {
  const now = new Date('2026-02-15T12:00:00Z');

  beforeEach(() => vi.useFakeTimers({ now }));
  afterEach(() => vi.useRealTimers());

  it('reads an invoice with its lines', () => {
    const invoice = MyMutMapper.myMutDtoToMyMut({
      niss: '85031500293',
      source: 'Carenet',
      invoiceNumber: 12,
      processingDate: '2026-02-01',
      totalVIContribution: 20.5,
      totalSupplement: 0,
      thirdParty: { lastName: 'Martin', rizivNr: '1' },
      bancAccountNumber: ' ',
      transferNotice: ' note ',
      prestationDetails: [
        {
          prestationDate: '2026-01-10',
          healthcareProvider: { lastName: 'Martin', profFrDescr: '-', typeFrDescr: 'Infirmier' },
          nomenclatureCode: '425014',
          nomenclatureCodeFrDescription: 'Toilette',
          viContribution: '10,25',
          patientContribution: '',
          supplement: true,
          quantity: 0,
          detailType: 'D',
        },
        { prestationDate: '2026-01-09', numberOfVisits: 2, viContribution: 0, detailType: 'd' },
      ],
    });

    // `toMatchObject` compares only the keys named here, but a list must have the same length. The
    // zeros tell the readers apart: `totalSupplement` and `quantity` go from 0 to null, while the
    // second line's `viContribution` stays 0.
    expect(invoice).toMatchObject({
      niss: '85031500293',
      source: 'Carenet',
      invoiceNumber: 12,
      processingDate: new Date('2026-02-01'),
      totalVIContribution: 20.5,
      totalSupplement: null,
      totalHonoraire: null,
      thirdParty: { lastName: 'Martin', firstName: null, inamiNumber: '1' },
      bankAccountNumber: null,
      bankCommunication: 'note',
      oldestPrestationDate: new Date('2026-01-09'),
      details: [
        {
          healthCareProvider: { lastName: 'Martin', professionFr: null, typeFr: 'Infirmier' },
          nomenclatureCode: '425014',
          nomenclatureCodeFr: 'Toilette',
          viContribution: 10.25,
          patientContribution: null,
          supplement: null,
          quantity: null,
          detailType: 'Detail',
        },
        { healthCareProvider: null, numberOfVisits: 2, viContribution: 0, detailType: null },
      ],
    });
  });

  // The entry without a date is skipped in the first row. In the second, 2027 lies after `now`,
  // 'hier' is unreadable and the last entry is null, so `now` itself comes back.
  it.each([
    [[{ prestationDate: '2026-01-10' }, { prestationDate: '2025-12-31' }, {}], new Date('2025-12-31')],
    [[{ prestationDate: '2027-01-01' }, { prestationDate: 'hier' }, null], now],
    [[], null],
    [undefined, null],
  ])('finds the oldest date of care in %j', (lines, expected) => {
    expect(MyMutMapper.GetOldestPrestationDate(lines)).toEqual(expected);
  });
});
