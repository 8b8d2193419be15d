import { Injectable, inject } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';
import { CommunicationService } from '@core/gateway/communication-service';
import { firstGatewayDetail, gatewayErrorOf } from '@core/gateway/gateway-error';
import { TimeoutEventsService } from '@core/gateway/timeout-events-service';
import { Logger } from '@core/logging/logger';
import { RetryChoice } from '@core/model/sign-in/retry-choice';
import { CurrentUserService } from '@core/store/current-user-service';
import { MultiModalBaseService } from '@ui/modal/multi-modal-base-service';
import type { ErrorTagsData } from './error-tags-data';

const TECHNICAL_PROBLEM = '408';

/** The root screen shows no card for these. */
const CODES_WITHOUT_CARD = ['404', '405', '409', '410'];
/** The root screen's card for these is made from the code in the gateway's detail. */
const REFUSAL_CODES = ['400', '401', '403', '424'];

/**
 * The cards that say what went wrong, whichever screen it happened on.
 *
 * | card              | what closes it besides the member            | what follows                                     |
 * | technical problem | another page                                 | on "Réessayer" alone the requests are sent again |
 * | any other         | another page, unless it is a sign-in page    | nothing: the page under it is the right one      |
 */
@Injectable({ providedIn: 'root' })
export class ErrorCardsService {
  private readonly communicationService = inject(CommunicationService);
  private readonly currentUserService = inject(CurrentUserService);
  private readonly multiModalBaseService = inject(MultiModalBaseService);
  private readonly timeoutEventsService = inject(TimeoutEventsService);
  private readonly translateService = inject(TranslateService);

  private readonly openCards = new Set<ErrorTagsData>();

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

  /** Opens a general error card, unless the member has been told of this failure already. Ends when the card is closed. */
  async showUnannouncedFailure(failure: unknown): Promise<void> {
    if (isUnannounced(failure)) {
      await this.openErrorTagsDataModal({
        messageOfError: 'SHARED.ERROR-OCCURED',
        messageOfErrorSecondPart: 'SHARED.TRY-AGAIN-AND-CONTACT-US',
      });
    }
  }

  /** Resolves when the card is closed. Parallel requests that fail in the same way share one card. */
  async openErrorTagsDataModal(data: ErrorTagsData | null | undefined): Promise<void> {
    if (!data || this.isOpen(data)) {
      return;
    }
    this.openCards.add(data);
    const isRetry = await this.waitForAnswer(data);
    this.openCards.delete(data);

    this.communicationService.resetsetNewGlobalErrorMessage();
    if (data.messageErrorTag === TECHNICAL_PROBLEM) {
      this.timeoutEventsService.triggerUserChoice(isRetry ? RetryChoice.RETRY : RetryChoice.CANCEL);
    }
  }

  /** True while a card other than the technical problem's is open. */
  isRefusalExplained(): boolean {
    return [...this.openCards].some(card => card.messageErrorTag !== TECHNICAL_PROBLEM);
  }

  /** Resolves also when the card could not be shown, so that no caller waits for ever. */
  private async waitForAnswer(inputErrorTagsData: ErrorTagsData): Promise<boolean> {
    try {
      const { ErrorTagsModalPage } = await import('./error-tags-modal-page');
      const step = { component: ErrorTagsModalPage, componentProps: { inputErrorTagsData }, opensWhileLocked: true };
      return (await this.multiModalBaseService.openStepAndWait(step, value => value === true)) ?? false;
    } catch (failure) {
      Logger.failure('AppService - openErrorTagsDataModal() - err', failure);
      return false;
    }
  }

  private isOpen(data: ErrorTagsData): boolean {
    return [...this.openCards].some(
      card =>
        card.messageErrorTag === data.messageErrorTag &&
        card.messageOfErrorSecondPart === data.messageOfErrorSecondPart,
    );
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
    : CODES_WITHOUT_CARD.includes(error.httpCode);
}
