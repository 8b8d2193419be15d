import type { EFormListItem } from '@core/model/eforms/eform';
import { textOrNull, textsOf } from '@core/model/readers';
import { normaliseForSearch } from '@core/rules/normalise-for-search';
import type { RowLargeData } from '@ui/components/row-large/row-large-data';
import type { NotRefundableBenefit } from './not-refundable-benefit';

export enum EFormsListItemType {
  /** A form of the gateway. */
  EFORMS = 'EFORMS',
  /** A benefit of the cloud database, which has no form. */
  FIREBASE = 'FIREBASE',
}

export type EFormsListEntry =
  | { type: EFormsListItemType.EFORMS; value: EFormListItem }
  | { type: EFormsListItemType.FIREBASE; value: NotRefundableBenefit };

/** The texts of the tags under the forms. The lite view has none. */
export interface FormTags {
  draft: string;
  online: string;
}

/** Forms and benefits in one alphabetical list. */
export function toListEntries(forms: EFormListItem[], benefits: NotRefundableBenefit[]): EFormsListEntry[] {
  const entries: EFormsListEntry[] = [
    ...forms.map(value => ({ type: EFormsListItemType.EFORMS as const, value })),
    ...benefits.map(value => ({ type: EFormsListItemType.FIREBASE as const, value })),
  ];
  return entries.sort((one, other) => nameOf(one).localeCompare(nameOf(other)));
}

/** The search covers name, description and keywords, and ignores case and accents. */
export function filterEntries(entries: EFormsListEntry[], text = '', type?: EFormsListItemType): EFormsListEntry[] {
  const wanted = normaliseForSearch(text);
  const searchedTexts = (entry: EFormsListEntry) =>
    textsOf([nameOf(entry), entry.value.description, ...textsOf(entry.value.keywords)]);
  return entries.filter(
    entry =>
      (!type || entry.type === type) && searchedTexts(entry).some(one => normaliseForSearch(one).includes(wanted)),
  );
}

export function eFormsListItemsToRowLargeDataItems(entries: EFormsListEntry[], tags?: FormTags): RowLargeData[] {
  return entries.map(entry => ({
    rowId: rowIdOf(entry),
    label: nameOf(entry),
    description: textOrNull(entry.value.description) ?? '',
    rightButtonPictogram: './assets/icons/icon_arrow-right_dark.svg',
    ...(entry.type === EFormsListItemType.EFORMS && tags && tagOf(entry.value, tags)),
  }));
}

export function rowIdOf({ type, value }: EFormsListEntry): string {
  return type === EFormsListItemType.EFORMS ? String(value.id) : `Firebase::${value.id}`;
}

export function draftIdOf({ hasDraft, draftId }: EFormListItem): string | null {
  return (hasDraft && draftId) || null;
}

function nameOf({ type, value }: EFormsListEntry): string {
  return textOrNull(type === EFormsListItemType.EFORMS ? value.lib : value.label) ?? '';
}

function tagOf(form: EFormListItem, tags: FormTags): RowLargeData {
  const canBeContinued = draftIdOf(form) && !form.draftDisabled;
  return {
    tag: canBeContinued ? tags.draft : tags.online,
    tagColor: canBeContinued ? 'dark' : 'accent',
    tagPosition: 'bottom',
  };
}
