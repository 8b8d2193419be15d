import { type ErrorHandler, Injectable } from '@angular/core';
import { BehaviorSubject, type Observable } from 'rxjs';
import { Logger } from './logger';

/** Receives every error that nobody caught, and hands it on to the root screen. */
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

  /** Begins with the latest error, or with nothing. */
  getNewUnexpectedErrorNotifier(): Observable<unknown> {
    return this.newUnexpectedError;
  }
}
