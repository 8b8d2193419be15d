import { Injectable, inject } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';
import { CommunicationService } from '@core/gateway/communication-service';
import { firstGatewayDetail, gatewayErrorOf } from '@core/gateway/gateway-error';
import { TimeoutEventsService } from '@core/gateway/timeout-events-service';
import { Logger } from '@core/logging/logger';
import { ButtonAction } from '@core/model/app/button-action';
import { RetryChoice } from '@core/model/sign-in/retry-choice';
import { CurrentUserService } from '@core/store/current-user-service';
import { LockState } from '@core/store/lock-state';
import { MemberState } from '@core/store/member-state';
import { MultiModalBaseService } from '@ui/modal/multi-modal-base-service';
import { PageChanges } from '@ui/page-changes';
import type { ValidationData } from '@ui/templates/validation/validation-data';
import { DialogService } from './dialog-service';
import type { ErrorTagsData } from './error-tags-data';

const TECHNICAL_PROBLEM = '408';
const NO_CONNECTION: ValidationData = {
  pictogram: './assets/icons/icon_internet_error.svg',
  title: 'CONNECTION-PROBLEM.TITLE',
  text: 'CONNECTION-PROBLEM.TEXT',
  btnActionData: { action: ButtonAction.GO_BACK },
  primaryBottomBtnContent: 'SHARED.UNDERSTOOD',
};

/** These technical codes say nothing that a member could act on, so the root screen shows no card for them. */
export const SILENT_CODES = ['400', '404', '405', '409', '410'];
/** The root screen's card for these is made from the code in the gateway's detail. */
const REFUSAL_CODES = ['400', '401', '403', '424'];

interface ErrorCard {
  /** Such a card stays when the member is led to a sign-in page. */
  isRefusal: boolean;
  closed: Promise<void>;
}

/**
 * The cards that say what went wrong, whichever screen it happened on. They come one after the other.
 *
 * | card              | what closes it besides the member            | what follows                                       |
 * | technical problem | another page, the lock                       | "Réessayer" sends the waiting requests again, and  |
 * |                   |                                              | another page only the reads among them             |
 * | no connection     | another page, the lock                       | nothing: the page under it is the right one        |
 * | any other         | another page, unless it is a sign-in page    | the same                                           |
 */
@Injectable({ providedIn: 'root' })
export class ErrorCardsService {
  private readonly communicationService = inject(CommunicationService);
  private readonly currentUserService = inject(CurrentUserService);
  private readonly dialogService = inject(DialogService);
  private readonly lockState = inject(LockState);
  private readonly memberState = inject(MemberState);
  private readonly multiModalBaseService = inject(MultiModalBaseService);
  private readonly pageChanges = inject(PageChanges);
  private readonly timeoutEventsService = inject(TimeoutEventsService);
  private readonly translateService = inject(TranslateService);

  /** The card on screen and those that wait for its end, in this order, by what they say. */
  private readonly cards = new Map<string, ErrorCard>();
  private isAnnouncing = false;
  private wasClosedUnread = false;

  /** Call it soon after the start: without a connection it is too late to load a card. */
  async load(): Promise<void> {
    await Promise.all([
      import('./error-tags-modal-page'),
      import('./info-picto-text-modal-page'),
      import('./validation-modal-page'),
    ]);
  }

  showErrorConnectionModal(): void {
    void this.openErrorTagsDataModal({
      messageErrorTag: TECHNICAL_PROBLEM,
      messageOfError: 'TECHNICAL-PROBLEM.TITLE',
      messageOfErrorSecondPart: 'TECHNICAL-PROBLEM.TEXT',
    });
  }

  showNoConnection(): void {
    const open = () => this.dialogService.openValidationModal(NO_CONNECTION, { opensWhileLocked: true });
    void this.showOnce(NO_CONNECTION.title!, false, open);
  }

  openUpdateYourAppModal(): void {
    void this.openErrorTagsDataModal({
      messageErrorTag: '401',
      messageOfError: 'SHARED.NO-REACHABLE-INFORMATION',
      messageOfErrorSecondPart: 'FIRST-LOGIN.ERROR-CARDS.401_SECOND_PART',
      userId: this.currentUserService.getUser()?.userId,
    });
  }

  showGenericErrorLinkModal(link: string): void {
    void this.openErrorTagsDataModal({
      messageOfError: 'GENERIC-ERROR-PROBLEM.TITLE',
      messageOfErrorSecondPart: this.translateService.instant('GENERIC-ERROR-PROBLEM.LINK') + link,
    });
  }

  /**
   * Opens a general error card, unless a card about this failure is open already. Ends when the member has closed the
   * cards, so that a page may leave afterwards.
   */
  async showUnannouncedFailure(failure: unknown): Promise<void> {
    await (isUnannounced(failure) ? this.showGeneralError() : this.untilClosed());
  }

