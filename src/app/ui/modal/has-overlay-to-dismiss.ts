import { MultiModalBaseComponent } from './multi-modal-base-component';

const OVERLAYS = 'ion-action-sheet, ion-alert, ion-modal, ion-popover';

type Overlay = HTMLElement & { backdropDismiss: boolean; component?: unknown };

/**
 * True when the uppermost overlay is an alert or a sheet that is no modal step, and Ionic's own back-button handler
 * would close it. That handler closes only what a tap beside it would, and otherwise leaves the page under it.
 */
export function hasOverlayToDismiss(): boolean {
  const overlays = Array.from(document.querySelectorAll<Overlay>(OVERLAYS));
  const top = overlays.filter(overlay => !overlay.classList.contains('overlay-hidden')).at(-1);
  return !!top?.backdropDismiss && top.component !== MultiModalBaseComponent;
}
