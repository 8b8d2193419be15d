/*
 * Runs maskPersonalData over three tables of texts: some that hold a secret, passwords inside JSON
 * at two depths, and harmless texts that must come back unchanged. The first table uses
 * `toContain`, so it pins the masked part only; the other two compare whole strings.
 */
import { maskPersonalData } from './mask-personal-data';

/** JSON nested twice inside JSON strings, which is how gateway failures appear in a log line. */
const nested = (record: object) => JSON.stringify({ a: JSON.stringify({ b: JSON.stringify(record) }) });

describe('maskPersonalData', () => {
  // The last row has no closing quote, yet its result has one: the replacement writes its own pair
  // of quotes around the asterisks.
  it.each([
    ['GET /v2/members/85031500293/contacts', '/v2/members/***NISS***/contacts'],
    ['niss=85031500293,13050502169', 'niss=***NISS***,***NISS***'],
    ['q=%2285031500293%22', 'q=%22***NISS***%22'],
    ['85.03.15-002.93', '***NISS***'],
    ['iban BE68539007547034.', 'iban ***IBAN***.'],
    ['"BE68 5390 0754 7034"', '"***IBAN***"'],
    ['iban=BE68%205390%200754%207034&bic=X', 'iban=***IBAN***&bic=X'],
    ['NL91ABNA0417164300', '***IBAN***'],
    ['Authorization: Bearer eyJ.a-b_c.d, next', 'Authorization: Bearer ***, next'],
    ['/?code=abc&refreshtoken=d%3D&page=home', '/?code=***&refreshtoken=***&page=home'],
    ['to=velora%3A%2F%2Fsign-in%3Fcode%3Dabc', 'to=velora%3A%2F%2Fsign-in%3Fcode%3D***'],
    ['{"accessToken":{"data":"abc"},"niss":1}', '{"accessToken":"***","niss":1}'],
    ['{"pinCode":12345,"itsmeAccount":{"code":"abc"}}', '{"pinCode":"***","itsmeAccount":"***"}'],
    ['{"pwd":"cut off', '{"pwd":"***"'],
  ])('%s', (text, masked) => {
    expect(maskPersonalData(text)).toContain(masked);
  });

  // A value ending in a backslash is written as `\\"`; the closing quote must still count as the
  // end, or the mask would run on into the next field.
  it.each(['a"b', 'ends with \\', 'a\\"b', '{"x":"y"}', ''])(
    'masks the whole of the password %s at any depth',
    secret => {
      const record = { userId: 'x', pwd: secret, firebaseToken: secret, page: 'home' };
      const masked = { ...record, pwd: '***', firebaseToken: '***' };

      expect(maskPersonalData(JSON.stringify(record))).toBe(JSON.stringify(masked));
      // In the nested text three backslashes stand before each quote of the record, and the mask
      // must write back the same number.
      expect(maskPersonalData(nested(record))).toBe(nested(masked));
    },
  );

  // The timestamp and the phone number have thirteen digits, not eleven. "accessTokenDate" does
  // not end in "token", and the "code" in "postcode" follows a letter instead of a separator.
  it.each([
    '2024-03-05T10:15:00.123Z 1709630100123',
    '0032470123456',
    'b7e23ec2-9af0-4a1c-8d5e-0123456789ab',
    '{"code":"permission-denied","errorCode":"INV_TOKEN","accessTokenDate":"2024-03-05"}',
    'postcode=4000&errorCode=500',
  ])('does not mask what is needed for debugging: %s', text => {
    expect(maskPersonalData(text)).toBe(text);
  });
});
