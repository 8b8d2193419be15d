/*
 * Decides which mandate of a member counts and what its own page shows. Two constants describe the
 * kinds of mandate, and their scopes and field names drive the lookups, so the functions hardly
 * need to tell the kinds apart. The list page uses the open mandate and the time of the last
 * request, and scopeToShow gives the scope to open the details with. From that scope,
 * mandateDetails gathers cards about the start and the last request, and blocks with the mandate's
 * own data. Nothing here changes the gateway's data.
 */
import { isValid } from 'date-fns';
import { EFormsThematic } from '@core/model/eforms/eforms-thematic';
import { MandateKind } from '@core/model/member/mandate-kind';
import { MandatePeriodicity } from '@core/model/member/mandate-periodicity';
import { MandateStatus } from '@core/model/member/mandate-status';
import { compactDate, dateOrAbsent } from '@core/model/readers';
import { DateUtils } from '@core/rules/date-utils';
import { escapeMarkup } from '@core/rules/escape-markup';
import { GtmToolStepName } from '@shell/analytics/gtm-tracker';
import type { CtContactUsData } from '@ui/components/ct-contact-us/ct-contact-us-data';
import type { RowLargeData } from '@ui/components/row-large/row-large-data';
import type { Translate } from '@ui/translate';
import type { BankMandateItem, BankMandatesData, MandateSubmissionDetails } from './bank-mandates-service';

/** What a mandate pays for. `name` is its part of the translation keys. */
export interface MandateType {
  name: 'MUTUALITY' | 'SMA';
  /**
   * Typed as plain strings so that a scope taken from outside, which may be any text, can be
   * looked up with includes.
   */
  scopes: readonly string[];
  thematic: EFormsThematic;
  analyticsStep: GtmToolStepName;
  /**
   * Indexes BankMandatesData directly, and with "Details" appended it gives the key of the
   * matching details.
   */
  lastSubmission: 'lastSupplInsuranceMandateSubmission' | 'lastSmaMandateSubmission';
}

export const MUTUALITY_MANDATE: MandateType = {
  name: 'MUTUALITY',
  scopes: [MandateKind.AC319, MandateKind.AC323],
  thematic: EFormsThematic.MutualityBankMandate,
  analyticsStep: GtmToolStepName.MODIFY_BANK_DATA_MUTUALITY,
  lastSubmission: 'lastSupplInsuranceMandateSubmission',
};

export const SMA_MANDATE: MandateType = {
  name: 'SMA',
  scopes: [MandateKind.SMA],
  thematic: EFormsThematic.SmaBankMandate,
  analyticsStep: GtmToolStepName.MODIFY_BANK_DATA_SMA,
  lastSubmission: 'lastSmaMandateSubmission',
};

/** Those of "/personal-data/view-bank-mandate". */
export interface BankMandateQueryParams {
  scope: MandateKind;
}

/** What the page of one mandate shows. */
interface MandateDetails {
  cards: CtContactUsData[];
  blocks: { label: string; row: RowLargeData }[];
}

const CHECK = './assets/icons/icon_check_accent.svg';

/**
 * Serves two lookups: a mandate carries a periodicity code, whereas a request carries a number of
 * months. Both lead to the same translation key.
 */
const PERIODICITIES = [
  { periodicity: MandatePeriodicity.Monthly, months: 1, name: 'MONTHLY' },
  { periodicity: MandatePeriodicity.Quarterly, months: 3, name: 'QUARTERLY' },
  { periodicity: MandatePeriodicity.HalfYearly, months: 6, name: 'HALF-YEARLY' },
  { periodicity: MandatePeriodicity.Annual, months: 12, name: 'ANNUAL' },
].map(entry => ({ ...entry, text: `BANK-ACCOUNTS.MANDATES.DETAILS.PERIODICITY-TYPES.${entry.name}` }));

/**
 * Built while the module loads. This works because block is a function declaration and thus
 * hoisted; as a const arrow function further down it would not exist yet.
 */
export const LOADING_MANDATE: MandateDetails = {
  cards: [],
  blocks: ['MANDATE', 'IBAN', 'PERIODICITY'].map(name => block(name, { isLoading: true })),
};

/**
 * A null scope is looked up as an empty text, which is meant to match neither type and so gives
 * undefined.
 */
export function mandateTypeOf(scope: string | null): MandateType | undefined {
  return [MUTUALITY_MANDATE, SMA_MANDATE].find(({ scopes }) => scopes.includes(scope ?? ''));
}

/**
 * If several mandates of the type are open, the first in the gateway's order wins.
 */
export function openMandateOf({ items }: BankMandatesData, { scopes }: MandateType): BankMandateItem | undefined {
  return items.find(item => scopes.includes(item.scope) && isOpen(item));
}

/** The scope whose page shows the mandate or the last request; none when the member has neither. */
export function scopeToShow(
  data: BankMandatesData,
  type: MandateType,
  federation: number | null,
): MandateKind | undefined {
  // Every federation other than 323, and also null, falls back to AC319.
  const ownScope = federation === 323 ? MandateKind.AC323 : MandateKind.AC319;
  const requestedScope = type === SMA_MANDATE ? MandateKind.SMA : ownScope;
  // The scope of an open mandate goes before that of the federation, because the details are later
  // filtered by exact scope. With an open AC323 mandate the result is AC323, even for federation
  // 319.
  return openMandateOf(data, type)?.scope ?? (data[type.lastSubmission] ? requestedScope : undefined);
}

