import { DestroyRef, inject } from '@angular/core';
import { Platform } from '@ionic/angular/standalone';
import { CommunicationService } from '@core/gateway/communication-service';

/** Below the root screen's handler, which serves open modals, and above Ionic's, which leaves the page. */
const BACK_BUTTON_PRIORITY = 50;

/** While `isTaken` says so, the hardware back button runs `instead`, and doesn't leave the page. */
export function takeBackButton(isTaken: () => boolean, instead: () => void): void {
  const subscription = inject(Platform).backButton.subscribeWithPriority(BACK_BUTTON_PRIORITY, leavePage =>
    isTaken() ? instead() : leavePage(),
  );
  inject(DestroyRef).onDestroy(() => subscription.unsubscribe());
}

/** Gives a function that switches the swipe back off, and on again. */
export function injectSwipeBackSwitch(): (isOff: boolean) => void {
  const communicationService = inject(CommunicationService);
  let wasOff = false;
  return isOff => {
    // The swipe is switched by a toggle, so only a change may reach it.
    if (isOff !== wasOff) {
      wasOff = isOff;
      communicationService.notifyToggleLoadingSpinner();
    }
  };
}
