/*
 * Lists cover blocks under a title and passes the taps on their rows and on the pay bar to the
 * parent. Unlike a page that hides everything until its record arrives, this one keeps its title
 * message in the template from the start and fills it in later. Blocks, the unavailable line and
 * the bar each depend on their own part of the record, so they can appear together.
 */
import { Component, input, output } from '@angular/core';
import { CoverBlockComponent } from '@ui/components/cover-block/cover-block-component';
import { MessageComponent } from '@ui/components/message-component';
import { PageComponent } from '@ui/components/page-component';
import { ScrollDownButtonComponent } from '@ui/components/scroll-down-button/scroll-down-button-component';
import { TextPipe } from '@ui/components/text-pipe';
import { UnavailableLineComponent } from '@ui/components/unavailable-line-component';
import type { HubPeopleSuffixesData, HubRow } from '../data/payment-hub-data';

/** Who holds which insurances, above a bar that pays them all. */
@Component({
  selector: 'app-hub-people-suffixes-template',
  imports: [
    CoverBlockComponent,
    MessageComponent,
    PageComponent,
    ScrollDownButtonComponent,
    TextPipe,
    UnavailableLineComponent,
  ],
  template: `
    @let record = hubPeopleSuffixesData();
    <app-page
      isGrey
      [header]="record?.navBarDetailsData"
      [showHeaderSkeleton]="showSkeleton()"
      [isWaiting]="!record"
      [isLoading]="showSkeleton()"
    >
      <app-message class="start">
        <h2 class="C05AA">{{ record?.title | text }}</h2>
        <p class="C05AC">{{ record?.subtitle | text }}</p>
      </app-message>
      @for (block of record?.coverBlocks; track $index) {
        <app-cover-block [data]="block" (rowClickedEvent)="rowClickedEvent.emit($event)" />
      }
      @if (record?.isUnavailable) {
        <app-unavailable-line />
      }
      @if (record?.scrollDownButtonData; as bar) {
        <div class="room-for-bar"></div>
        <app-scroll-down-button
          class="-price"
          [scrollDownButtonData]="bar"
          (click)="scrollDownButtonClickedEvent.emit()"
        />
      }
    </app-page>
  `,
  styles: `
    .room-for-bar {
      height: 9rem;
    }
  `,
  host: { class: 'ion-page' },
})
export class HubPeopleSuffixesTemplateComponent {
  /**
   * May be undefined: the loop over coverBlocks then draws nothing. With a bar, a spacer of 9rem
   * is added after the last block, and without one the spacer goes too.
   */
  readonly hubPeopleSuffixesData = input<HubPeopleSuffixesData>();
  /**
   * Separate from the missing record, which sets the waiting state of the page. This flag can
   * therefore show the skeleton and the loading state while an earlier record is still on the
   * screen.
   */
  readonly showSkeleton = input(false);
  readonly rowClickedEvent = output<HubRow>();
  readonly scrollDownButtonClickedEvent = output();
}
