import { inject } from '@angular/core';
import { Platform } from '@ionic/angular/standalone';
import type { Subscription } from 'rxjs';
import { CommunicationService } from '@core/gateway/communication-service';

/** Below the root screen's handler, which serves open modals, and above Ionic's, which leaves the page. */
const BACK_BUTTON_PRIORITY = 50;

/** Gives a function that switches the hardware back button and the swipe back off, and on again. */
export function injectStayOnPage(): (isStaying: boolean) => void {
  const platform = inject(Platform);
  const communicationService = inject(CommunicationService);
  let backButton: Subscription | undefined;
  return isStaying => {
    // The swipe is switched by a toggle, so only a change may reach it.
    if (isStaying !== !!backButton) {
      communicationService.notifyToggleLoadingSpinner();
      backButton?.unsubscribe();
      backButton = isStaying
        ? platform.backButton.subscribeWithPriority(BACK_BUTTON_PRIORITY, () => undefined)
        : undefined;
    }
  };
}
