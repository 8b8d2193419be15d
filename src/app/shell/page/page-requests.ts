import { DestroyRef, inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import {
  type Observable,
  Subject,
  catchError,
  concatMap,
  defer,
  filter,
  finalize,
  from,
  identity,
  isObservable,
  takeUntil,
} from 'rxjs';
import { Logger } from '@core/logging/logger';
import { LockState } from '@core/store/lock-state';
import { MemberState } from '@core/store/member-state';
import type { ValidationData } from '@ui/templates/validation/validation-data';
import { ErrorCardsService } from '../modal-pages/error-cards-service';
import { LateWrites, type Receipt } from './late-writes';
import { PageSubjects } from './page-subjects';

export type PageRequest<T> = Observable<T> | Promise<T>;

export interface LoadOptions<T> {
  /** The whole log line of a failure: "HomePage - init() - err". */
  label: string;
  /** Called with true at once, and with false when the request and its `next` or `error` have ended, however they end. */
  setLoading?: (isLoading: boolean) => unknown;
  /** Called for each answer. A promise that it returns is awaited. */
  next?: (answer: T) => unknown;
  /** What the member sees of a failure, which has been logged already. A promise that it returns is awaited. */
  error?: (failure: unknown) => unknown;
}

export interface SubmitOptions<T> extends LoadOptions<T> {
  /** For toggles and the like: this write neither waits for another one nor holds one up. */
  isIndependent?: boolean;
  /**
   * For every request that changes something at the fund: what follows the unlock when the app has locked before `next`
   * ended. The page is gone by then. Without a receipt it opens again, and is to show what the fund has.
   */
  receipt?: (answer: T) => Receipt | undefined;
  /**
   * What the member reads about a failure of such a request when the app has locked, or they have left the page. Without
   * it, the general error card explains the failure.
   */
  refusal?: (failure: unknown) => ValidationData;
}

/** The reads and writes of one page. Pages use it through `load` and `submit` of `BasePage`, which describe it. */
export class PageRequests {
  private readonly destroyRef = inject(DestroyRef);
  private readonly errorCardsService = inject(ErrorCardsService);
  private readonly lateWrites = inject(LateWrites);
  private readonly lockState = inject(LockState);
  private readonly memberState = inject(MemberState);
  private readonly pageSubjects = inject(PageSubjects);
  private readonly visit = this.pageSubjects.current;
  private readonly droppedLoads = new Subject<string>();
  private readonly runningLoads = new Set<string>();

  isSubmitting = false;

  constructor(private readonly isPageOnScreen: () => boolean) {}

  load<T>(request: PageRequest<T>, { label, setLoading, next, error }: LoadOptions<T>): void {
    // The older load ends its loading state first, so that it cannot end the new one.
    this.dropLoad(label);
    this.runningLoads.add(label);
    setLoading?.(true);
    from(request)
      .pipe(
        concatMap(async answer => this.pageSubjects.runFor(this.visit, () => next?.(answer))),
        catchError(failure => {
          Logger.failure(label, failure);
          return logFailureOf(label, () => this.pageSubjects.runFor(this.visit, () => error?.(failure)));
        }),
        takeUntil(this.droppedLoads.pipe(filter(dropped => dropped === label))),
        takeUntil(this.memberState.sessionEnd),
        takeUntilDestroyed(this.destroyRef),
        finalize(() => {
          this.runningLoads.delete(label);
          setLoading?.(false);
        }),
      )
      .subscribe();
  }

  loadOnTap<T>(ask: () => PageRequest<T>, options: LoadOptions<T>): void {
    if (!this.runningLoads.has(options.label)) {
      this.load(defer(ask), options);
    }
  }

  dropLoad(label: string): void {
    this.droppedLoads.next(label);
  }

  submit<T>(send: () => PageRequest<T>, options: SubmitOptions<T>): void {
    if (options.isIndependent) {
      this.write(send, options).subscribe();
    } else if (!this.isSubmitting) {
      this.isSubmitting = true;
      this.write(send, options)
        .pipe(finalize(() => (this.isSubmitting = false)))
        .subscribe();
    }
  }

  private write<T>(send: () => PageRequest<T>, options: SubmitOptions<T>): Observable<void> {
    const { label, setLoading, next, error, receipt, refusal } = options;
    const session = this.memberState.sessionNumber;
    const handle = async (handler: () => unknown) => {
      await logFailureOf(
        label,
        () => session === this.memberState.sessionNumber && this.pageSubjects.runFor(this.visit, handler),
      );
      // Only then is it known whether the member can have read what the handler has shown.
      await this.lockState.untilMemberIsBack();
    };

    return defer(() => {
      setLoading?.(true);
      const request = send();
      // The later steps of a chain of requests must not write for a member who has signed off.
      return isObservable(request) ? request.pipe(takeUntil(this.memberState.sessionEnd)) : request;
    }).pipe(
      concatMap(async answer => {
        const isPageLeft = !this.isPageOnScreen();
        await handle(() => next?.(answer));
        await handle(() => this.lateWrites.keepIfLocked(() => receipt?.(answer)));
        await handle(() => receipt && isPageLeft && this.lateWrites.takenAfterLeave.next());
      }),
      catchError(async failure => {
        Logger.failure(label, failure);
        const isPageLeft = !this.isPageOnScreen();
        const isAnnounced = this.errorCardsService.isAnnounced(failure);
        await handle(() => error?.(failure));
        // The lock can also close the card that `error` has opened.
        const isUnexplained = isPageLeft || this.lockState.isLocked();
        await handle(() => receipt && isUnexplained && this.lateWrites.explainFailure(isAnnounced, refusal?.(failure)));
      }),
      finalize(() => setLoading?.(false)),
      receipt ? this.lateWrites.follow() : identity,
    );
  }
}

async function logFailureOf(label: string, handler: () => unknown): Promise<void> {
  try {
    await handler();
  } catch (failure) {
    Logger.failure(label, failure);
  }
}
