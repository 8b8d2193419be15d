/*
 * Turns the gateway's answers about complementary insurance into the app's records, one mapping
 * for each kind of record, with larger mappings calling smaller ones. `recordMapper` wraps most of
 * them and gives no record for a null answer; `nullableRecordMapper` gives null in that case.
 * Lists go through `mapEach`, which yields an empty list when there is none, or through
 * `listOrAbsent`, which yields undefined. The mappings name each other through `SmaMapper` inside
 * arrow functions, which run after the class is complete, so their order in the class is free.
 * They share no state.
 */
import {
  compactDate,
  dateOrAbsent,
  dateOrNull,
  decimalOf,
  type Dto,
  intOf,
  isEmpty,
  mapEach,
  nationalNumberOrNull,
  nullableRecordMapper,
  recordMapper,
  textOrAbsent,
  textOrNull,
} from '../readers';
import type { GroupedRefundData } from '../refund/grouped-refund-data';
import type {
  BeneficiariesCoverageAssociation,
  BeneficiariesCoverages,
  BeneficiariesCoveragesAssociation,
  BeneficiariesCoveragesByContract,
  CoverageSuffix,
  SmaBeneficiary,
} from './beneficiaries-coverages';
import {
  type ClaimInvoiceDetailNissData,
  type ClaimInvoiceDetailsData,
  type ClaimInvoiceDispenserData,
  claimInvoiceRefusalReasonDtoToClaimInvoiceRefusalReasonEnum,
  claimInvoiceStatusCodeTextToClaimInvoiceTypeEnum,
  claimInvoiceStatusDtoToClaimInvoiceStatusEnum,
  claimInvoiceSuspensionReasonDtoToClaiminvoiceSuspensionReasonEnum,
  type ClaimInvoiceTypeData,
  type ThirdPartyPayment,
} from './claim-invoice';
import { getFinancialStatementStatus } from './financial-statement';
import { getTypeOfPayment } from './payment-type';
import { getPolicyHolderType } from './policyholder-type';
import { getReasonStatus } from './resiliation-reason';
import type { SmaCoverageBenefits } from './sma-coverage-benefits';
import { getSmaCoveragesEnum } from './sma-coverage-type';
import type {
  SMAHospitalisationDeclarationHospital,
  SMAHospitalisationDeclarationReason,
} from './sma-hospitalisation-declaration';
import {
  type ContributionsPeriod,
  getTypeOfWaitingStatus,
  type LastInvoice,
  type SmaInvoices,
  type SmaInvoicing,
  type SmaSuffix,
  type SuffixAndCommunicationsAssociation,
} from './sma-invoices';
import type { SmaMissingCoverages } from './sma-missing-coverages';
import {
  getOptionNameEnum,
  getPeriodicityStatusStatus,
  getPolicyStatus,
  type SmaCoverage,
  type SmaCoverageOption,
  type SmaPolicies,
  type SmaPolicy,
  type SmaResiliation,
} from './sma-policies';

/**
 * Answers of the complementary insurance (SMA): contracts, who they cover, what they cost, hospitals of the
 * hospitalisation declaration, and claims.
 */
export class SmaMapper {
  // Contracts

  static readonly PoliciesDtoToPolicies = recordMapper((dto): SmaPolicies => ({
    activePolicyNum: SmaMapper.checkContentAndLengthPolicyNum(dto.activePolicyNum),
    niss: nationalNumberOrNull(dto.niss) ?? '',
    policies: listOrAbsent(dto.policies, SmaMapper.policyDtoToPolicy, 'SmaPolicy'),
  }));

  /**
   * Texts for which the enum readers know no member become undefined, except an unfamiliar
   * financial statement, which becomes `unknown`. `suffix` is passed on as sent. A policy without
   * `resiliation` gets undefined there, so the presence of that record shows that the gateway sent
   * one.
   */
  static readonly policyDtoToPolicy = recordMapper((dto): SmaPolicy => ({
    coverages: listOrAbsent(dto.coverage, SmaMapper.CoverageDtoToCoverage, 'SmaCoverage'),
    financialStatement: getFinancialStatementStatus(dto.financialStatement),
    periodicity: getPeriodicityStatusStatus(dto.periodicity),
    policyNum: SmaMapper.checkContentAndLengthPolicyNum(dto.policyNum),
    policyholderType: getPolicyHolderType(dto.policyholderType),
    resiliation: SmaMapper.ResilationDtoToResiliation(dto.resiliation),
    status: getPolicyStatus(dto.status),
    suffix: dto.suffix,
    typeOfPayment: getTypeOfPayment(dto.typeOfPayment),
  }));

