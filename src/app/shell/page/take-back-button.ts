import { DestroyRef, inject } from '@angular/core';
import { Platform } from '@ionic/angular/standalone';
import { MultiModalBaseService } from '@ui/modal/multi-modal-base-service';
import type { BasePage } from './base-page';

/** Higher than the root screen's handler, which exits the app when there is no earlier page. */
const BACK_BUTTON_PRIORITY = 10_000;
const OVERLAYS = 'ion-action-sheet, ion-alert, ion-modal, ion-popover';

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

/** Ionic closes the top overlay only if a tap beside it would. Otherwise it leaves the page under that overlay. */
function hasOverlayToDismiss(): boolean {
  const overlays = document.querySelectorAll<HTMLElement & { backdropDismiss: boolean }>(OVERLAYS);
  const open = Array.from(overlays).filter(overlay => !overlay.classList.contains('overlay-hidden'));
  return !!open.at(-1)?.backdropDismiss;
}
