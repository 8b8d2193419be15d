import { Injectable, inject } from '@angular/core';
import { isValid } from 'date-fns';
import { Subject } from 'rxjs';
import { JsonDateParser } from '../rules/json-date-parser';
import { Journeys } from './journeys';

/**
 * Holds everything that the app remembers about the signed-in member, in one place, so that a sign-off clears all of
 * it.
 *
 * A service asks for a value once and keeps it:
 * `private readonly selectedMember = inject(MemberState).value<MemberData>('selected-member');`
 *
 * Each value is kept in memory and in the session storage, so that it survives a reload in a browser. State that does
 * not belong to a member, such as a link that waits for the sign-in, is kept elsewhere.
 *
 * `{ isSubject: true }` marks a value that says what a page is about, such as the selected member or the refund to show.
 * Set it at the tap that opens the page. From then on `PageSubjects` keeps it for that page.
 */
@Injectable({ providedIn: 'root' })
export class MemberState {
  private readonly values = new Map<string, MemberValue<unknown>>();
  private readonly allValues: MemberValue<unknown>[] = [];
  private readonly cleaners: (() => void)[] = [];
  private readonly sessionEnds = new Subject<void>();
  private session = 0;

  /** The values that say what a page is about, for `PageSubjects`. */
  readonly subjects: MemberValue<unknown>[] = [];
  /** Emits a subject each time a service reads it. */
  readonly subjectReads = new Subject<MemberValue<unknown>>();

  /** For requests whose answer is stored: `takeUntil(this.memberState.sessionEnd)` drops one that comes too late. */
  readonly sessionEnd = this.sessionEnds.asObservable();

  constructor() {
    inject(Journeys).keepDates(() => this.allValues.map(value => value.get()));
  }

  /** Incremented when a session ends. Work that began in an earlier session must not store anything. */
  get sessionNumber(): number {
    return this.session;
  }

  /** Returns the value stored under `key`. Two calls with the same key return the same object. */
  value<T>(key: string, options: MirrorOptions<T> = {}): MemberValue<T> {
    const known = this.values.get(key) ?? this.observe(new MirroredValue<T>(key, options), options);
    this.values.set(key, known as MemberValue<unknown>);
    return known as MemberValue<T>;
  }

  /** A value that is never written to the session storage, so a reload loses it. Each call makes a new one. */
  inMemory<T>(options: ValueOptions = {}): MemberValue<T> {
    let current: T | null = null;
    const set = (value: T | null) => void (current = value ?? null);
    return this.observe({ get: () => current, set, clear: () => set(null) }, options);
  }

  /** For state that is not a plain value, such as an active subscription. */
  onClear(cleaner: () => void): void {
    this.cleaners.push(cleaner);
  }

  /** Ends the session, so that requests still in flight can no longer store anything. `clearAll` does this too. */
  endSession(): void {
    this.session++;
    this.sessionEnds.next();
  }

  /**
   * The whole session storage is cleared, because after a reload some services have not registered their values yet.
   */
  clearAll(): void {
    this.endSession();
    this.allValues.forEach(value => value.clear());
    this.cleaners.forEach(cleaner => cleaner());
    sessionStorage.clear();
  }

  private observe<T>(value: MemberValue<T>, { isSubject }: ValueOptions): MemberValue<T> {
    const subject = value as MemberValue<unknown>;
    this.allValues.push(subject);
    if (!isSubject) {
      return value;
    }
    this.subjects.push(subject);
    return {
      get: () => {
        this.subjectReads.next(subject);
        return value.get();
      },
      set: changed => value.set(changed),
      clear: () => value.clear(),
    };
  }
}

/** A value that is null again after the sign-off. */
export interface MemberValue<T> {
  get(): T | null;
  set(value: T | null): void;
  clear(): void;
}

export interface ValueOptions {
  /** Whether this is something that a page is about. */
  isSubject?: boolean;
}

export interface MirrorOptions<T> extends ValueOptions {
  /** Gives the form of the value that may be written to the session storage, for example without its secrets. */
  toStored?: (value: T) => unknown;
}

class MirroredValue<T> implements MemberValue<T> {
  private current: T | null;

  constructor(
    private readonly key: string,
    private readonly options: MirrorOptions<T>,
  ) {
    this.current = JsonDateParser.parse<T>(sessionStorage.getItem(key));
  }

  get(): T | null {
    return this.current;
  }

  set(value: T | null): void {
    this.current = value;
    if (value === null || value === undefined) {
      sessionStorage.removeItem(this.key);
      return;
    }
    sessionStorage.setItem(this.key, JSON.stringify(this.options.toStored?.(value) ?? value, withLocalDates));
  }

  clear(): void {
    this.set(null);
  }
}

/** A date keeps its day and hour if the phone is in another time zone when it is read again. */
function withLocalDates(this: Record<string, unknown>, key: string, value: unknown): unknown {
  const date = this[key];
  if (!(date instanceof Date) || !isValid(date)) {
    return value;
  }
  const localTimeAsUtc = new Date(+date - date.getTimezoneOffset() * 60_000);
  return localTimeAsUtc.toISOString().replace('Z', '');
}
