import { UNKNOWN_GATEWAY_ERROR, isOutage } from './gateway-error';

describe('isOutage', () => {
  const refusal = { httpCode: '401', httpMessage: 'No', moreInformation: [{ errorCode: 'INV_SESSION' }] };
  const wrap = (moreInformation: unknown) => ({ ...UNKNOWN_GATEWAY_ERROR, moreInformation });

  it.each([
    ['no answer', UNKNOWN_GATEWAY_ERROR, true],
    ['a gateway in trouble', { ...refusal, httpCode: '503' }, true],
    ['a refusal', refusal, false],
    ['no token to send', wrap(new Error('NOT_AN_AUTHORIZED_ACTION')), false],
    ['a failure of the app itself', new Error('UUID or TOKENS are undefined'), false],
    ['a text that is no record', 'Error no token', false],
  ])('judges %s, wrapped or as JSON too', (_, failure, expected) => {
    expect(isOutage(failure)).toBe(expected);
    if (!(failure instanceof Error)) {
      expect([wrap(failure), JSON.stringify(wrap(failure))].map(isOutage)).toEqual([expected, expected]);
    }
  });
});
