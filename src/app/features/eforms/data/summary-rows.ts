import type { FormlyFieldConfig } from '@ngx-formly/core';
import type { Dto } from '@core/model/readers';
import { escapeMarkup } from '@core/rules/escape-markup';
import { splitInGroups, withoutBlanks } from '@core/rules/split-in-groups';
import { titleCase } from '@core/rules/title-case';
import type { RowLargeData } from '@ui/components/row-large/row-large-data';
import type { ListLargeGroupItem } from '@ui/templates/list-large/list-large-data';
import { type UploadedItem, readUploadValue } from './e-forms-upload-value';
import { isIbanFieldValue, readOptions } from './field-options';
import { isRecord, readStoredRecord } from './stored-value';
import { type EFormSummaryPage, UPLOADED_DOCUMENTS_TITLE } from './summary';

/** The `args` of a row. That of a deleted block shows no field. */
export interface SummaryRowArgs {
  sectionID?: string;
  field?: FormlyFieldConfig;
}

interface Summary {
  formLabel: string;
  /** The values of the form. */
  ef?: Dto;
  pages: EFormSummaryPage[];
  /** The attached files are still in memory, so a tap on a name can show one. */
  canPreviewFiles: boolean;
}

const MAX_FILE_NAME_LENGTH = 27;
const BETWEEN_FILES = '<br><br>';

const LABELS_BY_TYPE = new Map<unknown, string>([
  ['contraceptive', 'SHARED.CONTRACEPTIVE'],
  ['vaccin', 'SHARED.VACCIN'],
  ['diabete', 'SHARED.DRUG'],
  ['homeo', 'SHARED.DRUG'],
  ['allergy', 'SHARED.DRUG'],
]);

const LABELS_BY_KEYWORD: [RegExp, string][] = [
  [/annexDefinition/, 'SHARED.DOCUMENT'],
  [/praticien/i, 'SHARED.PRACTITIONER'],
  [/consulttype/i, 'SHARED.CONSULT-TYPE'],
];

export function completeListLargeGroupItem({ formLabel, ef, pages, canPreviewFiles }: Summary): ListLargeGroupItem[] {
  const concerned = { label: 'EFORMS-SUMMARY.CONCERNED', rightNormalGreyText: escapeMarkup(concernedPersonOf(ef)) };
  const answers = pages.flatMap(({ sectionID, fields }) =>
    fields.map(({ titleFieldsGroup = '', fieldsGroup, deletions }) => ({
      dividerTitle: titleFieldsGroup,
      rightDividerTitle: 'SHARED.MODIFY',
      rowsLargeData: [
        ...fieldsGroup.map(field => ({
          label: getFieldName(field),
          ...answerOf(field, canPreviewFiles && titleFieldsGroup === UPLOADED_DOCUMENTS_TITLE),
          args: { sectionID, field } satisfies SummaryRowArgs,
        })),
        ...deletions.map(({ config, deletedPictogram }) => ({
          label: config.deletedMessage || 'EFORMS-SUMMARY.DELETED',
          leftPictogram: deletedPictogram,
          args: { sectionID } satisfies SummaryRowArgs,
        })),
      ],
    })),
  );
  return [{ dividerTitle: formLabel, rowsLargeData: [concerned] }, ...answers];
}

/** The first name and name of whom the form is about. */
export function concernedPersonOf(ef: Dto | undefined): string {
  return titleCase(`${ef?.['_popPrenom'] ?? ''} ${ef?.['_popNom'] ?? ''}`.trim());
}

/** The files that the summary lists for an upload field, in its order. */
export function namedFilesOf(value: unknown): UploadedItem[] {
  return readUploadValue(value)?.uploadedItems.filter(({ name }) => trimmed(name)) ?? [];
}

function getFieldName({ type, props, name, id }: FormlyFieldConfig): string {
  const text = String(props?.label || props?.['invisibleLabel'] || name || id || '');
  // Formly makes up an id for every field, which holds its key but is nothing to show.
  const shown = text.startsWith('formly_') ? '' : text;
  const byKeyword = LABELS_BY_KEYWORD.find(([keyword]) => keyword.test(text))?.[1];
  return LABELS_BY_TYPE.get(type) ?? byKeyword ?? (shown || 'SHARED.INFORMATION');
}

function answerOf(field: FormlyFieldConfig, hasTappableFiles: boolean): RowLargeData {
  const value = rawValueOf(field);
  if (!value) {
    return { rightSmallRedText: 'EFORMS-SUMMARY.COMPLETE' };
  }
  // A later answer can lower the maximum of this one.
  const rightSmallRedText = field.formControl?.invalid ? 'EFORMS-SUMMARY.CORRECT' : undefined;
  if (hasTappableFiles) {
    return { rightListMediumText: getListUploadedFilesName(value), rightSmallRedText };
  }
  // The label of a radio option is the definition's own markup, as in the form.
  const rightNormalGreyText = isRadioTypeFieldGroup(field) ? String(value) : getFieldValueParsed(value);
  return { rightNormalGreyText, rightSmallRedText };
}

function rawValueOf(field: FormlyFieldConfig): unknown {
  const value: unknown = field.formControl?.value;
  if (isRadioTypeFieldGroup(field) || field.type === 'select') {
    // What the fund has filled in may be none of the options.
    return getLabelOptionValue(field) ?? (isRadioTypeFieldGroup(field) && value ? escapeMarkup(String(value)) : value);
  }
  return isIbanFieldValue(field) ? splitInGroups(withoutBlanks(String(value ?? '')), [4]) : value;
}

function isRadioTypeFieldGroup({ type }: FormlyFieldConfig): boolean {
  return type === 'radio';
}

function getLabelOptionValue({ props, formControl }: FormlyFieldConfig): string | undefined {
  return readOptions(props?.options).find(({ value }) => value === formControl?.value)?.label;
}

/** Markup. A text counts as JSON only when it holds a record, so that "12.10" and long references stay as typed. */
function getFieldValueParsed(value: unknown): string {
  const text = typeof value === 'string' || typeof value === 'number' ? String(value) : '';
  const record = isRecord(value) ? value : readStoredRecord(text);
  return (record && getValueProperties(record)) || escapeMarkup(text.trim()).replace(/\r?\n/g, '<br>');
}

function getValueProperties(record: Dto): string {
  const [firstAndLastName, lastName, firstName, name] = ['firstAndLastName', 'lastName', 'firstName', 'name'].map(key =>
    trimmed(record[key]),
  );
  const person =
    firstAndLastName || (lastName && firstName && `${lastName} ${firstName}`) || name || firstName || lastName;
  return escapeMarkup(person) || namedFilesOf(JSON.stringify(record)).map(shortNameOf).join(BETWEEN_FILES);
}

function getListUploadedFilesName(value: unknown): string[] {
  return namedFilesOf(value).map(
    (file, index, files) =>
      `<u class="pointer">${shortNameOf(file)}</u>${index < files.length - 1 ? BETWEEN_FILES : ''}`,
  );
}

function shortNameOf(file: UploadedItem): string {
  const name = trimmed(file.name);
  return escapeMarkup(name.length > MAX_FILE_NAME_LENGTH ? `${name.slice(0, MAX_FILE_NAME_LENGTH)}...` : name);
}

function trimmed(text: unknown): string {
  return typeof text === 'string' ? text.trim() : '';
}
