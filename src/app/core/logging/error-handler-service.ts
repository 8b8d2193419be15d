import { type ErrorHandler, Injectable } from '@angular/core';
import { BehaviorSubject, type Observable } from 'rxjs';
import { Logger } from './logger';

/** Angular's error handler: it receives every uncaught error and passes it on to the root screen. */
@Injectable({ providedIn: 'root' })
export class ErrorHandlerService implements ErrorHandler {
  private readonly newUnexpectedError = new BehaviorSubject<unknown>(null);

  handleError(error: unknown): void {
    if (!error) {
      return;
    }
    Logger.error(error);
    this.newUnexpectedError.next(error);
  }

  /** A new subscriber first receives the latest error, or an empty value. */
  getNewUnexpectedErrorNotifier(): Observable<unknown> {
    return this.newUnexpectedError;
  }
}
