/*
 * Checks the conversion of a document and the fallbacks for a date, scope or access that can't be
 * read.
 */
import { AffiliateDocumentMapper } from './affiliate-document-mapper';

describe('AffiliateDocumentMapper', () => {
  it('takes the type of a document as its title', () => {
    const dto = { id: 'a', scope: 'STRS', type: 'Attestation', creationDate: '2024-03-05', reference: 'R', niss: 'N' };

    expect(AffiliateDocumentMapper.affiliateDocumentDtoToAffiliateDocument(dto)).toEqual({
      id: 'a',
      scope: 'STRS',
      title: 'Attestation',
      creationDate: new Date('2024-03-05'),
      reference: 'R',
      niss: 'N',
    });
  });

  // The array is a trap: used as a property key, ['STRS'] turns into the text 'STRS', yet it must
  // not count as that scope. Lower case must not match either.
  it.each([{}, { creationDate: null, scope: 'strs' }, { creationDate: 'soon', scope: ['STRS'] }])(
    'gives %j an invalid date and no known scope',
    dto => {
      const { creationDate, scope } = AffiliateDocumentMapper.affiliateDocumentDtoToAffiliateDocument(dto);
      // `toEqual` takes NaN as equal to NaN, so the time shows that the date is invalid.
      expect([creationDate.getTime(), scope]).toEqual([NaN, 'UNKNOWN']);
    },
  );

  it.each([
    ['PRIVATE', 'private'],
    ['PUBLIC', 'public'],
    ['public', 'UNKNOWN'],
    [undefined, 'UNKNOWN'],
  ])('reads the access %s as %s', (access, expected) => {
    expect(AffiliateDocumentMapper.getAccessAffiliateDocument(access)).toBe(expected);
  });
});