/** The parameters of the texts about the last request; none without a readable date. */
export function lastSubmissionTime(data: BankMandatesData, type: MandateType): Record<string, string> | undefined {
  // An absent date and an unreadable one both fail isValid, so callers need to check only for
  // undefined.
  const date = dateOrAbsent(data[type.lastSubmission]);
  return isValid(date) ? { submitDate: DateUtils.toNumericDate(date), submitTime: DateUtils.toTime(date) } : undefined;
}

/** Nothing when the member has neither a mandate of this scope nor a request for one. */
export function mandateDetails(
  data: BankMandatesData,
  scope: string,
  translate: Translate,
): MandateDetails | undefined {
  const type = mandateTypeOf(scope);
  const items = data.items.filter(item => item.scope === scope);
  // An open mandate is preferred. Failing that, the first of this scope is shown, which may be
  // closed.
  const mandate = items.find(isOpen) ?? items.at(0);
  // An unknown scope has no type and therefore no request to look for, so it gives a page only if
  // an item carries exactly that scope. With a request but no mandate, the page has no blocks.
  if (!mandate && !(type && data[type.lastSubmission])) {
    return undefined;
  }
  const mandateCtContactUsData = mandate && startCard(mandate, translate);
  const lastSubmitCtContactUsData = type && lastRequestCard(data, type, translate);
  return {
    cards: [mandateCtContactUsData, lastSubmitCtContactUsData].filter(card => !!card),
    blocks: mandate ? mandateBlocks(mandate) : [],
  };
}

function isOpen({ status }: BankMandateItem): boolean {
  return status === MandateStatus.Opened;
}

function startCard(mandate: BankMandateItem, translate: Translate): CtContactUsData | undefined {
  const text = String(mandate.productionDate ?? '');
  // Eight digits in a row, such as "20200101", are read as a compact date, and other texts take
  // the general reader. The conversion to text above lets a number pass the same test.
  const date = /^\d{8}$/.test(text) ? compactDate(text) : dateOrAbsent(text);
  const startDate = DateUtils.toNumericDate(date);
  // Only an open mandate gets this card, since its check mark would present a closed one as
  // active.
  return startDate && isOpen(mandate)
    ? { pictogram: CHECK, text: translate('BANK-ACCOUNTS.MANDATES.DETAILS.START-DATE', { startDate }) }
    : undefined;
}

function lastRequestCard(data: BankMandatesData, type: MandateType, translate: Translate): CtContactUsData | undefined {
  const time = lastSubmissionTime(data, type);
  // For SMA this key is "lastSmaMandateSubmissionDetails". The card needs both a readable date and
  // these details.
  const details = data[`${type.lastSubmission}Details`];
  if (!time || !details) {
    return undefined;
  }
  const received = translate('BANK-ACCOUNTS.MANDATES.DETAILS.LAST-SUBMIT.TEXT', time);
  // The text contains markup of its own for the line breaks, which is why the IBAN has to be
  // escaped before it is joined in.
  return {
    pictogram: './assets/icons/icon_info_accent.svg',
    text: details.IBAN ? `${received}<br><br>${debitText(details, translate)}` : received,
    description: 'BANK-ACCOUNTS.MANDATES.DETAILS.LAST-SUBMIT.DESCRIPTION',
  };
}

function debitText({ IBAN, PeriodicityInMonths }: MandateSubmissionDetails, translate: Translate): string {
  // 12 months finds ANNUAL. A number outside the table leaves the periodicity empty instead of
  // failing, and a found text is put in lower case because it lands inside a sentence.
  const text = PERIODICITIES.find(({ months }) => months === PeriodicityInMonths)?.text;
  return translate('BANK-ACCOUNTS.MANDATES.DETAILS.LAST-SUBMIT.ACCOUNT', {
    iban: escapeMarkup(IBAN),
    periodicity: text ? translate(text).toLowerCase() : '',
  });
}

function mandateBlocks({ mandate, iban, owner, periodicity }: BankMandateItem): MandateDetails['blocks'] {
  const period = PERIODICITIES.find(entry => entry.periodicity === periodicity)?.text;
  const mandateAccountRowLargeData = { label: mandate && String(mandate) };
  const bankAccountRowLargeData = { label: iban };
  const ownerRowLargeData = { label: owner };
  const periodicityRowLargeData = { label: period, rightPictogram: CHECK };
  // Blocks without a label are dropped, so a missing owner or an unknown periodicity leaves no
  // empty row. The order here is the order on the page.
  return [
    block('MANDATE', mandateAccountRowLargeData),
    block('IBAN', bankAccountRowLargeData),
    block('OWNER-NAME', ownerRowLargeData),
    block('PERIODICITY', periodicityRowLargeData),
  ].filter(({ row }) => row.label);
}

function block(name: string, row: RowLargeData): MandateDetails['blocks'][number] {
  return { label: `BANK-ACCOUNTS.MANDATES.DETAILS.${name}`, row };
}
