import { inject } from '@angular/core';
import { CommunicationService } from '@core/gateway/communication-service';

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
