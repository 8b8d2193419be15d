import { Injectable, NgZone, type OnDestroy, inject } from '@angular/core';
import { Subscription, fromEvent, merge } from 'rxjs';
import { noteInput, renewBudget, stopScripts } from './interpreter/budget';
import { limitDataWalks } from './interpreter/data-walks';

/** A page that slides away still exists while the next one opens. */
let holders = 0;
let limits = Subscription.EMPTY;

/** The time in which a form is open. Afterwards the built-ins are as before, and none of its scripts runs any more. */
@Injectable()
export class OpenForm implements OnDestroy {
  private readonly zone = inject(NgZone);

  constructor() {
    this.hold();
  }

  ngOnDestroy(): void {
    release();
  }

  /** For work on the form's data that outlasts the page. */
  async keepOpenUntil(end: Promise<unknown>): Promise<void> {
    this.hold();
    await end.finally(release);
  }

  private hold(): void {
    if (holders++ === 0) {
      renewBudget();
      const inputs = merge(...['input', 'click'].map(name => fromEvent(document, name, { capture: true })));
      limits = this.zone.runOutsideAngular(() => inputs.subscribe(noteInput));
      limits.add(limitDataWalks());
    }
  }
}

function release(): void {
  if (--holders === 0) {
    limits.unsubscribe();
    stopScripts();
  }
}
