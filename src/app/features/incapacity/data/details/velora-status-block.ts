/*
 * Builds the payment block shown with an incapacity file's details: coming payments, past
 * payments, a hint about next year and, for a birth, the dates of the leave. The entry function
 * first decides whether there is a block at all; the helpers below it then each work out one part
 * from the same file. They keep no state and leave the file unchanged, but the result depends on
 * the Belgian date at the time of the call.
 */
import type { TranslateService } from '@ngx-translate/core';
import { IncapacityKind } from '@core/model/indemnity/incapacity-kind';
import type { IndemnityDetails } from '@core/model/indemnity/indemnity-details';
import type { MemberData } from '@core/model/member/member-data';
import { belgianNow } from '@core/rules/belgian-time';
import { DateUtils } from '@core/rules/date-utils';
import { NumberUtils } from '@core/rules/number-utils';
import { fullName } from '@core/rules/full-name';
import type { RowAmountData } from '@ui/components/row-amount/row-amount-data';
import type { RowIndemnityData } from '../../components/row-indemnity-data';
import { pastPaymentLabel, paymentLabel } from '../indemnity-payment';
import {
  indemnityHasFuturRefunds,
  indemnityHasRefunds,
  showRemunerationBlockOrIndemnityTile,
} from '../indemnity-rules';
import type { PastRefundRow, VeloraStatusBlock } from './indemnity-details-template-data';

/** How many coming payments are shown until the member asks for all. */
export const FIRST_PAYMENTS = 2;

/**
 * Date.getMonth() counts from 0, so 10 is the eleventh month.
 */
const NOVEMBER = 10;

export function getVeloraStatusBlock(
  file: IndemnityDetails,
  user: MemberData | null,
  translateService: TranslateService,
): VeloraStatusBlock | null {
  // Computed before the check because a birth gets a block even while it has no refunds. A valid
  // adoption or maternity file without refunds passes the first test below but still gives null.
  const birthDays = getBirthDays(file);
  if (!showRemunerationBlockOrIndemnityTile(file) || !(indemnityHasRefunds(file) || birthDays)) {
    return null;
  }
  const allFutureRefunds = getFuturPaymentsRowData(file, translateService);
  return {
    allFutureRefunds,
    futureRefundsDisplayed: allFutureRefunds.slice(0, FIRST_PAYMENTS),
    pastRefunds: getPastRefunds(file, user, translateService),
    nextYearPayment: getNextYearPayment(file),
    birthDays,
  };
}

/** No payment is announced before the first one has been made. */
function getFuturPaymentsRowData(file: IndemnityDetails, translateService: TranslateService): RowAmountData[] {
  return (indemnityHasRefunds(file) ? file.paymentDates : []).map(({ correspondingMonth, date }) => ({
    text: paymentLabel(translateService, undefined, correspondingMonth),
    description: DateUtils.toNumericDate(date),
  }));
}

function getPastRefunds(
  file: IndemnityDetails,
  user: MemberData | null,
  translateService: TranslateService,
): PastRefundRow[] {
  // One name serves every row, whichever niss the payment carries; it is null unless both the
  // first and the last name are filled in.
  const name = user?.firstName && user.lastName ? fullName(user) : null;
  return file.refunds.map(payment => ({
    text: pastPaymentLabel(translateService, payment),
    description: DateUtils.toNumericDate(payment.refundDate),
    amount: NumberUtils.toNumber(payment.amount)?.toString(),
    uniqueIdentifier: payment.refundId,
    date: payment.refundDate,
    type: payment.refundType,
    niss: payment.niss,
    name,
  }));
}

function getNextYearPayment(file: IndemnityDetails): VeloraStatusBlock['nextYearPayment'] {
  const today = belgianNow();
  const isStillPaid = file.isCurrent && file.nextPaymentDate && indemnityHasFuturRefunds(file);
  // With payments still to come, 1 November 2025 gives nextYear 2026, while 31 October 2025 gives
  // null.
  return isStillPaid && today.getMonth() >= NOVEMBER ? { nextYear: today.getFullYear() + 1 } : null;
}

function getBirthDays({ reason, startDate, endDate }: IndemnityDetails): RowIndemnityData | null {
  if (reason !== IncapacityKind.birth) {
    return null;
  }
  // If either date formats to nothing, the title is null, though the other date stays in
  // titleParams.
  const [param1, param2] = [startDate, endDate].map(date => DateUtils.toNumericDate(date));
  return {
    title: param1 && param2 ? 'SHARED.FROM_PARAM_TO_PARAM' : null,
    titleParams: { param1, param2 },
    pictogram: './assets/icons/icon_help_accent.svg',
  };
}
