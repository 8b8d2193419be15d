import { Directive, ElementRef, NgZone, type OnChanges, type SimpleChanges, inject } from '@angular/core';

/**
 * The base of our own wrappers for large Ionic elements that the first screens don't need. Ionic's wrappers all lie in
 * one file, so importing one of them anywhere puts its element into the first download.
 *
 * A wrapper registers its element and declares, as inputs, the properties that our templates bind.
 */
@Directive()
export abstract class IonicElement implements OnChanges {
  private readonly element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly zone = inject(NgZone);

  ngOnChanges(changes: SimpleChanges): void {
    // Inside Angular's zone, each of the element's renderings would check the whole screen for changes.
    this.zone.runOutsideAngular(() =>
      Object.entries(changes).forEach(([name, { currentValue }]) => Reflect.set(this.element, name, currentValue)),
    );
  }
}
