/*
 * Makes the list rows for the three kinds of records: refunds, claims and statements. Each maker
 * fills the same row shape and puts the source record into the arguments of the button, so that a
 * details screen can be opened from the row alone. While a record is in progress its amount field
 * holds the key of a status text instead of money. For refunds, the title and the description
 * follow from the status, the type and the kind of prestation together.
 */
import type { TranslateService } from '@ngx-translate/core';
import { ButtonAction } from '@core/model/app/button-action';
import { type ClaimInvoiceDetailNissData, ClaimInvoiceType } from '@core/model/policy/claim-invoice';
import type { MyMutInvoice } from '@core/model/refund/my-mut-invoice';
import { PrestationType } from '@core/model/refund/prestation-type';
import type { RefundData } from '@core/model/refund/refund-data';
import { RefundStatus } from '@core/model/refund/refund-status';
import { RefundType } from '@core/model/refund/refund-type';
import { DateLabelUtils } from '@core/rules/date-label-utils';
import type { RowAmountData } from '@ui/components/row-amount/row-amount-data';
import { checkEAttestProblemStatus, refundIsInProgress } from './refund-rules';
import type {
  MyMutDetailsNavigationData,
  RefundDetailsNavigationData,
  SinisterDetailsNavigationData,
} from './refunds-service';
import { amountText, isAboveZero, isKnownDate, nameText } from './values';

/** Up to this many days back, a date is written as "Il y a 3 jours". */
const RECENT_DAYS = 30;
const IN_PROGRESS = { amount: 'SHARED.REFUNDS.STATUS.Running', amountIsBlueText: true };

export interface RowContext {
  texts: TranslateService;
  /** "moi", or the name of the member whom the row concerns. */
  affiliateName: string;
}

/**
 * The caller decides on inProgress, and the status is not asked again. A refused e-attest listed
 * as in progress therefore still reads as running in the amount field, and its description can say
 * that it was refused.
 */
export function refundRow(refund: RefundData, inProgress: boolean, context: RowContext): RowAmountData {
  const args: RefundDetailsNavigationData = {
    uniqueIdentifier: refund.refundId,
    refundType: refund.refundType,
    affiliateNiss: refund.affiliateNiss,
    affiliateName: context.affiliateName,
    refundDetails: refund,
  };
  const isOpenEAttest = inProgress && refund.refundType === RefundType.EAttest;
  return {
    text: refundTitle(refund, isOpenEAttest, context.texts),
    amount: inProgress ? (problemText(refund) ?? IN_PROGRESS.amount) : amountText(refund.amount),
    amountIsBlueText: inProgress,
    description: refundDescription(refund, isOpenEAttest, context),
    tag: inProgress ? '' : refundTag(refund, context.texts),
    date: refund.refundDate,
    buttonActionData: { action: ButtonAction.REFUND_DETAILS, args },
  };
}

export function claimRow(
  claim: ClaimInvoiceDetailNissData,
  inProgress: boolean,
  paidForYou: boolean,
  context: RowContext,
): RowAmountData {
  const args: SinisterDetailsNavigationData = {
    uniqueIdentifier: claim.id,
    claimInvoiceStatus: claim.status,
    affiliateNiss: claim.niss,
    affiliateName: context.affiliateName,
    sinisterDetails: claim,
  };
  // The first amount above zero wins. With 40 paid to the provider and a claim of 15, the row
  // shows 40 if paidForYou is set and 15 if not; when neither is above zero, the amount stays
  // empty.
  const amount = [paidForYou && claim.thirdPartyPayment?.amount, claim.amount].find(isAboveZero);
  return {
    text: claimTypeName(claim),
    ...(inProgress ? IN_PROGRESS : { amount: amountText(amount), amountIsBlueText: false }),
    description: dateLabel(claim.statusDate, context),
    tag: 'SHARED.INSURANCES',
    date: claim.statusDate,
    buttonActionData: { action: ButtonAction.SINISTER_DETAILS, args },
  };
}

