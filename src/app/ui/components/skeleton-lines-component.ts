import { Component, input } from '@angular/core';
import { IonSkeletonText } from '@ionic/angular/standalone';

/** Skeleton bars for texts that are still loading. Each width is given in percent. */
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
