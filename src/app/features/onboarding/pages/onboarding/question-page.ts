import { Directive, inject } from '@angular/core';
import { type Observable, firstValueFrom } from 'rxjs';
import { Logger } from '@core/logging/logger';
import { CurrentUserService } from '@core/store/current-user-service';
import type { GtmToolStepName } from '@shell/analytics/gtm-tool-step-name';
import type { GtmToolValidation } from '@shell/analytics/gtm-tool-validation';
import { MobileAnalyticsService } from '@shell/analytics/mobile-analytics-service';
import { BasePage } from '@shell/page/base-page';
import type { InfoPictoTextData } from '@ui/templates/info-picto/info-picto-text-data';
import { MobileOnboardingService } from '../../data/mobile-onboarding-service';
import { onboardingEvent } from '../../data/onboarding-event';

interface Answer {
  step: GtmToolStepName;
  validation: GtmToolValidation;
  /** For the log, should it fail. */
  operation: string;
  request: Observable<unknown>;
}

/** A screen that asks one question, and goes on when a button has answered it. */
@Directive()
export abstract class QuestionPage extends BasePage {
  protected readonly mobileOnboardingService = inject(MobileOnboardingService);
  private readonly currentUserService = inject(CurrentUserService);
  private readonly mobileAnalyticsService = inject(MobileAnalyticsService);

  protected abstract readonly infoPictoTextData: InfoPictoTextData;

  protected get user() {
    return this.currentUserService.getUser();
  }

  protected get niss(): string {
    return this.user?.userId ?? '';
  }

  /** The buttons wait until the next screen is there. If none comes, the member may answer again. */
  protected async whileLoading(work: () => Promise<void>): Promise<void> {
    this.infoPictoTextData.isLoading = true;
    try {
      await work();
    } finally {
      this.infoPictoTextData.isLoading = false;
    }
  }

  /** Whether the gateway has taken the answer. */
  protected async save({ step, validation, operation, request }: Answer): Promise<boolean> {
    this.mobileAnalyticsService.sendEvent(onboardingEvent({ ToolStepName: step, ToolValidation: validation }));
    try {
      await firstValueFrom(request);
      return true;
    } catch (failure) {
      Logger.failure(`${operation} - err`, failure);
      return false;
    }
  }
}
