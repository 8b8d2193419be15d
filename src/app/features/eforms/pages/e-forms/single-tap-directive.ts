import { Directive, ElementRef, inject } from '@angular/core';

/**
 * Swallows the second tap of a double tap in the header and the footer of a page. The next section has its own buttons
 * in the same places, so that tap would skip a section, send the form unread, or leave it.
 */
@Directive()
export class SingleTapDirective {
  constructor() {
    inject<ElementRef<HTMLElement>>(ElementRef).nativeElement.addEventListener('click', swallowSecondTap, {
      capture: true,
    });
  }
}

function swallowSecondTap(event: MouseEvent): void {
  if (event.detail > 1 && (event.target as Element).closest('ion-header, ion-footer')) {
    event.stopPropagation();
  }
}
