import type { MemberData } from '@core/model/member/member-data';
import { BankAccountBusinessService } from '@core/rules/bank-account-business-service';
import { escapeMarkup } from '@core/rules/escape-markup';
import type { RowLargeData } from '@ui/components/row-large/row-large-data';
import { refundAccountOf } from './bank-accounts-service';
import { MUTUALITY_MANDATE, type MandateType, SMA_MANDATE, lastSubmissionTime, openMandateOf } from './bank-mandates';
import type { BankMandatesData, NightlyMaintenancePeriod } from './bank-mandates-service';
import { titularName } from './names';
import type { Translate } from './translate';

export interface AccountRow {
  row: RowLargeData;
  isTappable: boolean;
}

/** A row without a type cannot be tapped. */
interface MandateRow {
  row: RowLargeData;
  type?: MandateType;
}

export interface BankAccountsRows {
  account: AccountRow;
  mandates: MandateRow[];
}

const ADD = './assets/icons/icon_add_accent.svg';

export const LOADING_BANK_ACCOUNTS: BankAccountsRows = {
  account: { row: { isLoading: true }, isTappable: false },
  mandates: [{ row: { isLoading: true } }],
};

/** `note` explains why the account cannot be changed. */
export function refundAccountRow(
  member: MemberData,
  { canEdit, note }: { canEdit: boolean; note?: string },
  translate: Translate,
): AccountRow {
  if (!member.isTitular) {
    const titular = titularName(member);
    const text = titular
      ? `${translate('BANK-ACCOUNTS.REFUND-ACCOUNTS.RECEIVE-REFUNDS-MONEY')} ${escapeMarkup(titular)}`
      : 'BANK-ACCOUNTS.REFUND-ACCOUNTS.RECEIVE-REFUNDS-MONEY-TITULAR';
    return { row: { label: 'BANK-ACCOUNTS.REFUND-ACCOUNTS.TYPES.BOTH', text }, isTappable: false };
  }
  const account = refundAccountOf(member);
  if (!account?.iban) {
    // The member's file offers to add an account and leads here, so this page must offer a way on.
    return { row: { leftPictogram: ADD, text: 'PERSONAL-DATA.ADD-BANK-ACCOUNT' }, isTappable: true };
  }
  const row = {
    text: escapeMarkup(new BankAccountBusinessService().sliceBankAccount(account.iban)),
    description: note,
    descriptionIsRed: !account.otherOwner,
    rightSmallRedText: canEdit ? 'SHARED.MODIFY' : undefined,
  };
  return { row, isTappable: canEdit };
}

/** The open mandates, then for a titular those that can be created. */
export function mandateRows(
  data: BankMandatesData,
  { isTitular, hasSmaContract }: { isTitular: boolean; hasSmaContract: boolean },
): MandateRow[] {
  const possible = hasSmaContract ? [MUTUALITY_MANDATE, SMA_MANDATE] : [MUTUALITY_MANDATE];
  if (data.isOngoingNightlyMaintenance) {
    return possible.map(type => maintenanceRow(type, data.maintenancePeriod));
  }
  const missing = isTitular ? possible.filter(type => !openMandateOf(data, type)) : [];
  const rows = [
    ...[MUTUALITY_MANDATE, SMA_MANDATE].flatMap(type => openMandateRow(data, type) ?? []),
    ...missing.map(type => ({ type, row: { leftPictogram: ADD, text: `BANK-ACCOUNTS.MANDATES.CREATE.${type.name}` } })),
  ];
  return rows.length > 0 ? rows : [{ row: { description: 'BANK-ACCOUNTS.MANDATES.NONE' } }];
}

function openMandateRow(data: BankMandatesData, type: MandateType): MandateRow | undefined {
  const mandate = openMandateOf(data, type);
  const time = lastSubmissionTime(data, type);
  return (
    mandate && {
      type,
      row: {
        label: `BANK-ACCOUNTS.MANDATES.TYPES.${type.name}`,
        text: escapeMarkup(mandate.iban),
        description: time && 'BANK-ACCOUNTS.MANDATES.LAST-SUBMIT.TEXT',
        descriptionTranslateParams: time,
        rightButtonPictogram: './assets/icons/icon_arrow-right_dark.svg',
      },
    }
  );
}

function maintenanceRow({ name }: MandateType, period: NightlyMaintenancePeriod | null | undefined): MandateRow {
  const hour = period?.endHour ?? null;
  const minutes = period?.endMinutes?.toString().padStart(2, '0') ?? '';
  return {
    row: {
      label: `BANK-ACCOUNTS.MANDATES.UNAVAILABLE.${name}.TITLE`,
      description: `BANK-ACCOUNTS.MANDATES.UNAVAILABLE.${name}.${hour === null ? 'DESCRIPTION-LITE' : 'DESCRIPTION'}`,
      descriptionTranslateParams: { hour, minutes },
    },
  };
}
