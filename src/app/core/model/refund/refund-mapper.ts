import { SmaMapper } from '../policy/sma-mapper';
import {
  dateOrAbsent,
  dateOrNull,
  type Dto,
  isEmpty,
  keptNumber,
  mapEach,
  nationalNumberOrNull,
  nullableRecordMapper,
  recordMapper,
  requiredText,
  textOrNull,
  trimmedOrNull,
  unwrap,
} from '../readers';
import type { AggregateRefundsCount, AggregateRefundsData } from './aggregate-refunds';
import type { GroupedRefundData } from './grouped-refund-data';
import { getPrestationType } from './prestation-type';
import type { RefundBenefitInfo, RefundData, RefundPrestationInfo } from './refund-data';
import type { RefundDetailData, RefundDetailLine, RefundDetailMandatoryInsurance } from './refund-detail-data';
import type { RefundIndemnityDetails } from './refund-indemnity-details';
import { getRefundStatus } from './refund-status';
import { getRefundType } from './refund-type';

const toBenefitInfo = nullableRecordMapper((dto): RefundBenefitInfo => ({
  durationInDays: Number(dto.durationInDays),
  receivedMonth: trimmedOrNull(dto.receivedMonth) ?? '',
}));

const toPrestationInfo = nullableRecordMapper((dto): RefundPrestationInfo => ({
  healthCareProviderName: dto.name,
  prestationDate: dateOrAbsent(dto.receivedDate),
}));

/** Maps the gateway's refunds. A refund without an identifier or a status throws, so map lists with `mapEach`. */
export class RefundMapper {
  static readonly refundDTOtoRefundData = recordMapper((dto): RefundData => ({
    refundId: requiredText(dto.refundId),
    amount: Number(dto.amount),
    refundType: getRefundType(dto.refundTypeCode),
    affiliateNiss: nationalNumberOrNull(dto.niss) ?? '',
    affiliateName: dto.affiliateName,
    refundDate: dateOrAbsent(dto.date),
    prestationType: getPrestationType(dto.info),
    status: getRefundStatus(dto.status),
    info: {
      benefits: toBenefitInfo(dto.info?.benefit),
      consult: toPrestationInfo(dto.info?.consult),
      healthcare: toPrestationInfo(dto.info?.healthcare),
      refund: toPrestationInfo(dto.info?.refund),
    },
  }));

  static readonly refundDetailDTOtoRefundDetailData = recordMapper((dto): RefundDetailData => ({
    id: dto.id,
    date: dateOrAbsent(dto.date),
    eAttest: dto.eAttest,
    totalAmount: dto.totalAmount,
    mandatoryInsurances: mapEach(
      dto.mandatoryInsurances?.mandatoryInsurance,
      RefundMapper.refundDetailMandatoryInsuranceDetailsDTOToData,
      'RefundDetailMandatoryInsurance',
    ),
    supplementaryInsurances: RefundMapper.linesOf(dto, 'supplementaryInsurances', 'supplementaryInsurance'),
    variousExpenses: RefundMapper.linesOf(dto, 'variousExpenses', 'variousExpense'),
    prenuptialSavings: RefundMapper.linesOf(dto, 'prenuptialSavings', 'prenuptialSaving'),
    variousRevenues: RefundMapper.linesOf(dto, 'variousRevenues', 'variousRevenue'),
    deductionsForContributions: RefundMapper.linesOf(dto, 'deductionsForContributions', 'deductionsForContribution'),
  }));

  /** Returns undefined when all fields of the entry are empty. */
  static readonly refundDetailMandatoryInsuranceDetailsDTOToData = recordMapper(
    (dto): RefundDetailMandatoryInsurance | undefined => {
      const details = mapEach(dto.details?.detail, RefundMapper.refundDetailDetailsDetailDTOToData, 'RefundDetailLine');
      if (details.length === 0 && [dto.date, dto.label, dto.totalAmount, dto.recipient].every(isEmpty)) {
        return undefined;
      }
      return {
        date: dateOrAbsent(dto.date),
        label: dto.label,
        totalAmount: dto.totalAmount,
        healthCareProviderName: dto.recipient,
        details,
      };
    },
  );

  static readonly refundDetailDetailsDetailDTOToData = recordMapper((dto): RefundDetailLine => ({
    amount: dto.amount,
    code: dto.code,
    label: dto.label,
    date: dateOrAbsent(dto.date),
  }));

  static readonly refundAllowanceDetailsDtoToRefundIndemnityDetails = recordMapper((dto): RefundIndemnityDetails => {
    const benefits = toBenefitInfo(dto.info?.benefit);
    return {
      refundId: trimmedOrNull(dto.refundId),
      affiliateName: textOrNull(dto.affiliateName),
      refundDate: dateOrNull(dto.date),
      amount: keptNumber(dto.amount),
      info: benefits && { benefits },
      status: isEmpty(dto.status) ? null : getRefundStatus(dto.status),
      refundType: isEmpty(dto.refundTypeCode) ? null : getRefundType(dto.refundTypeCode),
      niss: nationalNumberOrNull(dto.niss),
    };
  });

  static readonly aggregateRefundsCountDTOToIAggregateRefundsCount = recordMapper((dto): AggregateRefundsCount => ({
    claimSMAInvoicesInTreatmentCount: Number(dto.insurance?.claimInvoicesInTreatmentNumber) || 0,
    eattestCount: Number(dto.mutuality?.eattestCount) || 0,
  }));

  static readonly aggregateRefundsDtoToAggregateRefundsData = recordMapper((dto): AggregateRefundsData => ({
    claimInvoiceDetails: mapEach(
      dto.claimInvoiceDetails,
      SmaMapper.claimInvoiceDetailsDtoToIClaimInvoiceDetailsData,
      'ClaimInvoiceDetailsData',
    ),
    refunds: mapEach(dto.refunds, RefundMapper.refundDTOtoRefundData, 'RefundData'),
  }));

  static refundDataToGroupedRefundData(refund: RefundData): GroupedRefundData {
    return {
      niss: refund.affiliateNiss,
      ID: refund.refundId,
      groupedDate: refund.refundDate,
      amount: refund.amount,
      mutualityRefund: refund,
    };
  }

  private static linesOf(dto: Dto, ...keys: string[]): (RefundDetailLine | null)[] {
    return unwrap(dto, ...keys).map(entry => RefundMapper.refundDetailDetailsDetailDTOToData(entry?.detail) ?? null);
  }
}
