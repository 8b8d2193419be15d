/*
 * Checks `SmaMapper` with sample answers for contracts, coverages, invoices, hospitals and claims.
 * Most tests pass one whole answer and compare the whole record, so nested mappings are tested
 * through their parent. `toEqual` treats an undefined field like a missing one but does tell null
 * from undefined, which is why null is written out in the expected records. Expected dates are
 * made from a date without a time, which JavaScript reads as midnight UTC.
 */
import { SmaMapper } from './sma-mapper';

describe('SmaMapper', () => {
  // Short numbers are padded to seven characters. Eight characters give null instead of being cut,
  // and the number 12345 gives null because only text is accepted.
  it.each([
    ['123', '0000123'],
    ['1234567', '1234567'],
    ['12345678', null],
    ['', null],
    [12345, null],
    [undefined, null],
  ])('reads the contract number %j as %j', (sent, expected) => {
    expect(SmaMapper.checkContentAndLengthPolicyNum(sent)).toBe(expected);
  });

  // The first policy has known values in nearly all fields, the second has values just outside
  // what is accepted.
  it('reads the contracts of a member', () => {
    const answer = {
      activePolicyNum: '12345',
      niss: '85031500293',
      policies: [
        {
          policyNum: '12345',
          suffix: '01',
          status: 'closedInProgress',
          financialStatement: 'formalNotice',
          periodicity: 'half-yearly',
          policyholderType: 'subscriberDORV',
          typeOfPayment: 'bankTransfer',
          resiliation: { endDate: '2026-12-31', reason: 'L' },
          coverage: [
            {
              type: 'hospitalizationPlena100',
              options: [
                {
                  name: 'plena100',
                  covered: true,
                  contractStartDate: '2024-01-01',
                  subscriptionDate: '',
                  waitingPeriod: '6',
                },
                { name: 'Plena100', covered: false },
              ],
            },
            { type: 'travel' },
          ],
        },
        { policyNum: '12345678', suffix: '02', status: 'OPEN', financialStatement: 'late', periodicity: 'halfYearly' },
      ],
    };

    // Option names are matched with their capitals, so 'Plena100' leaves no name. The coverage
    // 'travel' stays in the list as an empty record, because the mapping of a coverage gives a
    // record even when its type is unknown. In the second policy 'late' becomes 'unknown', whereas
    // 'OPEN' and 'halfYearly' disappear: only the financial statement has a member for unfamiliar
    // texts.
    expect(SmaMapper.PoliciesDtoToPolicies(answer)).toEqual({
      activePolicyNum: '0012345',
      niss: '85031500293',
      policies: [
        {
          policyNum: '0012345',
          suffix: '01',
          status: 'closedInProgress',
          financialStatement: 'formalNotice',
          periodicity: 'half-yearly',
          policyholderType: 'subscriberDORV',
          typeOfPayment: 'bankTransfer',
          resiliation: { endDate: new Date('2026-12-31'), reason: 'Résiliation suite à votre demande' },
          coverages: [
            {
              type: 'hospitalizationPlena100',
              options: [
                { name: 'plena100', covered: true, contractStartDate: new Date('2024-01-01'), waitingPeriod: 6 },
                { covered: false, waitingPeriod: NaN },
              ],
            },
            {},
          ],
        },
        { policyNum: null, suffix: '02', financialStatement: 'unknown' },
      ],
    });
  });

  // One code for each of the labels, with letters, digits and words among them. 'toString' makes
  // sure that the lookup does not find what objects inherit, and the empty code must give no label
  // at all instead of 'Autre'.
  it.each([
    ['A', 'Départ vers une autre mutualité'],
    ['9', 'Autre'],
    ['affiliateResiliation', 'Résiliation suite à votre demande'],
    ['1', 'Modification de contrat'],
    ['nonPayment', 'Non paiement'],
    ['contractChange', 'Changement de contrat'],
    ['toString', 'Autre'],
    ['', undefined],
  ])('tells the member the reason %j of a contract end as %j', (reason, label) => {
    expect(SmaMapper.ResilationDtoToResiliation({ reason }).reason).toBe(label);
  });

  // The two answers about beneficiaries look alike but differ in their keys:
  // `beneficiariesCoverageAssociation` against `beneficiariesCoveragesAssociation`, and
  // `waitingAmount` against `totalWaitingAmount`.
  it('reads who is covered for what, and leaves out coverages that the app does not know', () => {
    const beneficiaries = [{ niss: '85031500293', nsi: '', policyholderType: 'subscriber' }, null];
    // What must be left of `beneficiaries`: the null entry is dropped, and the empty `nsi` is
    // absent.
    const known = [{ niss: '85031500293', policyholderType: 'subscriber' }];

    // The empty association at the end is kept, with two empty lists, since those lists are
    // required. In the first one 'travel' is dropped, because here the entries are plain types and
    // not records.
    expect(
      SmaMapper.beneficiariesCoverageDtoToBeneficiariesCoverages({
        policyNum: '1234567',
        waitingAmount: '12.5',
        worstFinancialStatement: 'reminder',
        beneficiariesCoverageAssociation: [{ beneficiaries, coverages: ['dentalCoverage', 'travel'] }, {}],
      }),
    ).toEqual({
      policyNum: '1234567',
      waitingAmount: 12.5,
      worstFinancialStatement: 'reminder',
      beneficiariesCoverageAssociation: [
        { beneficiaries: known, coveragesType: ['dentalCoverage'] },
        { beneficiaries: [], coveragesType: [] },
      ],
    });

    // The amount '0' must be read as 0 and not as absent. The deadline is sent as eight digits,
    // year first.
    expect(
      SmaMapper.beneficiariesCoveragesDtoToBeneficiariesCoveragesByContract({
        policyNum: '1234567',
        totalWaitingAmount: '0',
        deadline: '20260131',
        beneficiariesCoveragesAssociation: [{ beneficiaries, coverages: [{ suffix: '01', type: 'seriousIllness' }] }],
      }),
    ).toEqual({
      policyNum: '1234567',
      waitingAmount: 0,
      deadline: new Date('2026-01-31'),
      beneficiariesCoveragesAssociation: [
        { beneficiaries: known, coverageSuffix: [{ suffix: '01', coverage: 'seriousIllness' }] },
      ],
    });

    // An empty national number is absent from the result and not an empty text.
    expect(
      SmaMapper.MissingCoveragesDtoToissingCoverages({ niss: '', coverage: ['travel', 'dentalCoverage'] }),
    ).toEqual({
      coverage: ['dentalCoverage'],
    });
    // Without a list the field is undefined. An empty list would say that nothing is missing,
    // which the gateway did not state.
    expect(SmaMapper.MissingCoveragesDtoToissingCoverages({ coverage: null }).coverage).toBeUndefined();
  });

  // The key with a blank at its end counts only when the normal key has no value. In the third
  // case the normal key does have one, '12345678', so its bad length gives null and the other key
  // is not tried.
  it.each([
    [{ 'policyNum ': '12345' }, '0012345'],
    [{ policyNum: '1', 'policyNum ': '12345' }, '0000001'],
    [{ policyNum: '12345678', 'policyNum ': '12345' }, null],
    [{}, null],
  ])('finds the contract number of the invoices %j', (answer, policyNum) => {
    expect(SmaMapper.invoicesDtoToInvoices(answer).policyNum).toBe(policyNum);
  });

  // One branch of the cost tree down to its last level, with amounts sent as texts and as numbers.
  it('reads what a contract costs', () => {
    const answer = {
      policyNum: '1234567',
      totalWaitingAmount: '30.50',
      totalWaitingAmountForTransfer: 0,
      suffixAndCommunicationsAssociation: [
        {
          communication: '123456789012',
          deadline: '2026-01-31',
          paymentMethod: 'bankTransfer',
          waitingAmount: 30.5,
          waitingStatus: 'waiting',
          suffixList: [
            {
              suffix: '01',
              activeFinancialStatement: 'inOrder',
              contractPaymentMethod: 'bankDirectDebit',
              suffixWaitingAmount: '30.5',
              invoicingList: [
                {
                  invoiceNum: 'F1',
                  paidAmount: '10',
                  totalAmount: '40.5',
                  financialStatement: 'reminder',
                  contributionsPeriod: { startMonth: '01', endMonth: '03', year: '2026' },
                  lastInvoice: { amount: '40.5', creationDate: '2025-12-01', deadline: '2026-01-31', type: 'R' },
                },
                {},
              ],
            },
          ],
        },
      ],
    };

    // '30.50' becomes 30.5 and the total of 0 is kept. The deadline of the communication is
    // missing here because that field is read as a compact date and '2026-01-31' has dashes; the
    // last invoice's deadline, with the same text, is read by another function and does appear.
    // The empty invoicing remains as an empty record.
    expect(SmaMapper.invoicesDtoToInvoices(answer)).toEqual({
      policyNum: '1234567',
      totalWaitingAmount: 30.5,
      totalWaitingAmountForTransfer: 0,
      suffixAndCommunicationsAssociation: [
        {
          communication: '123456789012',
          paymentMethod: 'bankTransfer',
          waitingAmount: 30.5,
          waitingStatus: 'waiting',
          suffixList: [
            {
              suffix: '01',
              activeFinancialStatement: 'inOrder',
              contractPaymentMethod: 'bankDirectDebit',
              suffixWaitingAmount: 30.5,
              invoicingList: [
                {
                  invoiceNum: 'F1',
                  paidAmount: 10,
                  totalAmount: 40.5,
                  financialStatus: 'reminder',
                  contributionsPeriod: { startMonth: 1, endMonth: 3, year: 2026 },
                  lastInvoice: {
                    amount: 40.5,
                    creationDate: new Date('2025-12-01'),
                    deadline: new Date('2026-01-31'),
                    type: 'R',
                  },
                },
                {},
              ],
            },
          ],
        },
      ],
    });
  });

  it('reads hospitals and reasons of the hospitalisation declaration', () => {
    const hospital = { name: 'CHU', cp: '4000', refundperc: 0, singleRoomPartner: true };
    // The name arrives under `name` and is stored as `firstname`. Missing texts become null, the
    // missing partner flag becomes false, and a percentage sent as the number 0 becomes null.
    expect(SmaMapper.smaHospitalisationDeclarationHospitalDtotoSMAHospitalisationDeclarationHospital(hospital)).toEqual(
      {
        firstname: 'CHU',
        postalCode: '4000',
        refundPerc: null,
        locality: null,
        phoneNumber: null,
        street: null,
        singleRoomPartner: true,
        commonRoomPartner: false,
      },
    );
    // The gateway may leave out the flag for a comment, which then counts as not required.
    expect(
      SmaMapper.smaHospitalisationDeclarationReasonDtoToSMAHospitalisationDeclarationReason({ title: 'Accident' }),
    ).toEqual({ title: 'Accident', supplementaryCommentRequired: false });
  });

  // The first claim is complete, the second has codes that are nearly right, and the third has no
  // more than an id and an amount.
  it('reads the claims of a person, each with the national number, and makes a row of the refunds list of them', () => {
    const { niss, claimInvoiceDetailNiss: claims } = SmaMapper.claimInvoiceDetailsDtoToIClaimInvoiceDetailsData({
      niss: '85031500293',
      claimInvoiceDetailNiss: [
        {
          id: 'C1',
          amount: 80,
          claimBeginDate: '2026-01-02',
          date: '2026-02-01',
          dispenser: { name: 'CHU' },
          status: { code: '02' },
          refusalReason: { code: 'S000' },
          suspensionReason: { code: '000' },
          type: { codeText: 'DE', label: 'Soins dentaires', treatmentDelay: 3 },
          tpPayment: { active: true, amount: 20 },
        },
        { id: 'C2', amount: 0, status: { code: '2' }, refusalReason: { code: 'S001' }, type: { codeText: 'de' } },
        { id: 'C3', amount: 1 },
      ],
    });

    expect(niss).toBe('85031500293');
    // The claim itself was sent without a national number; it takes the one of the enclosing
    // answer. No end date was sent, which gives null.
    expect(claims[0]).toEqual({
      niss: '85031500293',
      id: 'C1',
      amount: 80,
      beginDate: new Date('2026-01-02'),
      endDate: null,
      statusDate: new Date('2026-02-01'),
      dispenser: { inamiCode: null, name: 'CHU' },
      status: 'PAYED',
      refusalReason: 'NOT-REFUSED',
      suspensionReason: 'NOT-SUSPENSED',
      type: { code: 'DE', label: 'Soins dentaires', treatmentDelay: 3 },
      thirdPartyPayment: { active: true, amount: 20 },
    });
    // '2' lacks its zero and 'de' its capitals, so neither is recognised.
    expect(claims[1]).toMatchObject({ status: 'UNKNOWN', refusalReason: 'UNKNOWN', type: { code: 'UNKNOWN' } });
    // A missing dispenser is null but a missing type is undefined, as the two are built by
    // different kinds of mapping.
    expect(claims[2]).toMatchObject({ dispenser: null, status: 'UNKNOWN', suspensionReason: 'UNKNOWN' });
    expect(claims[2].type).toBeUndefined();

    // The row is dated by the claim's status, 1 February, and not by the start of the care on 2
    // January.
    expect(SmaMapper.claimInvoiceDetailNissDataToGroupedRefundData(claims[0])).toEqual({
      niss: '85031500293',
      ID: 'C1',
      groupedDate: new Date('2026-02-01'),
      amount: 80,
      sinisterRefund: claims[0],
    });
  });
});
