/*
 * Checks what `Logger` passes to a fake monitor and to the silenced console: the kind of call, the
 * joined text and the masking.
 */
import { type LogMonitor, Logger, SeverityLevel } from './logger';

describe('Logger', () => {
  const monitor = { trackException: vi.fn(), trackTrace: vi.fn() } satisfies LogMonitor;
  const consoleError = vi.spyOn(console, 'error').mockImplementation(() => undefined);
  ['info', 'warn', 'log'].forEach(output => vi.spyOn(console, output as 'log').mockImplementation(() => undefined));

  beforeEach(() => {
    vi.clearAllMocks();
    // The monitor is a static field, so it is shared by all tests here.
    Logger.setMonitoringService(monitor);
  });

  it('sends an error as one exception with the joined text, without personal data', () => {
    Logger.error('Page - init() - err', '{"niss":"85031500293"}', null, {});

    // `null` becomes empty text, which leaves two commas in a row.
    expect(monitor.trackException.mock.calls).toEqual([
      [new Error('Page - init() - err,{"niss":"***NISS***"},,[object Object]')],
    ]);
    expect(consoleError.mock.calls.flat().join()).not.toContain('85031500293');
  });

  it('sends warnings and information as traces, and plain lines not at all', () => {
    Logger.warning('slow', 1);
    Logger.info('ready');
    Logger.log('tapped');

    expect(monitor.trackTrace.mock.calls).toEqual([
      ['slow,1', SeverityLevel.Warning],
      ['ready', SeverityLevel.Information],
    ]);
    expect(monitor.trackException).not.toHaveBeenCalled();
  });

  it('never fails', () => {
    // An object without a prototype has no `toString`, so `String()` throws and the logger must
    // fall back to `toJson`.
    expect(() => Logger.error(Object.create(null), Symbol('x'))).not.toThrow();
  });
});
