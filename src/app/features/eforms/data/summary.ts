import type { FormlyFieldConfig } from '@ngx-formly/core';
import { textOrNull } from '@core/model/readers';
import type { FormFieldTreeService } from '../fields/form-field-tree-service';
import { type SubSectionDeletion, deletionsOf } from '../fields/wrappers/sub-section-deletion';
import type { LiveField } from './field-options';
import { sectionIdOf } from './sections';

/** The title of the files of an upload field that stands under no other title. */
export const UPLOADED_DOCUMENTS_TITLE = 'EFORMS-SUMMARY.UPLOADED-DOCUMENT';

/** What one section adds to the summary. */
export interface EFormSummaryPage {
  page: number;
  sectionID?: string;
  fields: EFormSummaryFieldGroup[];
}

export interface EFormSummaryFieldGroup {
  /** A text or a translation key. */
  titleFieldsGroup?: string;
  fieldsGroup: FormlyFieldConfig[];
  /** They stand in place of the fields that the member has deleted. */
  deletions: SubSectionDeletion[];
}

interface SectionContent {
  sectionID?: string;
  fieldGroup: FormlyFieldConfig[];
}

type Fields = readonly FormlyFieldConfig[] | undefined;

export function displaySummary(rootFields: Fields): boolean {
  return !!findContainer(rootFields)?.model?.displaySummary;
}

/** The answers of a form that asks for a summary, section by section. */
export function breakDownEForms(rootFields: Fields, tree: FormFieldTreeService): EFormSummaryPage[] {
  const sections = displaySummary(rootFields) ? (findContainer(rootFields)?.fieldGroup ?? []) : [];
  return getDisplayedPages(getGlobalFieldGroups(sections)).map(({ sectionID, fieldGroup }, page) => ({
    page,
    sectionID,
    fields: processFieldGroup(fieldGroup, tree),
  }));
}

function getGlobalFieldGroups(sections: readonly FormlyFieldConfig[]): SectionContent[] {
  return sections.flatMap(section =>
    section.fieldGroup?.length ? { sectionID: sectionIdOf(section), fieldGroup: section.fieldGroup } : [],
  );
}

function getDisplayedPages(pages: SectionContent[]): SectionContent[] {
  return pages.filter(({ fieldGroup }) => fieldGroup.some(isVisibleSubSection));
}

/** Each field stands under the label of its outermost labelled ancestor. Groups with the same title are one. */
function processFieldGroup(fields: FormlyFieldConfig[], tree: FormFieldTreeService): EFormSummaryFieldGroup[] {
  const groups = new Map<string | undefined, EFormSummaryFieldGroup>();

  function groupOf(titleFieldsGroup: string | undefined): EFormSummaryFieldGroup {
    const group = groups.get(titleFieldsGroup) ?? { titleFieldsGroup, fieldsGroup: [], deletions: [] };
    groups.set(titleFieldsGroup, group);
    return group;
  }

  function visit(field: LiveField, inheritedTitle?: string): void {
    if (field.hide || field._hide) {
      return;
    }
    const title =
      inheritedTitle ||
      textOrNull(field.props?.label) ||
      (field.type === 'fileUpload' ? UPLOADED_DOCUMENTS_TITLE : undefined);
    const deletions = deletionsOf(tree, field);
    if (deletions.length > 0) {
      groupOf(title).deletions.push(...deletions);
      return;
    }
    if (isListed(field)) {
      groupOf(title).fieldsGroup.push(field);
    }
    field.fieldGroup?.forEach(child => visit(child, title));
  }

  fields.forEach(field => visit(field));
  return [...groups.values()];
}

/** The key "ef.iItem" is that of the contraceptive field, which has no wrapper. */
function isListed({ wrappers, key, type, props, formControl }: FormlyFieldConfig): boolean {
  const takesAnAnswer = (!!wrappers?.includes('eFormsFieldWrapper') || key === 'ef.iItem') && type !== 'help';
  return takesAnAnswer && !!(props?.required || formControl?.value || formControl?.invalid);
}

function isVisibleSubSection({ wrappers, hide }: FormlyFieldConfig): boolean {
  return !hide && !!wrappers?.includes('eFormsSubSection');
}

function findContainer(rootFields: Fields): FormlyFieldConfig | undefined {
  return rootFields?.find(({ type }) => type === 'eFormsSection');
}
