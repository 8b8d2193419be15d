/*
 * Checks that toJson keeps the details of errors, leaves headers out and copes with values that
 * `JSON.stringify` drops or rejects.
 */
import { HttpErrorResponse, HttpHeaders, HttpRequest } from '@angular/common/http';
import { toJson } from './to-json';

describe('toJson', () => {
  it('writes the contents of an Error and of a failed HTTP response', () => {
    const failure = new HttpErrorResponse({
      status: 500,
      url: '/v2/members',
      error: { cause: new TypeError('broken') },
    });

    expect(JSON.parse(toJson(failure))).toMatchObject({
      status: 500,
      url: '/v2/members',
      error: { cause: { name: 'TypeError', message: 'broken' } },
    });
  });

  it('leaves headers out', () => {
    const headers = new HttpHeaders().set('Authorization', 'secret');

    expect(toJson(new HttpRequest('GET', '/v2/members', { headers }))).not.toContain('secret');
  });

  it('handles circular references and values that JSON cannot represent', () => {
    const record: Record<string, unknown> = { twice: [{ a: 1 }] };
    const error = Object.assign(new Error('self'), { record });
    // The same array appears twice but does not contain itself, so it must be written out both
    // times. Only an ancestor counts as circular.
    record['again'] = record['twice'];
    record['error'] = error;

    // The error's own field `record` comes before its name and message, because those two are
    // added after the spread.
    expect(toJson(record)).toBe(
      '{"twice":[{"a":1}],"again":[{"a":1}],"error":{"record":"[circular]","name":"Error","message":"self"}}',
    );
    expect(toJson(error)).toContain('"error":"[circular]"');
    // `JSON.stringify` returns undefined for undefined and for a symbol, so their `String` form is
    // used; the bigint becomes a quoted string.
    expect([undefined, 10n, Symbol('x')].map(toJson)).toEqual(['undefined', '"10"', 'Symbol(x)']);
  });
});
