import type { TranslateService } from '@ngx-translate/core';
import {
  type ClaimInvoiceDetailNissData,
  ClaimInvoiceStatus,
  ClaimInvoiceType,
} from '@core/model/policy/claim-invoice';
import { DateUtils } from '@core/rules/date-utils';
import { NumberUtils } from '@core/rules/number-utils';
import { type DetailsView, HELP_BUTTON, processedOn } from './details-frame';
import { claimTypeName } from './refund-rows';
import { sinisterIsInProgressOrReceived, sinisterIsPaidForYou, sinisterIsPayed } from './refund-rules';
import { amountOf, isAboveZero, isKnownDate } from './values';

type Claim = ClaimInvoiceDetailNissData;

const UNKNOWN_CARE = `SINISTER-SMA.${ClaimInvoiceType.UNKNOWN}`;

const OPEN_HEADINGS: Partial<Record<ClaimInvoiceStatus, { title: string; date: string }>> = {
  [ClaimInvoiceStatus.RECEIVED]: { title: 'SINISTER-SMA-DETAILS.RECEIVED', date: 'SINISTER-SMA-DETAILS.RECEIVED-DATE' },
  [ClaimInvoiceStatus.IN_PROGRESS]: {
    title: 'SINISTER-SMA-DETAILS.IN-PROGRESS',
    date: 'SINISTER-SMA-DETAILS.IN-PROGRESS-DATE',
  },
};

/**
 * On the tab "Payé à votre place", the amount is the one that the insurance paid to the provider. It is so everywhere for
 * a claim of which the member was paid nothing.
 */
export function buildSinisterView(claim: Claim, isOnPaidForYouTab: boolean, texts: TranslateService): DetailsView {
  const paidForYou =
    isOnPaidForYouTab || (sinisterIsPayed(claim) && !amountOf(claim.amount) && sinisterIsPaidForYou(claim));
  const isOpen = sinisterIsInProgressOrReceived(claim);
  const amount = amountToShow(claim, paidForYou);
  return {
    navBarDetailsData: isOpen ? {} : HELP_BUTTON,
    ...heading(claim, amount, texts),
    listAmountsTitle: claimTypeName(claim),
    listAmountsDescription: paidForYou ? 'SHARED.PAID-FOR-YOU' : undefined,
    rowsAmount: [
      {
        text: claim.dispenser?.name || 'SINISTER-SMA-DETAILS.YOUR-CARE',
        description: carePeriod(claim, texts),
        amount,
        amountIsBlueText: true,
      },
    ],
    ...(isOpen && acknowledgement(claim, texts)),
    ...(sinisterIsPayed(claim) && !paidForYou && { firstDescription: 'SINISTER-SMA-DETAILS.INFORMATION' }),
  };
}

/** Beside "Traité le …", a rejected or paid claim must not read "En cours de traitement". */
function amountToShow(claim: Claim, paidForYou: boolean): string {
  const amount = amountOf(paidForYou ? claim.thirdPartyPayment?.amount : claim.amount);
  const isDated = isKnownDate(claim.statusDate);
  if (isDated && claim.status === ClaimInvoiceStatus.REJECTED) {
    return 'SHARED.REFUNDS.STATUS.Refused';
  }
  return amount || (isDated && sinisterIsPayed(claim)) ? NumberUtils.toPlainAmount(amount) : 'SHARED.PROCESSING';
}

function heading(claim: Claim, amount: string, texts: TranslateService): DetailsView {
  const { status, statusDate } = claim;
  if (!isKnownDate(statusDate)) {
    return { title: 'SHARED.PROCESSING' };
  }
  const keys = OPEN_HEADINGS[status];
  return keys
    ? { title: keys.title, date: texts.instant(keys.date, { statusDate: DateUtils.toNumericDate(statusDate) }) }
    : { title: amount || claimTypeName(claim), date: processedOn(statusDate, texts) };
}

function carePeriod({ beginDate, endDate }: Claim, texts: TranslateService): string | undefined {
  if (!isKnownDate(beginDate)) {
    return undefined;
  }
  const begin = DateUtils.toNumericDate(beginDate);
  return isKnownDate(endDate)
    ? texts.instant('SHARED.FROM_PARAM_TO_PARAM', { param1: begin, param2: DateUtils.toNumericDate(endDate) })
    : texts.instant('SHARED.SINCE-THE', { date: begin });
}

function acknowledgement(claim: Claim, texts: TranslateService): DetailsView {
  const numberOfWeeks = claim.type?.treatmentDelay;
  const care = claimTypeName(claim);
  return {
    firstDescription:
      care && care !== UNKNOWN_CARE
        ? texts.instant('SINISTER-SMA-DETAILS.FIRST-DESCRIPTION', { sinisterType: ofCare(care, texts) })
        : undefined,
    secondDescription: isAboveZero(numberOfWeeks)
      ? texts.instant('SINISTER-SMA-DETAILS.SECOND-DESCRIPTION', { numberOfWeeks })
      : undefined,
  };
}

/** "d'hospitalisation", "de soins dentaires". */
function ofCare(care: string, texts: TranslateService): string {
  const name: string = texts.instant(care).toLowerCase();
  return `${/^[aàâeéèêiîoôuh]/.test(name) ? texts.instant('SHARED.OF-TER') : `${texts.instant('SHARED.OF-BIS')} `}${name}`;
}
