import { Directive, ElementRef, inject } from '@angular/core';

/**
 * Swallows the second tap of a double tap. The next section has its own button in the same place, so that tap would
 * skip a section, or send the form unread.
 */
@Directive({ selector: '[appSingleTap]' })
export class SingleTapDirective {
  constructor() {
    const element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
    element.addEventListener('click', event => event.detail > 1 && event.stopPropagation(), { capture: true });
  }
}
