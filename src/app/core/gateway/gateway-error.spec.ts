/*
 * Checks how the status of a failure is found and judged in the shapes a caller may hold: bare,
 * wrapped or as JSON text.
 */
import { UNKNOWN_GATEWAY_ERROR, gatewayErrorOf, isOutage } from './gateway-error';

const refusal = { httpCode: '401', httpMessage: 'No', moreInformation: [{ errorCode: 'INV_SESSION' }] };
const wrap = (moreInformation: unknown) => ({ ...UNKNOWN_GATEWAY_ERROR, moreInformation });

describe('gatewayErrorOf', () => {
  it('finds the status in a failure that is bare, wrapped or written as JSON', () => {
    expect([refusal, wrap(refusal), JSON.stringify(wrap(refusal))].map(gatewayErrorOf)).toEqual([
      refusal,
      refusal,
      refusal,
    ]);
  });

  it('gives the wrapper when no token was sent', () => {
    // An `Error` has no `httpCode`, so the search inside finds nothing and falls back to the
    // wrapper itself.
    const failure = wrap(new Error('NOT_AN_AUTHORIZED_ACTION'));
    expect(gatewayErrorOf(failure)).toBe(failure);
  });

  it.each([new Error('offline'), 'a text', null, undefined])('gives nothing for %s', failure => {
    expect(gatewayErrorOf(failure)).toBeUndefined();
  });
});

describe('isOutage', () => {
  it.each([
    ['no answer', UNKNOWN_GATEWAY_ERROR, true],
    ['a gateway in trouble', { ...refusal, httpCode: '503' }, true],
    ['a refusal', refusal, false],
    ['no token to send', wrap(new Error('NOT_AN_AUTHORIZED_ACTION')), false],
    ['a failure of the app itself', new Error('UUID or TOKENS are undefined'), false],
    ['a text that is no record', 'Error no token', false],
  ])('classifies %s, also when it is wrapped or a JSON string', (_, failure, expected) => {
    expect(isOutage(failure)).toBe(expected);
    if (!(failure instanceof Error)) {
      // The wrapper's own code is "UNKNOWN", which alone would count as an outage. A wrapped 401
      // must still give false, so the answer has to come from the record inside.
      expect([wrap(failure), JSON.stringify(wrap(failure))].map(isOutage)).toEqual([expected, expected]);
    }
  });
});
