/*
 * Checks the format, the storage and the console output of RetentionLogger with a frozen clock.
 * The list of lines is static, so it is emptied before each test.
 */
import { RetentionLogger } from './retention-logger';

describe('RetentionLogger', () => {
  const logger = new RetentionLogger();
  const consoleWarn = vi.spyOn(console, 'warn').mockImplementation(() => undefined);

  beforeEach(() => {
    // Month 2 is March, and the 8 milliseconds are padded to two digits, "08".
    vi.useFakeTimers({ now: new Date(2024, 2, 5, 9, 4, 7, 8) });
    vi.spyOn(console, 'log').mockImplementation(() => undefined);
    RetentionLogger.logs.length = 0;
  });

  afterEach(() => vi.useRealTimers());

  it('keeps and prints a line with its local time', () => {
    logger.warning('slow', ' at page.ts');

    expect(RetentionLogger.logs).toEqual([
      { log: 'WARNING - 2024-03-05 09:04:07:08 - slow', stackTrace: ' at page.ts' },
    ]);
    expect(consoleWarn).toHaveBeenCalledWith('WARNING - 2024-03-05 09:04:07:08 - slow at page.ts');
  });

  it('starts again after 1000 lines', () => {
    Array.from({ length: 1000 }, (_, index) => logger.log(String(index)));
    expect(RetentionLogger.logs).toHaveLength(1000);

    logger.log('one more');
    expect(RetentionLogger.logs.map(({ log }) => log)).toEqual(['TRACE - 2024-03-05 09:04:07:08 - one more']);
  });
});