  async showGeneralError(): Promise<void> {
    await this.openErrorTagsDataModal({
      messageOfError: 'SHARED.ERROR-OCCURED',
      messageOfErrorSecondPart: 'SHARED.TRY-AGAIN-AND-CONTACT-US',
    });
  }

  /**
   * Whether a card is about this failure. Ask as soon as the failure arrives: services may have put it into words of
   * their own, and then it can only be told by that moment.
   */
  isAnnounced(failure: unknown): boolean {
    return this.isAnnouncing || !isUnannounced(failure);
  }

  /** Waits for the card that announces a failure. False when it was closed perhaps before the member had read it. */
  async untilRead(): Promise<boolean> {
    await this.untilClosed();
    return !this.wasClosedUnread;
  }

  /** For a page that leaves after a failure: the change of page would close the card that explains it. */
  async untilClosed(): Promise<void> {
    await this.lastCard?.closed;
  }

  /** Resolves when the card is closed. Parallel requests that fail in the same way share one card. */
  async openErrorTagsDataModal(data: ErrorTagsData | null | undefined): Promise<void> {
    if (!data) {
      return;
    }
    const { messageErrorTag, messageOfErrorSecondPart } = data;
    const isTechnical = messageErrorTag === TECHNICAL_PROBLEM;
    const { sessionNumber } = this.memberState;
    await this.showOnce(
      JSON.stringify([messageErrorTag, messageOfErrorSecondPart]),
      !isTechnical,
      () => this.waitForAnswer(data),
      (answer, hasPageChanged) => {
        this.communicationService.resetsetNewGlobalErrorMessage();
        if (isTechnical) {
          const isMemberGone = this.lockState.isLocked() || sessionNumber !== this.memberState.sessionNumber;
          const isPageLeft = answer === undefined && hasPageChanged && !isMemberGone;
          this.wasClosedUnread ||= isPageLeft;
          const otherwise = isPageLeft ? RetryChoice.RETRY_READS : RetryChoice.CANCEL;
          this.timeoutEventsService.triggerUserChoice(answer ? RetryChoice.RETRY : otherwise);
        }
      },
    );
  }

  /** True while a card other than the technical problem's is open. */
  isRefusalExplained(): boolean {
    return [...this.cards.values()].some(({ isRefusal }) => isRefusal);
  }

  private get lastCard(): ErrorCard | undefined {
    return [...this.cards.values()].at(-1);
  }

  /** A change of page closes the card on screen, and those that wait for its end are not shown any more. */
  private showOnce<T>(
    text: string,
    isRefusal: boolean,
    open: () => Promise<T>,
    finish?: (answer: T | undefined, hasPageChanged: boolean) => void,
  ): Promise<void> {
    const show = async (previous?: ErrorCard) => {
      const hasPageChanged = this.pageChanges.watch();
      const wasLocked = this.lockState.isLocked();
      await previous?.closed;
      const isShown = !hasPageChanged();
      const answer = isShown ? await open() : undefined;
      this.cards.delete(text);
      if (isShown) {
        this.wasClosedUnread = !wasLocked && this.lockState.isLocked();
      }
      this.markAnnouncement();
      finish?.(answer, hasPageChanged());
    };
    this.markAnnouncement();
    const card = this.cards.get(text) ?? { isRefusal, closed: show(this.lastCard) };
    this.cards.set(text, card);
    return card.closed;
  }

  /** A failure reaches its page in the same turn in which its card is asked for, or ends the wait for an answer. */
  private markAnnouncement(): void {
    this.isAnnouncing = true;
    queueMicrotask(() => (this.isAnnouncing = false));
  }

  /** The answer to "Réessayer". Resolves also when the card could not be shown, so that no caller waits for ever. */
  private async waitForAnswer(inputErrorTagsData: ErrorTagsData): Promise<boolean | undefined> {
    try {
      const { ErrorTagsModalPage } = await import('./error-tags-modal-page');
      const step = { component: ErrorTagsModalPage, componentProps: { inputErrorTagsData }, opensWhileLocked: true };
      return await this.multiModalBaseService.openStepAndWait(step, value => typeof value === 'boolean');
    } catch (failure) {
      Logger.failure('AppService - openErrorTagsDataModal() - err', failure);
      return false;
    }
  }
}

/** The root screen hears only of the gateway's failures, so any other, such as the cloud database's, is unannounced. */
function isUnannounced(failure: unknown): boolean {
  const error = gatewayErrorOf(failure);
  if (!error) {
    return true;
  }
  // Without a status, a retry card that the member cancelled looks like a proxy's answer that nobody has reported.
  if (Number.isNaN(parseInt(error.httpCode, 10))) {
    return !error.isAnnounced;
  }
  return REFUSAL_CODES.includes(error.httpCode)
    ? !firstGatewayDetail(error)?.errorCode
    : SILENT_CODES.includes(error.httpCode);
}
