/*
 * Checks the fallbacks for an offered form's texts, keywords and end date, and that a form's
 * definition isn't altered.
 */
import { EFormsMapper } from './e-forms-mapper';

describe('EFormsMapper', () => {
  // In the last case `lib` is an object, not text, so the label comes from `title`; an object as
  // `description` gives an empty text.
  it.each([
    [{}, { description: '', keywords: [], endDate: null }],
    [
      { description: null, keywords: {}, endDate: '' },
      { description: '', keywords: [], endDate: null },
    ],
    [
      { id: 411, description: 'Cure', keywords: ['thermes', null], endDate: '2024-03-05' },
      { id: 411, description: 'Cure', keywords: ['thermes'], endDate: new Date('2024-03-05') },
    ],
    [
      { lib: { fr: 'Cure' }, title: 'Cure thermale', description: { fr: 'Cure' } },
      { lib: 'Cure thermale', description: '' },
    ],
  ])('reads the offered form %j', (dto, expected) => {
    expect(EFormsMapper.eFormsDtoToEForms(dto)).toMatchObject(expected);
  });

  it('carries the definition and the values of a form as they are', () => {
    const form = [{ key: 'ef', hideExpression: 'model.a' }];
    const { jsonForm } = EFormsMapper.eFormsDocumentsDtoToDocumentsEForms({ id: '1', form, model: null });

    // `toBe` compares identity, so even an equal copy of the definition would fail.
    expect(jsonForm.form).toBe(form);
    expect(jsonForm.model).toBeNull();
  });
});
