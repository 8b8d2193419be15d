import { Component, booleanAttribute, input, output } from '@angular/core';
import { IonSkeletonText } from '@ionic/angular/standalone';
import { TitleCasePipe } from '@core/rules/pipes/title-case-pipe';
import { SkeletonLinesComponent } from '../skeleton-lines-component';
import { TextPipe } from '../text-pipe';
import type { CardSituationData } from './card-situation-data';
import type { TileActionData } from './tile-action-data';

/** A member's situation, such as sick leave. Other members in the same situation follow as rows that can be tapped. */
@Component({
  selector: 'app-card-situation',
  imports: [IonSkeletonText, SkeletonLinesComponent, TextPipe, TitleCasePipe],
  template: `
    @if (data(); as card) {
      <div class="card">
        <button type="button" (click)="cardClicked()">
          <span class="C05AF">{{ card.header | titleCase }}</span>
          <span class="C05AJ">{{ card.secondSubtitle | text }}</span>
          <span class="body">
            <span class="texts">
              <span class="C05AF">{{ card.subtitle | text }}</span>
              <span class="C05AD">{{ card.title | text }}</span>
              <span class="C05AF">{{ card.description | text }}</span>
              <span class="C05AH">{{ card.footer | text }}</span>
            </span>
            @if (card.pictogram) {
              <img class="picture" alt="" [src]="card.pictogram" />
            }
          </span>
        </button>
        @for (row of card.subSituationCardData; track row) {
          <button type="button" class="row" (click)="cardClicked($index)">
            <span class="C05AF">{{ row.header | titleCase }}</span>
            <img class="C04C" alt="" src="./assets/icons/icon_arrow-right_dark.svg" />
          </button>
        }
      </div>
    }
    @if (showSkeleton()) {
      <div class="card body skeleton" aria-busy="true">
        <app-skeleton-lines [widths]="[60, 80, 70, 70]" />
        <ion-skeleton-text animated class="picture" />
      </div>
    }
  `,
  styleUrls: ['./card.scss', './card-situation-component.scss'],
})
export class CardSituationComponent {
  readonly data = input<CardSituationData | null>();
  readonly showSkeleton = input(false, { transform: booleanAttribute });
  readonly cardClickedEvent = output<TileActionData>();

  /** `index` is that of a row under the card. */
  protected cardClicked(index?: number): void {
    const data = this.data();
    const card = index === undefined ? data : data?.subSituationCardData?.[index];
    if (card) {
      this.cardClickedEvent.emit(card.tileActionData);
    }
  }
}
