/*
 * Checks that the handler logs an error once and keeps it for a subscriber who arrives afterwards.
 */
import { ErrorHandlerService } from './error-handler-service';
import { Logger } from './logger';

describe('ErrorHandlerService', () => {
  it('logs an uncaught error and replays it to later subscribers', () => {
    const logError = vi.spyOn(Logger, 'error').mockImplementation(() => undefined);
    const handler = new ErrorHandlerService();
    const error = new TypeError('x is undefined');
    const seen: unknown[] = [];

    handler.handleError(error);
    // An empty error must neither be logged nor replace the stored one, hence the single entry in
    // both expectations.
    handler.handleError(null);
    handler.getNewUnexpectedErrorNotifier().subscribe(latest => seen.push(latest));

    expect(seen).toEqual([error]);
    expect(logError.mock.calls).toEqual([[error]]);
  });
});
