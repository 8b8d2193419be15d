import { Injectable, inject } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';
import { CommunicationService } from '@core/gateway/communication-service';
import { TimeoutEventsService } from '@core/gateway/timeout-events-service';
import { Logger } from '@core/logging/logger';
import { RetryChoice } from '@core/model/sign-in/retry-choice';
import { CurrentUserService } from '@core/store/current-user-service';
import { MultiModalBaseService } from '@ui/modal/multi-modal-base-service';
import type { ErrorTagsData } from './error-tags-data';

const TECHNICAL_PROBLEM = '408';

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

  /** Ends when the card is closed. Requests sent side by side fail side by side: one card speaks for all of them. */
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

  /** Also when the card could not be shown: whoever waits for it must not wait for ever. */
  private async waitForAnswer(inputErrorTagsData: ErrorTagsData): Promise<boolean> {
    try {
      const { ErrorTagsModalPage } = await import('./error-tags-modal-page');
      const step = { component: ErrorTagsModalPage, componentProps: { inputErrorTagsData } };
      return (await this.multiModalBaseService.openStepAndWait(step, value => value === true)) ?? false;
    } catch (failure) {
      Logger.failure('ErrorCardsService - openErrorTagsDataModal() - err', failure);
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
