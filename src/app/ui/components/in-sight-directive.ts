import { Directive, ElementRef, afterNextRender, inject } from '@angular/core';

/** Scrolls its element into view when it appears. Use it for content that a tap opens inside a scrolling page. */
@Directive({ selector: '[appInSight]' })
export class InSightDirective {
  constructor() {
    const element: HTMLElement = inject(ElementRef).nativeElement;
    afterNextRender(() => element.scrollIntoView({ block: 'nearest' }));
  }
}
