import { Injectable } from '@angular/core';
import { type Observable, Subject } from 'rxjs';
import type { RetryChoice } from '../model/sign-in/retry-choice';

/**
 * Reports a time-out to the root screen, and carries the member's choice (retry or give up) back to the waiting
 * requests.
 */
@Injectable({ providedIn: 'root' })
export class TimeoutEventsService {
  private readonly timeoutEvent = new Subject<void>();
  private readonly userChoice = new Subject<RetryChoice>();

  getTimeoutEvent(): Observable<void> {
    return this.timeoutEvent.asObservable();
  }

  triggerTimeoutEvent(): void {
    this.timeoutEvent.next();
  }

  getUserChoice(): Observable<RetryChoice> {
    return this.userChoice.asObservable();
  }

  /** True while a request waits for the choice. */
  isChoiceAwaited(): boolean {
    return this.userChoice.observed;
  }

  triggerUserChoice(choice: RetryChoice): void {
    this.userChoice.next(choice);
  }
}
