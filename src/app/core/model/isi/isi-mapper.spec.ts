/*
 * Pins that a card's codes become image sources, and that an answer without a national number
 * gives no card.
 */
import { IsiMapper } from './isi-mapper';

describe('IsiMapper', () => {
  it('reads a card with its codes as image sources', () => {
    const card = { niss: '13050502169', givenName: 'Léa', gender: 'F', expiryDate: '2030-01-01', barcode: 'R0lG' };
    expect(IsiMapper.isiDtoToIsi(card)).toMatchObject({
      niss: '13050502169',
      firstName: 'Léa',
      sex: 'F',
      startDate: null,
      expiryDate: new Date('2030-01-01'),
      barcode: 'data:image/gif;base64,R0lG',
      dataMatrix: null,
    });
  });

  // The first answer has a card number but an empty national number, which shows that the national
  // number alone decides.
  it.each([[{ niss: '', cardNumber: '1' }], [{}], [null]])('finds no card in %j', answer => {
    expect(IsiMapper.isiDtoToIsi(answer)).toBeUndefined();
  });
});
