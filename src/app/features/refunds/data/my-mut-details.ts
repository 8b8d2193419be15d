/*
 * Builds what is shown of a statement and of one of its lines, and the text of a report about a
 * statement. Each row of the statement carries its line, the person's name and the processing date
 * in its button action, and that is the input from which the view of a single line is built later.
 * The views are partial and are laid over a details frame. Amounts in rows stay without a
 * currency; only the titles get a decimal comma and the euro sign in this code.
 */
import type { TranslateService } from '@ngx-translate/core';
import { ButtonAction } from '@core/model/app/button-action';
import {
  type MyMutDetail,
  type MyMutInvoice,
  type MyMutProvider,
  MyMutSource,
} from '@core/model/refund/my-mut-invoice';
import type { RowAmountData } from '@ui/components/row-amount/row-amount-data';
import { escapedLines } from '@features/appointments/data/escaped-lines';
import { type CarenetDayGroup, groupCarenetDetailsByDay } from './carenet-days';
import { type DetailsView, processedOn } from './details-frame';
import type { MyMutDetailsNavigationData, MyMutExtraDetailsNavigationData } from './refunds-service';
import { amountText, dashed, dayText, isAboveZero, nameText } from './values';

/** A statement of care paid in the member's place. Carenet's lines are grouped by day. */
export function buildStatementView(data: MyMutDetailsNavigationData, texts: TranslateService): DetailsView {
  // The source decides the layout. Carenet gives one list for each day and leaves out rows whose
  // amount is not above zero; any other source gives a single list with all its lines.
  const { source, details, totalVIContribution, processingDate } = data.myMut;
  const toRow = (line: MyMutDetail) => myMutDetailsToRowAmount(line, data, texts);
  return {
    title: inEuros(amountText(totalVIContribution)),
    date: processedOn(processingDate, texts),
    amountLists:
      source === MyMutSource.Carenet
        ? groupCarenetDetailsByDay(details).map(day => ({
            title: dayTitle(day, texts),
            amountsListRows: day.details.map(toRow).filter(({ amount }) => isAboveZero(amount)),
          }))
        : [{ title: 'SHARED.PAID-FOR-YOU', amountsListRows: details.map(toRow) }],
    footerbuttonText: 'MY-MUT.DETAILS.SEE-DOCUMENT',
    footerLink: 'MY-MUT.DETAILS.WHAT-IS-THIS',
  };
}

/** One line of a statement: who gave the care, and who paid which share. */
export function buildLineView(
  { myMutDetail: line, processingDate }: MyMutExtraDetailsNavigationData,
  texts: TranslateService,
): DetailsView {
  // The shares show the day of processing, not the day on which the care was given.
  const day = dayText(processingDate);
  const share = (text: string, amount: number | null) => ({ text, description: day, amount: amountText(amount) });
  return {
    date: dashed(nameText(line.nomenclatureCodeFr), day),
    title: inEuros(withTwoDecimals(line.viContribution)),
    amountLists: [
      { title: 'MY-MUT.EXTRA-DETAILS.PROVIDED-BY', amountsListRows: [providerRow(line.healthCareProvider, texts)] },
      {
        title: 'SHARED.PAID-FOR-YOU',
        amountsListRows: [share('MY-MUT.EXTRA-DETAILS.COMPULSORY-INSURANCE', line.viContribution)],
      },
      {
        title: 'MY-MUT.EXTRA-DETAILS.PAID-BY-YOU',
        amountsListRows: [
          share('MY-MUT.EXTRA-DETAILS.CO-PAYMENT', line.patientContribution),
          share('MY-MUT.EXTRA-DETAILS.EXTRA-BILLING', line.supplement),
        ],
      },
    ],
  };
}

