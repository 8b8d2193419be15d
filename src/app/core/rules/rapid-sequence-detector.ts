import { Injectable, InjectionToken, type OnDestroy, inject } from '@angular/core';
import { BehaviorSubject, type Observable, filter, map, tap } from 'rxjs';

/** How many events make a sequence. */
export const SEQUENCE_SIZE = new InjectionToken<number>('sequenceSize');
/** The pause, in milliseconds, after which the count starts again. */
export const DELAY = new InjectionToken<number>('delay');

/** Recognises events that follow each other quickly, such as taps. A screen that needs one provides its own. */
@Injectable()
export class RapidSequenceDetector implements OnDestroy {
  private readonly sequenceSize = inject(SEQUENCE_SIZE);
  private readonly delay = inject(DELAY);
  private readonly counter = new BehaviorSubject(0);
  private resetTimer?: ReturnType<typeof setTimeout>;

  constructor() {
    if (this.sequenceSize < 1 || this.delay < 1) {
      throw new Error('Invalid value for sequenceSize or delay (<1)');
    }
  }

  triggerEvent(): void {
    clearTimeout(this.resetTimer);
    this.resetTimer = setTimeout(() => this.counter.next(0), this.delay);
    this.counter.next(this.counter.value + 1);
  }

  /** One empty value for each complete sequence. */
  sequence$(): Observable<void> {
    return this.counter.pipe(
      filter(count => count >= this.sequenceSize),
      tap(() => this.reset()),
      map(() => undefined),
    );
  }

  ngOnDestroy(): void {
    clearTimeout(this.resetTimer);
    this.counter.complete();
  }

  private reset(): void {
    clearTimeout(this.resetTimer);
    this.counter.next(0);
  }
}
