import { Injectable, inject } from '@angular/core';
import { LockState, OPENS_WHILE_LOCKED } from '@core/store/lock-state';

type Overlay = HTMLElement & { dismiss?: () => Promise<boolean> };

/** Each kind of Ionic overlay, with the event by which it announces itself. */
const OVERLAYS = {
  'ion-action-sheet': 'ionActionSheetWillPresent',
  'ion-alert': 'ionAlertWillPresent',
  'ion-loading': 'ionLoadingWillPresent',
  'ion-modal': 'ionModalWillPresent',
  'ion-popover': 'ionPopoverWillPresent',
  'ion-toast': 'ionToastWillPresent',
};

/** Overlays lie above every page. Locking closes them all, and none opens until the unlock, unless its class allows it. */
@Injectable({ providedIn: 'root' })
export class OverlayLock {
  private readonly lockState = inject(LockState);

  listen(): void {
    this.lockState.locking.subscribe(() => {
      // This closes the keyboard, and lets a field store what was being typed.
      (document.activeElement as HTMLElement | null)?.blur();
      document.querySelectorAll<Overlay>(Object.keys(OVERLAYS).join()).forEach(overlay => void close(overlay));
    });
    for (const willPresent of Object.values(OVERLAYS)) {
      document.addEventListener(willPresent, ({ target }) => this.closeIfRefused(target as Overlay));
    }
  }

  private closeIfRefused(overlay: Overlay): void {
    if (this.lockState.coversScreen() && !overlay.classList.contains(OPENS_WHILE_LOCKED)) {
      void close(overlay);
    }
  }
}

/** The overlay is out of sight at once, not after its animation. One that is part of a page may open again later. */
async function close(overlay: Overlay): Promise<void> {
  overlay.style.opacity = '0';
  overlay.inert = true;
  await overlay.dismiss?.();
  overlay.style.opacity = '';
  overlay.inert = false;
}