/** What the fund's staff reads, as HTML, when a member does not recognise a statement. */
export function buildReportDescription(statement: MyMutInvoice, comment: string, texts: TranslateService): string {
  const processingDate = dayText(statement.processingDate);
  // The values are filled in before the lines go through escapedLines, so the member's own comment
  // passes through it too, which matters because the result is read as HTML. A blank comment
  // becomes "/"; any other is kept as typed, outer spaces included.
  return escapedLines([
    texts.instant('MY-MUT.REPORT.IDENTIFIER', { prestationID: String(statement.invoiceNumber ?? '').trim() }),
    texts.instant('MY-MUT.REPORT.SOURCE', { source: statement.source ?? '' }),
    texts.instant('MY-MUT.REPORT.PROCESSING-DATE', { processingDate }),
    texts.instant('MY-MUT.REPORT.USER-COMMENT', { userComment: comment.trim() ? comment : '/' }),
  ]);
}

function myMutDetailsToRowAmount(
  line: MyMutDetail,
  { myMut: { source, processingDate }, affiliateName }: MyMutDetailsNavigationData,
  texts: TranslateService,
): RowAmountData {
  // The name and the processing date are not part of the line, so they travel along with it for
  // the next screen.
  const args: MyMutExtraDetailsNavigationData = { myMutDetail: line, affiliateName, processingDate };
  // Carenet rows stand under a title that already gives the day, so it is not repeated. For other
  // sources the day comes first, as in "05/03/2024 - " followed by the provider.
  const day = source === MyMutSource.Carenet ? '' : dayText(line.prestationDate);
  const provider = shortName(line.healthCareProvider);
  const code = line.nomenclatureCode;
  return {
    text: nameText(line.nomenclatureCodeFr) || 'MY-MUT.DETAILS.THIRD-PARTY-PAYMENT',
    amount: withTwoDecimals(line.viContribution),
    description: (day && `${day} - `) + (provider && texts.instant('MY-MUT.DETAILS.PROVIDED-BY', { provider })),
    subDescription: code ? texts.instant('MY-MUT.DETAILS.PRESTATION-CODE', { code }) : '',
    buttonActionData: { action: ButtonAction.MY_MUT_EXTRA_DETAILS, args },
  };
}

function dayTitle({ prestationDate, numberOfVisits: count }: CarenetDayGroup, texts: TranslateService): string {
  // One visit gives the singular and 3 the plural. With a count of 0 the title is left with the
  // day alone.
  const visits = count > 1 ? 'MY-MUT.DETAILS.VISITS' : 'MY-MUT.DETAILS.VISIT';
  return dashed(dayText(prestationDate), count >= 1 && texts.instant(visits, { count }));
}

/** "Dupont L." */
function shortName(provider: MyMutProvider | null): string {
  // Trimmed first, so that a leading space is not taken for the initial. A missing or blank first
  // name gives undefined, and the last name then stands without a full stop after it.
  const initial = provider?.firstName?.trim()[0];
  return nameText(`${provider?.lastName ?? ''} ${initial ? `${initial}.` : ''}`);
}

function providerRow(provider: MyMutProvider | null, texts: TranslateService): RowAmountData {
  // The empty object only replaces a missing provider. Fields that are null in an existing one
  // stay null, so each use below deals with that itself.
  const { lastName, firstName, professionFr: profession, typeFr: speciality, inamiNumber: number } = provider ?? {};
  // The full description needs both the profession and the speciality. A profession alone is shown
  // as it is, and a speciality alone is not shown.
  return {
    text: nameText(`${lastName ?? ''} ${firstName ?? ''}`) || 'SHARED.REFUNDS.TYPES.Unknown',
    description:
      profession && speciality
        ? texts.instant('MY-MUT.EXTRA-DETAILS.FULL-HEALTHCARE-PROVIDER', { profession, speciality })
        : (profession ?? ''),
    subDescription: number ? texts.instant('MY-MUT.EXTRA-DETAILS.INAMI-NUMBER', { number }) : '',
  };
}

/**
 * 12.5 gives "12.50" and null gives the empty text. The Carenet filter looks at this rounded text,
 * so a share of 0.004 is judged as "0.00".
 */
function withTwoDecimals(amount: number | null): string {
  return amount?.toFixed(2) ?? '';
}

/**
 * "12.50" becomes "12,50 €". An empty amount stays empty, so the title never shows a euro sign by
 * itself.
 */
function inEuros(amount: string): string {
  return amount && `${amount.replace('.', ',')} €`;
}
