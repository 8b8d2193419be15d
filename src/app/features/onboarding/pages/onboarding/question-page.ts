/*
 * Gives question screens a common way to send an answer through inheritance. A subclass supplies
 * its texts and calls `save`, which tracks the answer, submits the request and writes the loading
 * state back into the subclass's texts.
 */
import { Directive, inject } from '@angular/core';
import type { Observable } from 'rxjs';
import { CurrentUserService } from '@core/store/current-user-service';
import { type GtmToolStepName, type GtmToolValidation, injectTracker } from '@shell/analytics/gtm-tracker';
import { BasePage } from '@shell/page/base-page';
import type { SubmitOptions } from '@shell/page/page-requests';
import type { InfoPictoTextData } from '@ui/templates/info-picto/info-picto-text-data';
import { MobileOnboardingService } from '../../data/mobile-onboarding-service';
import { ONBOARDING_TOOL } from '../../data/onboarding-tool';

interface Answer extends Pick<SubmitOptions<unknown>, 'label' | 'next' | 'error'> {
  step: GtmToolStepName;
  validation: GtmToolValidation;
  /**
   * An observable and not a function, so the subclass has already built it, with any `niss` it
   * needs, when it calls `save`.
   */
  request: Observable<unknown>;
}

/** A screen that asks one question, and goes on when a button has answered it. */
@Directive()
export abstract class QuestionPage extends BasePage {
  protected readonly mobileOnboardingService = inject(MobileOnboardingService);
  private readonly currentUserService = inject(CurrentUserService);
  private readonly track = injectTracker(ONBOARDING_TOOL);

  protected abstract readonly infoPictoTextData: InfoPictoTextData;

  protected get user() {
    return this.currentUserService.getUser();
  }

  /**
   * Falls back to an empty string when there is no user.
   */
  protected get niss(): string {
    return this.user?.userId ?? '';
  }

  protected setIsLoading(isLoading: boolean): void {
    this.infoPictoTextData.isLoading = isLoading;
  }

  /** Sends the answer to analytics and to the gateway. The buttons wait until the next screen is there. */
  protected save({ step, validation, request, ...options }: Answer): void {
    // Tracking sits inside the callback, so the event goes out when `submit` runs it, just before
    // the request is handed over.
    const send = () => {
      this.track({ ToolStepName: step, ToolValidation: validation });
      return request;
    };
    this.submit(send, { ...options, setLoading: isLoading => this.setIsLoading(isLoading) });
  }
}
