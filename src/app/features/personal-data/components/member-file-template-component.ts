/*
 * Renders a member's file as a list of groups, each with rows, an optional notice that data is
 * unavailable, and cards. Within a group, a row with `large` data gets the large component and any
 * other row the regular one. Taps leave through two outputs, one for rows and one for cards, and
 * the parent decides what they open.
 */
import { Component, input, output } from '@angular/core';
import { CardAlertComponent } from '@ui/components/cards/card-alert-component';
import { CardSituationComponent } from '@ui/components/cards/card-situation-component';
import type { TileActionData } from '@ui/components/cards/tile-action-data';
import type { NavBarDetailsData } from '@ui/components/nav-bar-details/nav-bar-details-data';
import { PageComponent } from '@ui/components/page-component';
import { RowGroupComponent } from '@ui/components/row-group-component';
import { RowLargeComponent } from '@ui/components/row-large/row-large-component';
import { RowRegularComponent } from '@ui/components/row-regular/row-regular-component';
import { UnavailableLineComponent } from '@ui/components/unavailable-line-component';
import type { MemberFileGroup, MemberFileRow } from '../data/member-file';

/** The groups of rows and cards of one member's file. */
@Component({
  selector: 'app-member-file-template',
  imports: [
    CardAlertComponent,
    CardSituationComponent,
    PageComponent,
    RowGroupComponent,
    RowLargeComponent,
    RowRegularComponent,
    UnavailableLineComponent,
  ],
  template: `
    <app-page isGrey [header]="header()">
      @for (group of groups(); track group.label) {
        <app-row-group [label]="group.label">
          @for (row of group.rows; track $index) {
            @if (row.large) {
              <app-row-large
                isTappable
                [rowLargeData]="row.large"
                (click)="rowClickedEvent.emit(row)"
                (pictoBtnClickedEvent)="rowClickedEvent.emit(row)"
              />
            } @else {
              <app-row-regular
                [isTappable]="!!row.topic"
                [rowRegularData]="row.regular"
                (click)="rowClickedEvent.emit(row)"
              />
            }
          }
        </app-row-group>
        @if (group.isUnavailable) {
          <app-unavailable-line [class.alone]="!group.rows?.length" />
        }
        @if (group.cards || group.hasPlaceholderCard) {
          <div class="cards">
            @for (card of group.cards?.cardsAlertData; track card) {
              <app-card-alert [data]="card" (cardAlertClickedEvent)="cardClickedEvent.emit($event)" />
            }
            @for (card of group.cards?.cardsSituationData; track card) {
              <app-card-situation [data]="card" (cardClickedEvent)="cardClickedEvent.emit($event)" />
            }
            @if (group.hasPlaceholderCard) {
              <app-card-situation showSkeleton />
            }
          </div>
        }
      }
    </app-page>
  `,
  styles: `
    .cards {
      display: grid;
      grid-template-columns: minmax(0, 1fr);
      gap: var(--vl-gap);
      padding-inline: var(--vl-gap);
    }
    .alone {
      margin-top: 0;
    }
  `,
  host: { class: 'ion-page' },
})
export class MemberFileTemplateComponent {
  readonly header = input<NavBarDetailsData>();
  /**
   * The loop tracks groups by `label`, so labels must differ within the list. A group may come
   * without rows: the loop then draws nothing, and an unavailable line gets the class `alone`,
   * which removes its top margin. `hasPlaceholderCard` opens the card area even when `cards` is
   * not there yet, and adds its skeleton after the cards already present.
   */
  readonly groups = input<MemberFileGroup[]>();
  /**
   * Emits the whole row, not just its topic. For a large row, both the row and its picture button
   * lead here. The click on a regular row is passed on without testing `topic`, so a listener has
   * to expect rows that have none.
   */
  readonly rowClickedEvent = output<MemberFileRow>();
  /**
   * Shared by alert and situation cards, whose own payload is passed on unchanged. The placeholder
   * card is not bound to it.
   */
  readonly cardClickedEvent = output<TileActionData>();
}
