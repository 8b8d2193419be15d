/*
 * Turns one refund into the record that a details screen shows. A refund that is still awaited is
 * described from its own data: its decoded id, its status and its type. The other builder takes a
 * detail record and makes its lines into rows through toRow. The title is a translation key in the
 * first case and a finished amount in the second.
 */
import type { TranslateService } from '@ngx-translate/core';
import type { RefundData } from '@core/model/refund/refund-data';
import type {
  RefundDetailData,
  RefundDetailLine,
  RefundDetailMandatoryInsurance,
} from '@core/model/refund/refund-detail-data';
import { RefundType } from '@core/model/refund/refund-type';
import { NumberUtils } from '@core/rules/number-utils';
import type { RowAmountData } from '@ui/components/row-amount/row-amount-data';
import { type DetailsView, processedOn } from './details-frame';
import { getUnencryptedRefundId } from './refund-id';
import { problemText, refundTitle } from './refund-rows';
import { amountOf, amountText, dashed, dayText, nameText } from './values';

/** The clear identifier of an e-attest ends with this many characters that are no part of its demand number. */
const SUFFIX_LENGTH = 11;

/** An e-attest, or another refund that has not been paid yet: it has neither a usual delay nor an explanation. */
export function buildEAttestView(refund: RefundData, texts: TranslateService): DetailsView {
  const clearId = getUnencryptedRefundId(refund.refundId);
  const isEAttest = refund.refundType === RefundType.EAttest;
  const problem = problemText(refund);
  // Twenty characters such as "12345678900000000000" give the first nine, "123456789". An
  // identifier of 11 characters or fewer stays whole, because the cut would leave nothing. An
  // empty one leaves the description empty too.
  const demandId = clearId.length > SUFFIX_LENGTH ? clearId.slice(0, -SUFFIX_LENGTH) : clearId;
  return {
    navBarDetailsData: isEAttest && !problem ? undefined : { rightBtnPicto: undefined },
    date: dayText(refund.refundDate),
    title: problem ?? 'SHARED.PROCESSING',
    rowsAmount: [
      {
        text: refundTitle(refund, isEAttest, texts),
        description: demandId && texts.instant('REFUND-DETAIL.DEMAND', { demandId }),
      },
    ],
    footerText: isEAttest && !problem ? 'REFUND-DETAIL.DELAY' : undefined,
  };
}

export function buildRefundView(detail: RefundDetailData, texts: TranslateService): DetailsView {
  // The care goes along so that a line can borrow its provider and, when it has no known day
  // itself, its date.
  const rowsAmount = detail.mandatoryInsurances.flatMap(care => care.details.map(line => toRow(line, care)));
  // The rows keep this order of the five lists, and an absent line gives no row.
  const rowsAdvantage = [
    ...detail.supplementaryInsurances,
    ...detail.variousExpenses,
    ...detail.deductionsForContributions,
    ...detail.variousRevenues,
    ...detail.prenuptialSavings,
  ].flatMap(line => (line ? toRow(line) : []));
  return {
    date: processedOn(detail.date, texts),
    title: NumberUtils.toPlainAmount(amountOf(detail.totalAmount)),
    listAmountsTitle: rowsAmount.length > 0 ? 'SHARED.DETAIL' : undefined,
    rowsAmount,
    listAdvantagesTitle: rowsAdvantage.length > 0 ? 'REFUND-DETAIL.SUPPLEMENTARY-INSURANCES' : undefined,
    rowsAdvantage,
    footerbuttonText: 'REFUND-DETAIL.GET-REFUND-RECEIPT',
  };
}

/**
 * The provider's name does not go through nameText: a line "VISITE" of "DR LEROY" reads "Visite -
 * DR LEROY".
 */
function toRow(line: RefundDetailLine, care?: RefundDetailMandatoryInsurance): RowAmountData {
  return {
    text: dashed(nameText(line.label), care?.healthCareProviderName),
    description: dashed(dayText(line.date) || dayText(care?.date), line.code),
    amount: amountText(line.amount),
  };
}
