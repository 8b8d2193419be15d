// Small words in which the sample forms are written. What they give is plain JSON, as the gateway sends it.

export type Field = Record<string, unknown>;

export interface SampleForm {
  id: number;
  label: string;
  /** A form without a thematic is in no list: only a chain leads to it. */
  thematic?: string;
  description?: string;
  keywords?: string[];
  draftDisabled?: boolean;
  displaySummary?: boolean;
  /** The document is sent without its model. */
  lacksModel?: boolean;
  fields: Field[];
  /** Values of the form that the fund already knows. */
  prefill?: (known: Record<string, unknown>) => Record<string, unknown>;
  /** The forms to fill after this one. The gateway prepares a document for those that have `values`. */
  chain?: (values: Record<string, unknown>) => { formId: number; values?: Record<string, unknown> }[];
}

export function script(body: string, argumentNames = ['field']): Field {
  return { eFormsSerializedFunction: { argumentNames, body } };
}

/** The app looks for the sections in the second field. */
export function sections(...fieldGroup: Field[]): Field[] {
  return [{ wrappers: ['eFormsTitleDocument'] }, { type: 'eFormsSection', fieldGroup }];
}

export function section(id: string, fieldGroup: Field[], rest: Field = {}): Field {
  return { ...rest, props: { id, ...(rest['props'] as Field) }, fieldGroup };
}

export function subSection(props: Field, fieldGroup: Field[], rest: Field = {}): Field {
  return { wrappers: ['eFormsSubSection'], props, fieldGroup, ...rest };
}

export function field(type: string, name: string, label: string, props: Field = {}, rest: Field = {}): Field {
  return { type, key: `ef.${name}`, props: { label, ...props }, ...rest };
}

/** A field that must be filled, with the message that asks for it. */
export function required(message: string, one: Field): Field {
  return {
    ...one,
    props: { ...(one['props'] as Field), required: true },
    validation: { messages: { required: message } },
  };
}

export function shownIf(condition: string, one: Field): Field {
  return { ...one, expressions: { ...(one['expressions'] as Field), hide: script(`return !(${condition});`) } };
}

export function text(label: string, props: Field = {}): Field {
  return { wrappers: ['eFormsText'], props: { label, ...props } };
}

export function options(labels: Record<string, string>): Field {
  return { options: Object.entries(labels).map(([value, label]) => ({ value, label })) };
}

export const YES_OR_NO = options({ O: 'Oui', N: 'Non' });

export function day(name: string, label: string, props: Field = {}): Field {
  return field('datetime', name, label, { placeholder: 'jj/mm/aaaa', ...props });
}

export function iban(name: string, label: string): Field {
  const account = field(
    'input',
    name,
    label,
    { placeholder: 'BE00 0000 0000 0000' },
    { validators: { validation: ['iban'] } },
  );
  return required('Indiquez un numéro de compte.', account);
}

/** The summary offers a preview only for the files of a field that stands under no title. */
export function upload(name: string, invisibleLabel: string, partNumber: number): Field {
  const uploadData = { id: `annexDefinition${partNumber}`, max: 3, uploadDefinitions: [{ domain: 5, partNumber }] };
  return field('fileUpload', name, '', { invisibleLabel, uploadData });
}
