import { DestroyRef, inject } from '@angular/core';
import { Platform } from '@ionic/angular/standalone';
import { MultiModalBaseService } from '@ui/modal/multi-modal-base-service';
import type { BasePage } from './base-page';

/** Higher than the root screen's handler, which exits the app when there is no earlier page. */
const BACK_BUTTON_PRIORITY = 10_000;

/**
 * While `page` is on screen without a modal and `isWanted` holds, the hardware back button runs `action` and does
 * nothing else. Call it in the page's constructor.
 */
export function takeBackButton(page: BasePage, isWanted: () => boolean, action?: () => unknown): void {
  const multiModalBaseService = inject(MultiModalBaseService);
  const subscription = inject(Platform).backButton.subscribeWithPriority(BACK_BUTTON_PRIORITY, processNextHandler => {
    if (page.isOnScreen && !multiModalBaseService.getIsModalContainerOpened() && isWanted()) {
      action?.();
    } else {
      processNextHandler();
    }
  });
  inject(DestroyRef).onDestroy(() => subscription.unsubscribe());
}
