/*
 * Shows a heading, a list of names and a series of cover blocks from one record, with a bar at the
 * end when the record has one. The names and blocks are for reading: the tap on the bar is the
 * single event that leaves this component. The page waits while there is no record, and nothing
 * inside it is drawn until then.
 */
import { Component, input, output } from '@angular/core';
import { CoverBlockComponent } from '@ui/components/cover-block/cover-block-component';
import { MessageComponent } from '@ui/components/message-component';
import { PageComponent } from '@ui/components/page-component';
import { RowGroupComponent } from '@ui/components/row-group-component';
import { RowLargeComponent } from '@ui/components/row-large/row-large-component';
import { ScrollDownButtonComponent } from '@ui/components/scroll-down-button/scroll-down-button-component';
import { TextPipe } from '@ui/components/text-pipe';
import type { HubPeopleGroupeForInsuranceData } from '../data/insurance-group-data';

/** The people who share one insurance, and the advantages that they keep or may lose. */
@Component({
  selector: 'app-hub-people-groupe-for-insurance-template',
  imports: [
    CoverBlockComponent,
    MessageComponent,
    PageComponent,
    RowGroupComponent,
    RowLargeComponent,
    ScrollDownButtonComponent,
    TextPipe,
  ],
  template: `
    @let record = data();
    <app-page isGrey [header]="record?.navBarDetailsData" [isWaiting]="!record">
      @if (record) {
        <app-message class="start">
          <h2 class="C05AA">
            @for (words of record.titles; track $index) {
              {{ words | text }}
            }
          </h2>
          <p class="C05AC">{{ record.subtitle | text }}</p>
        </app-message>
        @if (record.peopleList.length > 0) {
          <app-row-group [label]="record.peopleListHeader">
            @for (name of record.peopleList; track $index) {
              <app-row-large [rowLargeData]="{ label: name }" />
            }
          </app-row-group>
        }
        @for (block of record.coverBlocks; track $index) {
          <app-cover-block [data]="block" />
        }
        @if (record.scrollDownButtonData; as bar) {
          <app-scroll-down-button
            class="-price"
            [scrollDownButtonData]="bar"
            (click)="footerButtonClickedEvent.emit()"
          />
        }
      }
    </app-page>
  `,
  styles: `
    app-scroll-down-button {
      display: block;
      margin: var(--vl-gap);
      overflow: hidden;
      border-radius: var(--vl-radius);
    }
  `,
  host: { class: 'ion-page' },
})
export class HubPeopleGroupeForInsuranceTemplateComponent {
  /**
   * The entries of titles are translated one by one and run together in a single heading, so their
   * order is the order of the sentence. An empty peopleList also drops the group and its header.
   * Names and blocks are tracked by index because two people may have the same name; a changed
   * order therefore reuses the rows in place.
   */
  readonly data = input<HubPeopleGroupeForInsuranceData>();
  /**
   * Can fire only while scrollDownButtonData is filled, because the bar that is clicked is not
   * drawn otherwise.
   */
  readonly footerButtonClickedEvent = output();
}
