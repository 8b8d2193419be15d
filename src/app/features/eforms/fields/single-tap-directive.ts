import { Directive, ElementRef, inject } from '@angular/core';

/**
 * Swallows the second tap of a double tap where the first one puts other buttons in the same places: in the header and
 * the footer of a page, where that tap would skip a section, send the form unread, or leave it, and in what is marked.
 */
@Directive({ selector: '[appSingleTap]' })
export class SingleTapDirective {
  constructor() {
    inject<ElementRef<HTMLElement>>(ElementRef).nativeElement.addEventListener('click', swallowSecondTap, {
      capture: true,
    });
  }
}

function swallowSecondTap(event: MouseEvent): void {
  if (event.detail > 1 && (event.target as Element).closest('ion-header, ion-footer, [appSingleTap]')) {
    event.stopPropagation();
  }
}
