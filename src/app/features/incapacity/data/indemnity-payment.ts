import type { TranslateService } from '@ngx-translate/core';
import { format, isValid, subMonths } from 'date-fns';
import type { RefundData } from '@core/model/refund/refund-data';
import type { RefundIndemnityDetails } from '@core/model/refund/refund-indemnity-details';
import { DateLabelUtils } from '@core/rules/date-label-utils';
import { DateUtils } from '@core/rules/date-utils';
import { NumberUtils } from '@core/rules/number-utils';
import type { RefundDetailsTemplateData } from '@ui/templates/refund-details/refund-details-template-data';

/** "Indemnités de mars"; empty when neither the month text nor the date tells the month. */
export function paymentLabel(translateService: TranslateService, month: string | undefined, date: Date | null): string {
  return month || isValid(date) ? DateLabelUtils.getIndemnityPaymentMonthName(translateService, month, date) : '';
}

/** A payment that does not name its month pays for the month before it was made. */
export function pastPaymentLabel(
  translateService: TranslateService,
  { info, refundDate }: RefundData | RefundIndemnityDetails,
): string {
  return paymentLabel(translateService, info?.benefits?.receivedMonth, refundDate ? subMonths(refundDate, 1) : null);
}

export function loadingPaymentDetails(): RefundDetailsTemplateData {
  return {
    navBarDetailsData: {
      title: 'REFUND-DETAIL.TITLE',
      titleIsSkeleton: true,
      defaultBackUrl: '/refunds/refunds-list',
      rightBtnPicto: './assets/icons/icon_help_primary.svg',
      rightBtnLabel: 'GUARANTEED-SALARY-INFO.TITLE',
    },
    rowsAmount: [],
    rowsAdvantage: [],
    detailIsLoaded: false,
    footerButtonIsLoading: false,
  };
}

/** Without a payment the page says so, and still offers the receipt. */
export function paymentDetails(
  translateService: TranslateService,
  payment: RefundData | undefined,
  affiliateName: string | undefined,
): RefundDetailsTemplateData {
  const loading = loadingPaymentDetails();
  const amount = payment?.amount || null;
  const date = DateUtils.toNumericDate(payment?.refundDate);
  return {
    ...loading,
    navBarDetailsData: {
      ...loading.navBarDetailsData,
      ...(affiliateName && { title: 'HOME.GROUPING.FOR', titleParams: { name: affiliateName } }),
      titleIsSkeleton: false,
    },
    title: NumberUtils.toPlainAmount(amount),
    date: date && translateService.instant('REFUND-DETAIL.PROCESSED', { date }),
    listAmountsTitle: 'SHARED.DETAIL',
    rowsAmount: [
      {
        text: 'SHARED.REFUNDS.TYPES.BenefitsCash',
        amount: amount?.toString(),
        description: payment ? pastPaymentLabel(translateService, payment) : 'SHARED.INFORMATION-UNAVAILABLE',
      },
    ],
    footerbuttonText: 'REFUND-DETAIL.GET-REFUND-RECEIPT',
    detailIsLoaded: true,
  };
}

/** It names the month in which the payment was made, not the one it pays for. What isn't known is left out. */
export function receiptFileName(translateService: TranslateService, payment: RefundData | undefined): string {
  const { refundDate, refundId } = payment ?? {};
  const month = refundDate && isValid(refundDate) ? format(refundDate, 'MM') : '';
  const date = month && translateService.instant(`SHARED.MONTHS.${month}`);
  const subject: string = translateService.instant('INDEMNITY-DETAIL.PAYMENT-INDEMNITY', { date });
  const name = `${subject.trim()} - ${translateService.instant('INDEMNITY-DETAIL.OFFICIAL-STATEMENT')}`;
  return refundId ? `${name} (${refundId})` : name;
}