  /**
   * The test for an empty reason must come before `getReasonStatus`, which would label it 'Autre'.
   * The member would then read a reason that nobody gave.
   */
  static readonly ResilationDtoToResiliation = recordMapper((dto): SmaResiliation => ({
    endDate: dateOrAbsent(dto.endDate),
    reason: isEmpty(dto.reason) ? undefined : getReasonStatus(dto.reason),
  }));

  /**
   * A coverage of unknown type still gives a record, so it stays in the policy's list without a
   * type. That differs from the lists of plain coverage types, where unknown entries are left out.
   */
  static readonly CoverageDtoToCoverage = recordMapper((dto): SmaCoverage => ({
    options: listOrAbsent(dto.options, SmaMapper.OptionDtoToOption, 'SmaCoverageOption'),
    type: getSmaCoveragesEnum(dto.type),
  }));

  /**
   * `waitingPeriod` is read as a whole number in base ten, so '6' gives 6. When the field is
   * missing the result is NaN and not undefined, so a test for undefined does not find that case.
   */
  static readonly OptionDtoToOption = recordMapper((dto): SmaCoverageOption => ({
    contractStartDate: dateOrAbsent(dto.contractStartDate),
    covered: dto.covered,
    name: getOptionNameEnum(dto.name),
    subscriptionDate: dateOrAbsent(dto.subscriptionDate),
    waitingPeriod: parseInt(dto.waitingPeriod, 10),
  }));

  /** Contract numbers have seven characters; the gateway drops leading zeros. */
  static checkContentAndLengthPolicyNum(policyNum: unknown): string | null {
    // Padding comes after the length check: '123' gives '0000123', and '12345678' gives null. The
    // empty text is refused explicitly, as it would otherwise be padded to seven zeros and look
    // like a real number.
    return typeof policyNum === 'string' && policyNum !== '' && policyNum.length <= 7
      ? policyNum.padStart(7, '0')
      : null;
  }

  // Who is covered for what

  static readonly CoverageBenefitsDtoToCoverageBenefits = recordMapper((dto): SmaCoverageBenefits => ({
    benefits: dto.benefits || undefined,
    coverage: getSmaCoveragesEnum(dto.coverage),
  }));

  /**
   * The entries are plain texts, so the enum reader itself serves as the mapping. Entries it does
   * not know give undefined and are dropped: ['travel', 'dentalCoverage'] leaves
   * ['dentalCoverage'].
   */
  static readonly MissingCoveragesDtoToissingCoverages = recordMapper((dto): SmaMissingCoverages => ({
    coverage: listOrAbsent(dto.coverage, getSmaCoveragesEnum, 'SmaCoverageType'),
    niss: nationalNumberOrNull(dto.niss) ?? undefined,
  }));

  /**
   * For the household as a whole. The amount comes from `waitingAmount`, whereas the version for
   * one contract reads `totalWaitingAmount`.
   */
  static readonly beneficiariesCoverageDtoToBeneficiariesCoverages = recordMapper((dto): BeneficiariesCoverages => ({
    beneficiariesCoverageAssociation: listOrAbsent(
      dto.beneficiariesCoverageAssociation,
      SmaMapper.beneficiariesCoverageAssociationDtoToBeneficiariesCoverageAssociation,
      'BeneficiariesCoverageAssociation',
    ),
    policyNum: SmaMapper.checkContentAndLengthPolicyNum(dto.policyNum),
    waitingAmount: decimalOf(dto.waitingAmount),
    worstFinancialStatement: getFinancialStatementStatus(dto.worstFinancialStatement),
  }));