export function statementRow(statement: MyMutInvoice, context: RowContext): RowAmountData {
  const { thirdParty, processingDate } = statement;
  const careType = statement.details[0]?.nomenclatureCodeFr ?? null;
  const args: MyMutDetailsNavigationData = {
    uniqueIdentifier: String(statement.invoiceNumber ?? ''),
    careType,
    affiliateNiss: statement.niss,
    affiliateName: context.affiliateName,
    myMut: statement,
  };
  // Without a third party the template leaves a single blank, which nameText has to reduce to
  // empty text for the care type to take over.
  return {
    text: nameText(`${thirdParty?.lastName ?? ''} ${thirdParty?.firstName ?? ''}`) || nameText(careType),
    amount: amountText(statement.totalVIContribution),
    amountIsBlueText: false,
    description: dateLabel(processingDate, context),
    date: processingDate,
    buttonActionData: { action: ButtonAction.MY_MUT_DETAILS, args },
  };
}

/** A translation key, or the gateway's own label. */
export function claimTypeName({ type }: ClaimInvoiceDetailNissData): string {
  // An unknown type shows the gateway's label if there is one, and otherwise its own key. Without
  // a code the label is used, or empty text.
  const { code, label } = type ?? {};
  return code && (code !== ClaimInvoiceType.UNKNOWN || !label) ? `SINISTER-SMA.${code}` : (label ?? '');
}

/** What keeps the money from being paid, if anything does. */
export function problemText(refund: RefundData): string | undefined {
  // RefundStatus is read backwards, from value to name, so each problem status needs a translation
  // under its member name.
  return checkEAttestProblemStatus(refund) ? `SHARED.REFUNDS.STATUS.${RefundStatus[refund.status]}` : undefined;
}

/**
 * The order of the checks matters. A consultation is named after its provider even as an open
 * e-attest; an open e-attest for health care skips its provider and ends at the name of its type.
 */
export function refundTitle(refund: RefundData, isOpenEAttest: boolean, texts: TranslateService): string {
  const { prestationType, info } = refund;
  if (prestationType === PrestationType.Consult) {
    return nameText(info.consult?.healthCareProviderName);
  }
  if (isPendingEAttest(refund) && info.refund) {
    return nameText(info.refund.healthCareProviderName);
  }
  if (!isOpenEAttest && prestationType === PrestationType.HealthCare) {
    return nameText(info.healthcare?.healthCareProviderName);
  }
  const typeName: string = texts.instant(`SHARED.REFUNDS.TYPES.${RefundType[refund.refundType]}`);
  // The name of the e-attest keeps its own spelling, because nameText would change its capitals.
  return typeName === texts.instant('SHARED.REFUNDS.TYPES.EAttest') ? typeName : nameText(typeName);
}

function refundDescription(refund: RefundData, isOpenEAttest: boolean, context: RowContext): string {
  const isRefused = refund.status === RefundStatus.Refused;
  // An open e-attest hides its date unless one of the three exceptions holds. A new one for health
  // care thus has an empty description, and a refused one of another kind says "Refusé".
  const showsDate =
    !isOpenEAttest ||
    isPendingEAttest(refund) ||
    refund.prestationType === PrestationType.Consult ||
    (refund.prestationType === PrestationType.Refund && isRefused);
  if (showsDate) {
    return dateLabel(refund.refundDate, context);
  }
  return isRefused ? context.texts.instant('SHARED.REFUNDS.STATUS.Refused') : '';
}

function refundTag({ prestationType }: RefundData, texts: TranslateService): string {
  const hasTag = prestationType === PrestationType.Consult || prestationType === PrestationType.HealthCare;
  return hasTag ? texts.instant(`SHARED.REFUNDS.PRESTATION-TYPES.${PrestationType[prestationType]}`) : '';
}

/**
 * The problem check looks at the status alone, so a refund that is no e-attest can be pending here
 * as well.
 */
function isPendingEAttest(refund: RefundData): boolean {
  return (
    checkEAttestProblemStatus(refund) || (refundIsInProgress(refund) && refund.prestationType === PrestationType.Refund)
  );
}

/** "Il y a 3 jours - pour moi", or the date alone for somebody who has left the family. */
function dateLabel(date: Date | null | undefined, { texts, affiliateName }: RowContext): string {
  if (!isKnownDate(date)) {
    return '';
  }
  // The text of getDateInDays already ends in "pour", so the name is simply added after a blank.
  return affiliateName
    ? `${DateLabelUtils.getDateInDays(texts, date, RECENT_DAYS)} ${affiliateName}`
    : DateLabelUtils.getDateInWords(texts, date, RECENT_DAYS);
}
