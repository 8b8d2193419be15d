import type { FormlyConfig, FormlyFieldConfig } from '@ngx-formly/core';

/** Formly never looks at what lies inside these. */
const WRAPPERS_WITHOUT_CONTENT: readonly unknown[] = ['eFormsLink', 'eFormsText', 'eFormsTitleDocument'];

/** Throws on an unknown type or wrapper. Formly does too, but only when it draws that field, in the middle of a form. */
export function checkFieldNames(fields: readonly FormlyFieldConfig[], config: FormlyConfig): void {
  for (const { type, wrappers = [], fieldGroup = [] } of fields) {
    const end = wrappers.findIndex(name => WRAPPERS_WITHOUT_CONTENT.includes(name));
    (end < 0 ? wrappers : wrappers.slice(0, end)).forEach(name => checkName('wrapper', name, config.wrappers));
    if (end < 0 && type) {
      checkName('type', type, config.types);
      checkFieldNames(fieldGroup, config);
    }
  }
}

function checkName(kind: string, name: unknown, known: object): void {
  if (!Object.hasOwn(known, String(name))) {
    throw new Error(`The form definition names the unknown ${kind} "${name}"`);
  }
}
