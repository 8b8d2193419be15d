import { Directive, ElementRef, afterNextRender, inject } from '@angular/core';

/** For what a tap has opened inside a scrolling page: it is brought into sight. */
@Directive({ selector: '[appInSight]' })
export class InSightDirective {
  constructor() {
    const element: HTMLElement = inject(ElementRef).nativeElement;
    afterNextRender(() => element.scrollIntoView({ block: 'nearest' }));
  }
}
