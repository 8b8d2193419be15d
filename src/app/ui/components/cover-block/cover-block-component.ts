import { Component, input, output } from '@angular/core';
import { outputFromObservable } from '@angular/core/rxjs-interop';
import { IonItem, IonItemDivider, IonList } from '@ionic/angular/standalone';
import { Subject } from 'rxjs';
import type { ButtonActionData } from '../../../core/model/app/button-action';
import { ButtonComponent } from '../button';
import { SkeletonLinesComponent } from '../skeleton-lines';
import { TextPipe } from '../text-pipe';
import type { CoverBlockData, CoverItem } from './cover-block-data';
import { CoverRowComponent } from './cover-row';

/** What is covered and what is not: rows under a title, with one button below them. */
@Component({
  selector: 'app-cover-block',
  imports: [ButtonComponent, CoverRowComponent, IonItem, IonItemDivider, IonList, SkeletonLinesComponent, TextPipe],
  template: `
    @let block = data();
    <ion-list>
      @if (block.header) {
        <ion-item-divider>
          <p class="C05AJ">{{ block.header | text }}</p>
        </ion-item-divider>
      }
      @if (block.showSkeleton) {
        @for (width of [60, 30, 70, 40]; track width) {
          <ion-item lines="none"><app-skeleton-lines [widths]="[width]" /></ion-item>
        }
      } @else {
        @for (cover of block.covers; track $index) {
          @if (cover) {
            <app-cover-row [isTappable]="rowTaps.observed" [cover]="cover" (click)="rowTaps.next(cover)" />
          }
        }
        @if (block.textButton) {
          <div class="list-row" role="listitem">
            <app-button
              look="C08D"
              [text]="block.textButton"
              (tapped)="buttonClickedEvent.emit(block.buttonActionData)"
            />
          </div>
        }
      }
    </ion-list>
  `,
})
export class CoverBlockComponent {
  /** Most pages only show the rows: these are buttons where somebody listens. */
  protected readonly rowTaps = new Subject<CoverItem>();

  readonly data = input.required<CoverBlockData>();
  readonly buttonClickedEvent = output<ButtonActionData | undefined>();
  readonly rowClickedEvent = outputFromObservable(this.rowTaps);
}
