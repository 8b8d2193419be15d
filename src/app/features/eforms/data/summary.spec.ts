import { FormControl, Validators } from '@angular/forms';
import type { FormlyFieldConfig } from '@ngx-formly/core';
import { FormFieldTreeService } from '../fields/form-field-tree-service';
import { breakDownEForms } from './summary';
import { completeListLargeGroupItem } from './summary-rows';

const answer = (value: unknown, rest: object = {}): FormlyFieldConfig => ({
  type: 'input',
  wrappers: ['eFormsFieldWrapper'],
  formControl: new FormControl(value),
  ...rest,
});
const block = (label: unknown, fieldGroup: FormlyFieldConfig[], hide = false) => ({
  wrappers: ['eFormsSubSection'],
  props: { label: label as string },
  fieldGroup,
  hide,
});

function summaryOf(sections: FormlyFieldConfig[][], { displaySummary = true, canPreviewFiles = false } = {}) {
  const fieldGroup = sections.map((children, index) => ({ props: { id: `s${index}` }, fieldGroup: children }));
  const pages = breakDownEForms(
    [{}, { type: 'eFormsSection', model: { displaySummary }, fieldGroup }],
    new FormFieldTreeService(),
  );
  return completeListLargeGroupItem({ formLabel: 'Titre', ef: { _popNom: 'VAN <DER' }, pages, canPreviewFiles });
}

const rowOf = (field: FormlyFieldConfig, canPreviewFiles = false) =>
  summaryOf([[block('', [field])]], { canPreviewFiles })[1]?.rowsLargeData?.[0];

describe('the summary of a form', () => {
  const files = JSON.stringify({
    uploadedItems: [{ name: '2024-05-15' }, { name: ' ' }, { name: `<${'a'.repeat(29)}` }],
  });
  const cutName = `&lt;${'a'.repeat(26)}...`;

  it('names the person, and merges groups of the same title within a section only', () => {
    const groups = summaryOf([
      [block('A', [answer('1')]), block('B', [block('inner', [answer('2')])]), block('A', [answer('3')])],
      [block('hidden', [answer('4')], true)],
      [block('A', [answer('5'), answer('6', { _hide: true })])],
      [block({ fr: 'C' }, [answer('7')]), block(2024, [answer('8')])],
    ]);
    expect(
      groups.map(({ dividerTitle, rowsLargeData = [] }) => [
        dividerTitle,
        rowsLargeData[0].args?.sectionID,
        ...rowsLargeData.map(row => row.rightNormalGreyText),
      ]),
    ).toEqual([
      ['Titre', undefined, 'Van &lt;der'],
      ['A', 's0', '1', '3'],
      ['B', 's0', '2'],
      ['A', 's2', '5'],
      ['', 's3', '7'],
      ['2024', 's3', '8'],
    ]);
    expect(summaryOf([[block('A', [answer('1')])]], { displaySummary: false })).toHaveLength(1);
  });

  it.each<[unknown, object, string]>([
    ['poids <70 kg', {}, 'poids &lt;70 kg'],
    ['Bonjour\n<Anne>\n', { type: 'textarea' }, 'Bonjour<br>&lt;Anne&gt;'],
    ['12.10', {}, '12.10'],
    ['12345678901234567890', {}, '12345678901234567890'],
    [true, {}, ''],
    ['be68 539007547034ab', { validators: { validation: ['iban'] } }, 'be68 5390 0754 7034 ab'],
    [
      1,
      {
        type: 'select',
        props: {
          options: [
            { value: '1', label: 'non' },
            { value: 1, label: '<5' },
          ],
        },
      },
      '&lt;5',
    ],
    [
      false,
      { type: 'radio', props: { required: true, options: [{ value: false, label: '<b>Non</b>' }] } },
      '<b>Non</b>',
    ],
    ['{"firstAndLastName":" A B ","lastName":"x","firstName":"y"}', {}, 'A B'],
    ['{"lastName":"Martin","firstName":"Léa","name":"x"}', {}, 'Martin Léa'],
    ['{"a":1}', {}, '{"a":1}'],
    [files, { type: 'fileUpload' }, `2024-05-15<br><br>${cutName}`],
  ])('shows the value %j of the field %j as "%s"', (value, rest, text) => {
    expect(rowOf(answer(value, rest))?.rightNormalGreyText).toBe(text);
  });

  it.each([
    ['deleted', ['Sera supprimé']],
    ['kept', ['Nom']],
  ])('says of a block that is %s: %s', (state, labels) => {
    const deletableConfig = {
      deletionModelKey: 'state',
      deletionModelValue: 'deleted',
      deletedMessage: 'Sera supprimé',
    };
    const fields = [answer('Claire', { props: { label: 'Nom' } }), answer(state, { key: 'state', hide: true })];
    const contact = { ...block('', fields), props: { label: 'Contact', isDeletable: true, deletableConfig } };
    const [, { dividerTitle, rowsLargeData }] = summaryOf([[contact]]);
    expect([dividerTitle, rowsLargeData?.map(({ label }) => label)]).toEqual(['Contact', labels]);
  });

  it('underlines the files that can still be shown', () => {
    expect(rowOf(answer(files, { type: 'fileUpload' }), true)?.rightListMediumText).toEqual([
      '<u class="pointer">2024-05-15</u><br><br>',
      `<u class="pointer">${cutName}</u>`,
    ]);
  });

  it.each([
    ['400', { rightNormalGreyText: '400', rightSmallRedText: 'EFORMS-SUMMARY.CORRECT' }],
    [0, { rightSmallRedText: 'EFORMS-SUMMARY.COMPLETE' }],
  ])('marks the wrong answer %j, without which the form cannot be sent', (value, marked) => {
    const formControl = new FormControl(value, [Validators.min(10), Validators.max(100)]);
    expect(rowOf(answer(value, { formControl }))).toMatchObject(marked);
  });

  it('asks to complete a required field, and leaves out what takes no answer or has none', () => {
    expect(rowOf(answer(false, { props: { required: true } }))?.rightSmallRedText).toBe('EFORMS-SUMMARY.COMPLETE');
    const unlisted = [
      answer(0),
      answer('x', { type: 'help' }),
      answer('x', { wrappers: [] }),
      answer('x', { hide: true }),
    ];
    expect(unlisted.map(field => rowOf(field))).toEqual(unlisted.map(() => undefined));
  });

  it.each([
    [{ type: 'allergy', props: { label: 'Praticien' } }, 'SHARED.DRUG'],
    [{ props: { label: '', invisibleLabel: 'Attestation' }, name: 'x' }, 'Attestation'],
    [{ props: { label: 'Votre PRATICIEN' } }, 'SHARED.PRACTITIONER'],
    [{ id: 'formly_3_fileUpload_ef.annexDefinition1_0' }, 'SHARED.DOCUMENT'],
    [{ id: 'formly_3_radio_ef.consultType_0' }, 'SHARED.CONSULT-TYPE'],
    [{ id: 'formly_12_input_ef.x_3' }, 'SHARED.INFORMATION'],
  ])('labels the field %j as %s', (rest, label) => expect(rowOf(answer('x', rest))?.label).toBe(label));
});
