/*
 * Turns a member's refund account and mandates into data for the rows of a page. The account row
 * is built from the member alone, while the mandate rows are built from the gateway's answer
 * through the lookups in bank-mandates. A type without an open mandate gets no row from that step,
 * and separate functions build the row that offers to create one or the row that announces
 * maintenance. Texts are mostly translation keys, but names and account numbers are escaped before
 * they become row text.
 */
import type { MemberData } from '@core/model/member/member-data';
import { BankAccountBusinessService } from '@core/rules/bank-account-business-service';
import { escapeMarkup } from '@core/rules/escape-markup';
import type { RowLargeData } from '@ui/components/row-large/row-large-data';
import type { Translate } from '@ui/translate';
import { refundAccountOf } from './bank-accounts-service';
import { MUTUALITY_MANDATE, type MandateType, SMA_MANDATE, lastSubmissionTime, openMandateOf } from './bank-mandates';
import type { BankMandatesData, NightlyMaintenancePeriod } from './bank-mandates-service';
import { titularName } from './names';

interface AccountRow {
  mutualityAccountRowLargeData: RowLargeData;
  canEditBankMutualityAccount: boolean;
}

interface MandateRows {
  mutualityMandateRowLargeData?: RowLargeData;
  smaMandateRowLargeData?: RowLargeData;
  isMandateServiceAvailable: boolean;
  maintenancePeriod?: NightlyMaintenancePeriod | null;
}

export interface BankAccountsRows extends AccountRow, MandateRows {
  hasSmaContract: boolean;
  /** The member is no titular. */
  readonly: boolean;
}

const ADD = './assets/icons/icon_add_accent.svg';

/** `note` explains why the account cannot be changed. */
export function refundAccountRow(
  member: MemberData,
  { canEdit, note }: { canEdit: boolean; note?: string },
  translate: Translate,
): AccountRow {
  // This comes before any look at the accounts, so someone who is no titular can never edit here.
  // The sentence is translated at once when a name has to be appended to it; without a name the
  // plain key is enough.
  if (!member.isTitular) {
    const titular = titularName(member);
    const text = titular
      ? `${translate('BANK-ACCOUNTS.REFUND-ACCOUNTS.RECEIVE-REFUNDS-MONEY')} ${escapeMarkup(titular)}`
      : 'BANK-ACCOUNTS.REFUND-ACCOUNTS.RECEIVE-REFUNDS-MONEY-TITULAR';
    return {
      mutualityAccountRowLargeData: { label: 'BANK-ACCOUNTS.REFUND-ACCOUNTS.TYPES.BOTH', text },
      canEditBankMutualityAccount: false,
    };
  }
  // Takes the first account of the refund type, so on the day of a change this is the old account,
  // which the gateway lists first.
  const account = refundAccountOf(member);
  if (!account?.iban) {
    // The member's file offers to add an account and leads here, so this page must offer a way on.
    return {
      mutualityAccountRowLargeData: { leftPictogram: ADD, text: 'PERSONAL-DATA.ADD-BANK-ACCOUNT' },
      canEditBankMutualityAccount: true,
    };
  }
  const row = {
    text: escapeMarkup(new BankAccountBusinessService().sliceBankAccount(account.iban)),
    description: note,
    descriptionIsRed: !account.otherOwner,
    rightSmallRedText: canEdit ? 'SHARED.MODIFY' : undefined,
  };
  return { mutualityAccountRowLargeData: row, canEditBankMutualityAccount: canEdit };
}

export function mandateRows(data: BankMandatesData): MandateRows {
  // Each row stays undefined without an open mandate of its type. A missing maintenance flag
  // counts as available, because only a true flag turns the negation into false.
  return {
    mutualityMandateRowLargeData: openMandateRow(data, MUTUALITY_MANDATE),
    smaMandateRowLargeData: openMandateRow(data, SMA_MANDATE),
    isMandateServiceAvailable: !data.isOngoingNightlyMaintenance,
    maintenancePeriod: data.maintenancePeriod,
  };
}

export function createMandateRow({ name }: MandateType): RowLargeData {
  return { leftPictogram: ADD, text: `BANK-ACCOUNTS.MANDATES.CREATE.${name}` };
}

export function maintenanceRow(
  { name }: MandateType,
  period: NightlyMaintenancePeriod | null | undefined,
): RowLargeData {
  // Hour 0 is a real end at midnight and keeps the full description; only null or an absent hour
  // selects the LITE text, which names no time.
  const hour = period?.endHour ?? null;
  // Padded to two digits, so hour 6 with minutes 5 reads "6h05". Absent minutes become an empty
  // text, as in "0h".
  const minutes = period?.endMinutes?.toString().padStart(2, '0') ?? '';
  return {
    label: `BANK-ACCOUNTS.MANDATES.UNAVAILABLE.${name}.TITLE`,
    description: `BANK-ACCOUNTS.MANDATES.UNAVAILABLE.${name}.${hour === null ? 'DESCRIPTION-LITE' : 'DESCRIPTION'}`,
    descriptionTranslateParams: { hour, minutes },
  };
}

function openMandateRow(data: BankMandatesData, type: MandateType): RowLargeData | undefined {
  // Without an open mandate the result is undefined, even if a request was submitted. The request
  // only adds a description to the row of an open mandate, and only if its date can be read.
  const mandate = openMandateOf(data, type);
  const time = lastSubmissionTime(data, type);
  return (
    mandate && {
      label: `BANK-ACCOUNTS.MANDATES.TYPES.${type.name}`,
      text: escapeMarkup(mandate.iban),
      description: time && 'BANK-ACCOUNTS.MANDATES.LAST-SUBMIT.TEXT',
      descriptionTranslateParams: time,
      rightButtonPictogram: './assets/icons/icon_arrow-right_dark.svg',
    }
  );
}
