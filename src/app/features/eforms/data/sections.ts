import type { FormlyFieldConfig } from '@ngx-formly/core';

/**
 * A form is shown one section at a time. The sections are the children of one field, the container; scripts hide and
 * show them, so each question is answered from the fields as they are at that moment.
 */

const DECORATING_WRAPPERS: readonly unknown[] = [
  'eFormsHorizontalSeparator',
  'eFormsValidatorVisual',
  'eFormsLineBreak',
  'eFormsLabel',
];

export function sectionIdOf(section: FormlyFieldConfig | undefined): string | undefined {
  return section?.props?.['id'];
}

function getSectionIndex(id: string, container: FormlyFieldConfig | undefined): number | undefined {
  const index = container?.fieldGroup?.findIndex(child => sectionIdOf(child) === id) ?? -1;
  return index < 0 ? undefined : index;
}

export function getFirstSection(sections: readonly FormlyFieldConfig[] | undefined): string | undefined {
  return sectionIdOf(sections?.find(child => child.hide !== true && !isNotUsedSectionElement(child)));
}

export function findNextSectionId(container: FormlyFieldConfig | undefined, currentId: string): string | undefined {
  const index = getSectionIndex(currentId, container);
  return index === undefined ? undefined : getFirstSection(container?.fieldGroup?.slice(index + 1));
}

export function findPreviousSectionId(container: FormlyFieldConfig | undefined, currentId: string): string | undefined {
  const index = getSectionIndex(currentId, container);
  return index === undefined ? undefined : getFirstSection(container?.fieldGroup?.slice(0, index).reverse());
}

/** A separator or a heading between the sections. */
function isNotUsedSectionElement(field: FormlyFieldConfig): boolean {
  return !!sectionIdOf(field) && DECORATING_WRAPPERS.includes(field.wrappers?.[0]);
}
