import { Injectable, inject } from '@angular/core';
import { Router } from '@angular/router';
import { BehaviorSubject, type MonoTypeOperatorFunction, Subject, defer, filter, finalize, firstValueFrom } from 'rxjs';
import type { ButtonActionData } from '@core/model/app/button-action';
import { LockState } from '@core/store/lock-state';
import { MemberState } from '@core/store/member-state';
import { PageChanges } from '@ui/page-changes';
import type { ValidationData } from '@ui/templates/validation/validation-data';
import { DialogService } from '../modal-pages/dialog-service';
import { ErrorCardsService } from '../modal-pages/error-cards-service';
import { AppService } from './app-service';

/** How a member learns after the unlock that the fund has taken their request. */
export interface Receipt {
  /** Shown over the home page. */
  result?: ValidationData;
  /** Opens in place of the page that the lock interrupted, which would send the request again. Without it, home stays. */
  page?: string;
}

/** What became of a write: a text of its own, or else a failure that the general error card explains. */
interface Result {
  text?: ValidationData;
}

/**
 * Writes that the lock overtakes: their answer comes behind it, or it closes their confirmation. The unlock waits for
 * them to end, so that the home page can say what became of them, and reopens the page of a request that failed.
 */
@Injectable({ providedIn: 'root' })
export class LateWrites {
  private readonly appService = inject(AppService);
  private readonly dialogService = inject(DialogService);
  private readonly errorCardsService = inject(ErrorCardsService);
  private readonly lockState = inject(LockState);
  private readonly memberState = inject(MemberState);
  private readonly pageChanges = inject(PageChanges);
  private readonly results = this.memberState.inMemory<Result[]>();
  private readonly router = inject(Router);
  private readonly underWay = new BehaviorSubject(0);

  /** Emits when the fund has taken a change whose page was no longer on screen. See `readAgainAfterLateWrites`. */
  readonly takenAfterLeave = new Subject<void>();

  /** Makes `untilEnded` wait for this write. */
  follow<T>(): MonoTypeOperatorFunction<T> {
    return write =>
      defer(() => {
        this.underWay.next(this.underWay.value + 1);
        return write.pipe(finalize(() => this.underWay.next(this.underWay.value - 1)));
      });
  }

  /** The wait is bounded by the time-out of the requests. */
  async untilEnded(): Promise<void> {
    await firstValueFrom(this.underWay.pipe(filter(count => count === 0)));
  }

  /** For a write that has succeeded. In an open app its page has told the member already. */
  keepIfLocked(buildReceipt: () => Receipt | undefined): void {
    const receipt = this.lockState.isLocked() && buildReceipt();
    if (receipt) {
      this.appService.savePageOnPause(receipt.page ?? null);
      if (receipt.result) {
        this.keep({ text: receipt.result });
      }
    }
  }

  /**
   * Says that the fund has taken a request. A phone that was asleep delivers the answer together with the link that woke
   * it, and the link's page closes the dialog unread, so it opens again over that page. `open` shows a dialog of the
   * page's own at first, whose buttons must not open another page themselves.
   */
  async showTaken(
    result: ValidationData,
    open = () => this.dialogService.openValidationModal(result),
  ): Promise<ButtonActionData | undefined> {
    const { sessionNumber } = this.memberState;
    const hasPageChanged = this.pageChanges.watch();
    const answer = await open();
    // A browser's back button closes the dialog too, but then the member has read it.
    const hasGoneBack = this.router.lastSuccessfulNavigation()?.trigger === 'popstate';
    if (!answer && hasPageChanged() && !hasGoneBack && sessionNumber === this.memberState.sessionNumber) {
      await this.dialogService.openValidationModal(result);
    }
    return answer;
  }

  /**
   * For a write that has failed without its page. The member reads about it once: on the card that announced it, or else
   * here, or after the unlock if the lock has closed what they were reading. Then the page opens again too, so that they
   * can try once more.
   */
  async explainFailure(isAnnounced: boolean, text?: ValidationData): Promise<void> {
    if (isAnnounced && (await this.errorCardsService.untilRead())) {
      return;
    }
    if (!this.lockState.isLocked()) {
      await (text ? this.dialogService.openValidationModal(text) : this.errorCardsService.showGeneralError());
    }
    if (this.lockState.isLocked()) {
      this.keep({ text });
    }
  }

  /** A result that the next lock closes stays, and is shown again. */
  async showResults(): Promise<void> {
    for (let result = this.results.get()?.[0]; result; result = this.results.get()?.[0]) {
      await (result.text
        ? this.dialogService.openValidationModal(result.text)
        : this.errorCardsService.showGeneralError());
      if (this.lockState.isLocked()) {
        return;
      }
      this.results.set(this.results.get()?.filter(other => other !== result) ?? null);
    }
  }

  private keep(result: Result): void {
    this.results.set([...(this.results.get() ?? []), result]);
  }
}
