/*
 * Checks silencePlainLog with a fake console, for both values of the production flag.
 */
import { environment } from '../config/environment';
import { silencePlainLog } from './silence-plain-log';

describe('silencePlainLog', () => {
  afterEach(() => {
    // The flag sits on a shared object and would otherwise leak into later tests.
    environment.production = false;
    vi.unstubAllGlobals();
  });

  it.each([
    [true, 0],
    [false, 1],
  ])('with production %s lets %i plain line through, and every error', (production, lines) => {
    const [log, error] = [vi.fn(), vi.fn()];
    vi.stubGlobal('console', { log, error });
    environment.production = production;
    silencePlainLog();
    console.log('plain');
    console.error('error');
    expect([log.mock.calls.length, error.mock.calls.length]).toEqual([lines, 1]);
  });
});
