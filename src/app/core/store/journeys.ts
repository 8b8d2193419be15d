import { DestroyRef, Injectable, NgZone, inject } from '@angular/core';
import { moveToPhoneClock } from '../rules/belgian-time';

/**
 * Keeps the dates in memory right when the phone changes its time zone. Each shows Belgium's day and hour only on the
 * clock that the phone had when it was read (see `belgian-time.ts`), so it is moved to the new clock.
 */
@Injectable({ providedIn: 'root' })
export class Journeys {
  private readonly holders = new Set<() => unknown>();
  private zone = currentZone();
  private offsets = currentOffsets();

  constructor() {
    // A web view does not announce the change. Angular emits this before any code of the app runs, so no date is read on
    // the new clock until the earlier ones have been moved to it.
    inject(NgZone).onUnstable.subscribe(() => this.followPhone());
  }

  /** For a class that holds records with dates. Its constructor calls this, with `() => ({ ...this })` for all its fields. */
  keepDates(read: () => unknown): void {
    this.holders.add(read);
    inject(DestroyRef).onDestroy(() => this.holders.delete(read));
  }

  private followPhone(): void {
    const offsets = currentOffsets();
    if (offsets === this.offsets) {
      return;
    }
    // The loop also reaches what is added meanwhile, and a date that several records share is moved only once.
    const values = new Set([...this.holders].map(read => read()));
    for (const value of values) {
      if (value instanceof Date) {
        moveToPhoneClock(value, this.zone);
      } else {
        membersOf(value).forEach(member => values.add(member));
      }
    }
    this.zone = currentZone();
    this.offsets = offsets;
  }
}

function currentZone(): string {
  return new Intl.DateTimeFormat().resolvedOptions().timeZone;
}

/** Winter's and summer's, so that summer time changes nothing. Asking for the zone itself would be too slow for every tap. */
function currentOffsets(): string {
  return [0, 6].map(month => new Date(2026, month).getTimezoneOffset()).join();
}

/** Of records, lists and maps only, because an object of a class can lead to the whole app. No getter is run. */
function membersOf(value: unknown): unknown[] {
  if (value instanceof Map) {
    return [...value.values()];
  }
  const isData = Array.isArray(value) || (!!value && Object.getPrototypeOf(value) === Object.prototype);
  return isData ? Object.values(Object.getOwnPropertyDescriptors(value)).map(member => member.value) : [];
}
