import { Directive, ElementRef, inject } from '@angular/core';

const DOUBLE_TAP_MS = 400;

/**
 * Swallows the second tap of a double tap where the first one puts other buttons in the same places: in the header and
 * the footer of a page, where that tap would skip a section, send the form unread, or leave it, and in what is marked.
 */
@Directive({ selector: '[appSingleTap]' })
export class SingleTapDirective {
  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  /** When the touch ended that the next click comes from, and that of the last click. A mouse has none. */
  private touchedAt = NaN;
  private tappedAt = NaN;

  constructor() {
    this.host.addEventListener('touchend', event => (this.touchedAt = event.timeStamp), {
      capture: true,
      passive: true,
    });
    this.host.addEventListener('click', event => this.swallowSecondTap(event), { capture: true });
  }

  private swallowSecondTap(event: MouseEvent): void {
    if (!this.host.matches('[appSingleTap]') && !(event.target as Element).closest('ion-header, ion-footer')) {
      return;
    }
    // An iPhone doesn't count taps: there the `detail` of each click is 1.
    const isSecondTap = event.detail > 1 || this.touchedAt - this.tappedAt < DOUBLE_TAP_MS;
    this.tappedAt = this.touchedAt;
    this.touchedAt = NaN;
    if (isSecondTap) {
      event.stopPropagation();
    }
  }
}
