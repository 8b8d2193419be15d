import { buildAddress } from './build-address';

const BASE = 'https://gateway.velora.example/main/';

describe('buildAddress', () => {
  it('encodes each segment, so that an identifier stays one segment', () => {
    expect(buildAddress(BASE, ['v1', 'members', '85031500293', 'refunds', 'a+b/c=?#'])).toBe(
      `${BASE}v1/members/85031500293/refunds/a%2Bb%2Fc%3D%3F%23`,
    );
  });

  it('keeps the order of the query, joins lists with a bare comma and leaves out absent values', () => {
    const query = {
      refundType: 'EAttest&x=1',
      niss: ['1,2', 3],
      begindate: undefined,
      offset: null,
      page: 0,
      all: false,
    };
    expect(buildAddress(BASE, ['v1'], query)).toBe(
      `${BASE}v1?refundType=EAttest%26x%3D1&niss=1%2C2,3&page=0&all=false`,
    );
    expect(buildAddress(BASE, ['v1'], { offset: undefined })).toBe(`${BASE}v1`);
  });

  it.each(['.', '..'])('refuses "%s" as an identifier: it would change the path', id => {
    expect(() => buildAddress(BASE, ['v1', 'documents', id])).toThrow();
  });
});
