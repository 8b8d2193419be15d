import { Component, input, output } from '@angular/core';
import { outputFromObservable } from '@angular/core/rxjs-interop';
import { IonItem } from '@ionic/angular/standalone';
import { Subject } from 'rxjs';
import type { ButtonActionData } from '@core/model/app/button-action';
import { ButtonComponent } from '../button-component';
import { RowGroupComponent } from '../row-group-component';
import { SkeletonLinesComponent } from '../skeleton-lines-component';
import type { CoverBlockData, CoverItem } from './cover-block-data';
import { CoverRowComponent } from './cover-row-component';

/** What is covered and what is not: rows under a title, with one button below them. */
@Component({
  selector: 'app-cover-block',
  imports: [ButtonComponent, CoverRowComponent, IonItem, RowGroupComponent, SkeletonLinesComponent],
  template: `
    @let block = data();
    <app-row-group [label]="block.header">
      @if (block.showSkeleton) {
        @for (width of [60, 30, 70, 40]; track width) {
          <ion-item><app-skeleton-lines [widths]="[width]" /></ion-item>
        }
      } @else {
        @for (cover of block.covers; track $index) {
          @if (cover) {
            <app-cover-row [isTappable]="rowTaps.observed" [cover]="cover" (click)="rowTaps.next(cover)" />
          }
        }
        @if (block.textButton) {
          <div class="list-row action" role="listitem">
            <app-button
              look="C08D"
              [text]="block.textButton"
              (tapped)="buttonClickedEvent.emit(block.buttonActionData)"
            />
          </div>
        }
      }
    </app-row-group>
  `,
  styles: `
    ion-item {
      --inner-border-width: 0;
    }
    .action {
      border-top: 1px solid var(--vl-line);
      border-radius: var(--border-radius);
      background: var(--background);
    }
  `,
})
export class CoverBlockComponent {
  /** The rows are buttons only when the page subscribes to their output. Most pages only display them. */
  protected readonly rowTaps = new Subject<CoverItem>();

  readonly data = input.required<CoverBlockData>();
  readonly buttonClickedEvent = output<ButtonActionData | undefined>();
  readonly rowClickedEvent = outputFromObservable(this.rowTaps);
}
