import { Component, input } from '@angular/core';
import { IonSkeletonText } from '@ionic/angular/standalone';

/** Bars in the place of texts that are still to come, each as wide as the text may be, in percent. */
@Component({
  selector: 'app-skeleton-lines',
  imports: [IonSkeletonText],
  template: `
    @for (width of widths(); track $index) {
      <ion-skeleton-text animated [style.width.%]="width" />
    }
  `,
  styles: `
    :host {
      display: block;
      flex: 1 1 8rem;
    }
    ion-skeleton-text {
      margin-block: 0.375rem;
    }
  `,
})
export class SkeletonLinesComponent {
  readonly widths = input.required<number[]>();
}