  /**
   * Both lists are required in the record, hence `mapEach`: an empty association gives two empty
   * lists. A group whose insurances are all unknown keeps its people and has an empty
   * `coveragesType`.
   */
  static readonly beneficiariesCoverageAssociationDtoToBeneficiariesCoverageAssociation = recordMapper(
    (dto): BeneficiariesCoverageAssociation => ({
      beneficiaries: mapEach(dto.beneficiaries, SmaMapper.beneficiaryDtoToBeneficiary, 'SmaBeneficiary'),
      coveragesType: mapEach(dto.coverages, getSmaCoveragesEnum, 'SmaCoverageType'),
    }),
  );

  /**
   * `deadline` goes through `compactDate`, for dates like '20260131', and not through
   * `dateOrAbsent` as most dates in this class do.
   */
  static readonly beneficiariesCoveragesDtoToBeneficiariesCoveragesByContract = recordMapper(
    (dto): BeneficiariesCoveragesByContract => ({
      beneficiariesCoveragesAssociation: listOrAbsent(
        dto.beneficiariesCoveragesAssociation,
        SmaMapper.beneficiariesCoveragesAssociationDtoToBeneficiariesCoverageAssociation,
        'BeneficiariesCoveragesAssociation',
      ),
      policyNum: SmaMapper.checkContentAndLengthPolicyNum(dto.policyNum),
      waitingAmount: decimalOf(dto.totalWaitingAmount),
      deadline: compactDate(dto.deadline),
    }),
  );

  /**
   * The name differs by a single letter from the mapping for the household. Here the entries of
   * `coverages` are records with a suffix and a type, not plain texts, so the two cannot replace
   * each other.
   */
  static readonly beneficiariesCoveragesAssociationDtoToBeneficiariesCoverageAssociation = recordMapper(
    (dto): BeneficiariesCoveragesAssociation => ({
      beneficiaries: mapEach(dto.beneficiaries, SmaMapper.beneficiaryDtoToBeneficiary, 'SmaBeneficiary'),
      coverageSuffix: mapEach(dto.coverages, SmaMapper.coverageSuffixDtoToCoverageSuffix, 'CoverageSuffix'),
    }),
  );

  /**
   * An unknown type leaves the entry in the list with its suffix, so the suffix is not lost.
   */
  static readonly coverageSuffixDtoToCoverageSuffix = recordMapper((dto): CoverageSuffix => ({
    suffix: textOrAbsent(dto.suffix),
    coverage: getSmaCoveragesEnum(dto.type),
  }));

  /**
   * Shared by both kinds of association. The national number goes through `nationalNumberOrNull`,
   * which keeps a leading zero when the gateway sends a number; its null is turned into undefined
   * because the field is optional.
   */
  static readonly beneficiaryDtoToBeneficiary = recordMapper((dto): SmaBeneficiary => ({
    niss: nationalNumberOrNull(dto.niss) ?? undefined,
    nsi: textOrAbsent(dto.nsi),
    policyholderType: getPolicyHolderType(dto.policyholderType),
  }));

  // What a contract costs

  static readonly invoicesDtoToInvoices = recordMapper((dto): SmaInvoices => ({
    // Some answers of the gateway have a blank at the end of this key.
    policyNum: SmaMapper.checkContentAndLengthPolicyNum(dto.policyNum || dto['policyNum ']),
    suffixAndCommunicationsAssociation: mapEach(
      dto.suffixAndCommunicationsAssociation,
      SmaMapper.suffixAndCommunicationsAssociationDtoToSuffixAndCommunicationsAssociation,
      'SuffixAndCommunicationsAssociation',
    ),
    totalWaitingAmount: decimalOf(dto.totalWaitingAmount),
    totalWaitingAmountForTransfer: decimalOf(dto.totalWaitingAmountForTransfer),
  }));

  /**
   * The deadline is read as a compact date: '20260131' is understood, '2026-01-31' leaves the
   * field absent. Amounts may arrive as text or as a number, and 0 stays 0.
   */
  static readonly suffixAndCommunicationsAssociationDtoToSuffixAndCommunicationsAssociation = recordMapper(
    (dto): SuffixAndCommunicationsAssociation => ({
      communication: textOrAbsent(dto.communication),
      deadline: compactDate(dto.deadline),
      paymentMethod: getTypeOfPayment(dto.paymentMethod),
      waitingAmount: decimalOf(dto.waitingAmount),
      waitingStatus: getTypeOfWaitingStatus(dto.waitingStatus),
      suffixList: mapEach(dto.suffixList, SmaMapper.suffixDtoToSuffix, 'SmaSuffix'),
    }),
  );

