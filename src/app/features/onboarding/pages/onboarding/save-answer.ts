import { inject } from '@angular/core';
import type { Observable } from 'rxjs';
import { CurrentUserService } from '@core/store/current-user-service';
import { type GtmToolStepName, type GtmToolValidation, injectTracker } from '@shell/analytics/gtm-tracker';
import type { BasePage } from '@shell/page/base-page';
import type { SubmitOptions } from '@shell/page/page-requests';
import type { InfoPictoTextData } from '@ui/templates/info-picto/info-picto-text-data';
import { ONBOARDING_TOOL } from '../../data/onboarding-tool';

interface Answer extends Pick<SubmitOptions<unknown>, 'label' | 'next' | 'error'> {
  step: GtmToolStepName;
  validation: GtmToolValidation;
  send: (niss: string) => Observable<unknown>;
}

/**
 * Gives a function that sends the answer to `question` to analytics and to the gateway. The question's buttons wait
 * until the next screen is there. Without an `error` of its own, a failure is shown and the question stays.
 */
export function injectSaveAnswer(page: BasePage, question: InfoPictoTextData): (answer: Answer) => void {
  const currentUserService = inject(CurrentUserService);
  const track = injectTracker(ONBOARDING_TOOL);
  return ({ step, validation, send, ...options }) => {
    const trackAndSend = () => {
      track({ ToolStepName: step, ToolValidation: validation });
      return send(currentUserService.getUser()?.userId ?? '');
    };
    page.submit(trackAndSend, {
      error: failure => page.showFailure(failure),
      ...options,
      setLoading: isLoading => (question.isLoading = isLoading),
      receipt: () => undefined,
    });
  };
}
