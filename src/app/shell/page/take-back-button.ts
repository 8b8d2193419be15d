import { DestroyRef, inject } from '@angular/core';
import { Platform } from '@ionic/angular/standalone';
import { hasOverlayToDismiss } from '@ui/modal/has-overlay-to-dismiss';
import { MultiModalBaseService } from '@ui/modal/multi-modal-base-service';
import type { BasePage } from './base-page';

/** Higher than the root screen's handler, which exits the app when there is no earlier page. */
const BACK_BUTTON_PRIORITY = 10_000;

/**
 * While `page` is on screen and `isWanted` holds, the hardware back button runs `action` in place of leaving the page.
 * An open modal, alert or sheet closes first. `action` may hand the press on to the usual handlers with `goOn`. Call
 * this in the page's constructor.
 */
export function takeBackButton(
  page: BasePage,
  isWanted: () => boolean,
  action?: (goOn: () => void) => void | Promise<void>,
): void {
  const multiModalBaseService = inject(MultiModalBaseService);
  const isCovered = () => multiModalBaseService.getIsModalContainerOpened() || hasOverlayToDismiss();
  const subscription = inject(Platform).backButton.subscribeWithPriority(BACK_BUTTON_PRIORITY, goOn =>
    page.isOnScreen && !isCovered() && isWanted() ? action?.(goOn) : goOn(),
  );
  inject(DestroyRef).onDestroy(() => subscription.unsubscribe());
}