  /**
   * The payment method here is that of the contract and may differ from the one of the
   * communication above it, for example direct debit against transfer.
   */
  static readonly suffixDtoToSuffix = recordMapper((dto): SmaSuffix => ({
    activeFinancialStatement: getFinancialStatementStatus(dto.activeFinancialStatement),
    invoicingList: mapEach(dto.invoicingList, SmaMapper.invoicingDtoToInvoicing, 'SmaInvoicing'),
    contractPaymentMethod: getTypeOfPayment(dto.contractPaymentMethod),
    suffix: dto.suffix,
    suffixWaitingAmount: decimalOf(dto.suffixWaitingAmount),
  }));

  /**
   * The gateway's `financialStatement` becomes `financialStatus`. An empty invoicing still gives a
   * record, with all its fields undefined, so code that shows it must allow for missing amounts.
   */
  static readonly invoicingDtoToInvoicing = recordMapper((dto): SmaInvoicing => ({
    contributionsPeriod: SmaMapper.contributionsPeriodDtoToContributionsPeriod(dto.contributionsPeriod),
    lastInvoice: SmaMapper.lastInvoiceDtoToLastInvoice(dto.lastInvoice),
    invoiceNum: textOrAbsent(dto.invoiceNum),
    paidAmount: decimalOf(dto.paidAmount),
    financialStatus: getFinancialStatementStatus(dto.financialStatement),
    totalAmount: decimalOf(dto.totalAmount),
  }));

  /**
   * The gateway sends months and years as text, with a leading zero: '03' becomes 3. What cannot
   * be read becomes undefined, to suit the optional fields.
   */
  static readonly contributionsPeriodDtoToContributionsPeriod = recordMapper((dto): ContributionsPeriod => ({
    endMonth: intOf(dto.endMonth) ?? undefined,
    startMonth: intOf(dto.startMonth) ?? undefined,
    year: intOf(dto.year) ?? undefined,
  }));

  /**
   * Unlike the deadline of a communication, this one is read by `dateOrAbsent` and takes dates
   * with dashes. `type` is passed on as sent.
   */
  static readonly lastInvoiceDtoToLastInvoice = recordMapper((dto): LastInvoice => ({
    amount: decimalOf(dto.amount),
    creationDate: dateOrAbsent(dto.creationDate),
    deadline: dateOrAbsent(dto.deadline),
    referencePeriod: dateOrAbsent(dto.referencePeriod),
    type: dto.type,
  }));

  // Hospitalisation declaration

  static readonly smaHospitalisationDeclarationReasonDtoToSMAHospitalisationDeclarationReason = recordMapper(
    (dto): SMAHospitalisationDeclarationReason => ({
      supplementaryCommentRequired: dto.supplementary_comment_required || false,
      title: textOrNull(dto.title),
    }),
  );

  /**
   * The gateway spells several keys differently: `cp` for the postal code, and `phonenumber` and
   * `refundperc` in small letters. The hospital's name is taken from `firstname`, or from `name`
   * when the first gives null. The partner flags default to false, so the record does not show
   * whether the gateway left them out.
   */
  static readonly smaHospitalisationDeclarationHospitalDtotoSMAHospitalisationDeclarationHospital = recordMapper(
    (dto): SMAHospitalisationDeclarationHospital => ({
      commonRoomPartner: dto.commonRoomPartner || false,
      singleRoomPartner: dto.singleRoomPartner || false,
      firstname: textOrNull(dto.firstname) ?? textOrNull(dto.name),
      street: textOrNull(dto.street),
      postalCode: textOrNull(dto.cp),
      locality: textOrNull(dto.locality),
      phoneNumber: textOrNull(dto.phonenumber),
      refundPerc: textOrNull(dto.refundperc),
    }),
  );

  // Claims

  static readonly claimInvoiceDetailsDtoToIClaimInvoiceDetailsData = recordMapper((dto): ClaimInvoiceDetailsData => ({
    niss: nationalNumberOrNull(dto.niss),
    claimInvoiceDetailNiss: mapEach(
      dto.claimInvoiceDetailNiss,
      claim => SmaMapper.claimInvoiceDetailNissDtoToClaimInvoiceDetailNissData(claim, dto.niss),
      'ClaimInvoiceDetailNissData',
    ),
  }));

  /** The gateway does not say in a claim which person it belongs to. */
  static claimInvoiceDetailNissDtoToClaimInvoiceDetailNissData(
    dto: Dto | null | undefined,
    niss: string | null | undefined,
  ): ClaimInvoiceDetailNissData | undefined {
    // `recordMapper` wraps mappings of one argument, and this one needs the national number as
    // well, so it tests for a missing claim itself. Undefined makes `mapEach` leave the entry out
    // of the list.
    if (!dto) {
      return undefined;
    }
    // The number comes in as the gateway sent it and is read here in the same way as in the
    // enclosing record, so both hold the same text. `amount` and `id` are not converted. The code
    // readers are called with the whole record, which may be missing, and then give `UNKNOWN`.
    return {
      niss: nationalNumberOrNull(niss),
      amount: dto.amount,
      beginDate: dateOrNull(dto.claimBeginDate),
      endDate: dateOrNull(dto.claimEndDate),
      statusDate: dateOrNull(dto.date),
      dispenser: SmaMapper.claimInvoiceDispenserDtoToClaimInvoiceDispenserData(dto.dispenser),
      id: dto.id,
      refusalReason: claimInvoiceRefusalReasonDtoToClaimInvoiceRefusalReasonEnum(dto.refusalReason),
      status: claimInvoiceStatusDtoToClaimInvoiceStatusEnum(dto.status),
      suspensionReason: claimInvoiceSuspensionReasonDtoToClaiminvoiceSuspensionReasonEnum(dto.suspensionReason),
      type: SmaMapper.claimInvoiceTypeDtoToClaiminvoiceTypeData(dto.type),
      thirdPartyPayment: SmaMapper.tpPaymentDTOToThirdPartyPayment(dto.tpPayment),
    };
  }

  /**
   * The one mapping here that gives null without an answer, as the claim's `dispenser` field is
   * typed as null and not as optional.
   */
  static readonly claimInvoiceDispenserDtoToClaimInvoiceDispenserData = nullableRecordMapper(
    (dto): ClaimInvoiceDispenserData => ({
      inamiCode: textOrNull(dto.inamiCode),
      name: textOrNull(dto.name),
    }),
  );

  /**
   * A type that is sent but not recognised gives a record with the code `UNKNOWN` and its label; a
   * type that is not sent gives undefined.
   */
  static readonly claimInvoiceTypeDtoToClaiminvoiceTypeData = recordMapper((dto): ClaimInvoiceTypeData => ({
    code: claimInvoiceStatusCodeTextToClaimInvoiceTypeEnum(dto.codeText),
    label: textOrNull(dto.label),
    treatmentDelay: dto.treatmentDelay,
  }));

  /**
   * Fills the claim's `thirdPartyPayment` from the gateway's `tpPayment`. Both values are passed
   * on without conversion.
   */
  static readonly tpPaymentDTOToThirdPartyPayment = recordMapper((dto): ThirdPartyPayment => ({
    active: dto.active,
    amount: dto.amount,
  }));

  /**
   * Takes a claim that is already mapped, so it has no test for null; callers must pass a record.
   */
  static claimInvoiceDetailNissDataToGroupedRefundData(claim: ClaimInvoiceDetailNissData): GroupedRefundData {
    // `sinisterRefund` is the claim itself and not a copy, so a later change to the claim shows in
    // the row too. `groupedDate` is null when the claim has no status date.
    return {
      niss: claim.niss,
      ID: claim.id,
      groupedDate: claim.statusDate,
      amount: claim.amount,
      sinisterRefund: claim,
    };
  }
}

/** For fields that must be absent, rather than an empty list, when the answer has no list. */
function listOrAbsent<T>(list: unknown, mapper: (dto: Dto) => T | undefined, name: string): T[] | undefined {
  // Whatever is not a list, null included, gives undefined. A list stays a list, even when it is
  // empty or when all its entries are dropped.
  return Array.isArray(list) ? mapEach(list, mapper, name) : undefined;
}
