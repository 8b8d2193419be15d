/*
 * Lays out the choice of a slot: the agency block, a calendar and the hours, all read from one
 * input record. A tapped day leaves through an output, and the hours change only when the parent
 * answers with a record that holds other radio data. The body is not guarded by a check for the
 * record, so each read in it uses `data?.` and must cope with undefined.
 */
import { Component, input, output } from '@angular/core';
import { CalendarComponent } from '@ui/components/calendar/calendar-component';
import type { CalendarData } from '@ui/components/calendar/calendar-data';
import type { NavBarDetailsData } from '@ui/components/nav-bar-details/nav-bar-details-data';
import { PageComponent } from '@ui/components/page-component';
import { RadioComponent } from '@ui/components/radio/radio-component';
import type { RadioData } from '@ui/components/radio/radio-data';
import type { RowLargeData } from '@ui/components/row-large/row-large-data';
import { TextPipe } from '@ui/components/text-pipe';
import { UnavailableLineComponent } from '@ui/components/unavailable-line-component';
import type { ListLargeGroupItem } from '@ui/templates/list-large/list-large-data';
import type { Slot } from '../data/slots';
import { RowBlockComponent } from './row-block-component';

export interface RendezvousTemplateData {
  navBarDetailsData: NavBarDetailsData;
  /**
   * Separate from the loading flag inside `navBarDetailsData`. It drives both the header skeleton
   * and the loading state of the page, while the bindings of the body stay in place.
   */
  serviceIsLoading?: boolean;
  /** The agency. A call or a video meeting has none. */
  listLargeGroupItem?: ListLargeGroupItem;
  /**
   * Goes through the text pipe, also while it is undefined.
   */
  subtitle?: string;
  /**
   * Tracked by object identity in a list of at most one entry. A new object destroys the calendar
   * and builds another; changing a field of the same object keeps the old one. Reuse the object if
   * the calendar must keep its state.
   */
  calendar?: CalendarData;
  /**
   * Each item carries a whole slot as its value, so the parent gets the slot back and need not
   * look it up by its text.
   */
  hoursRadioData?: RadioData<Slot>;
  /** The slots could not be read. */
  isUnavailable?: boolean;
}

/** The chosen agency, a calendar of the free days, and the hours of the chosen day. */
@Component({
  selector: 'app-rendezvous-template',
  imports: [CalendarComponent, PageComponent, RadioComponent, RowBlockComponent, TextPipe, UnavailableLineComponent],
  template: `
    @let data = rendezvousTemplateData();
    <app-page
      isGrey
      [header]="data?.navBarDetailsData"
      [showHeaderSkeleton]="data?.serviceIsLoading"
      [isWaiting]="!data"
      [isLoading]="data?.serviceIsLoading"
      (rightBtnClickedEvent)="nextRightNavBarDetailsClickedEvent.emit()"
    >
      <app-row-block [group]="data?.listLargeGroupItem" (rowTapped)="rowLargeClickedEvent.emit($event)" />
      <p class="C05AC">{{ data?.subtitle | text }}</p>
      <!-- A calendar lays out its weeks once, so each record gets a new one. -->
      @for (calendar of data?.calendar ? [data?.calendar] : []; track calendar) {
        <app-calendar [data]="calendar" (calendarComponentEventEmitter)="chosenDateEvent.emit($event)" />
      }
      <app-radio
        isTiled
        [radioData]="data?.hoursRadioData"
        (radioGroupChangeEvent)="choiceRadioGroupEvent.emit($event)"
      />
      @if (data?.isUnavailable) {
        <app-unavailable-line />
      }
    </app-page>
  `,
  styles: `
    p {
      padding: 1.5rem calc(var(--vl-gap) + 0.25rem) 0;
    }
  `,
  host: { class: 'ion-page' },
})
export class RendezvousTemplateComponent {
  readonly rendezvousTemplateData = input<RendezvousTemplateData>();
  /**
   * The day picked in the calendar. Nothing is stored here, so the parent has to derive the hours
   * for it.
   */
  readonly chosenDateEvent = output<Date>();
  readonly nextRightNavBarDetailsClickedEvent = output();
  /**
   * Fires for the agency block, the one row block on this screen.
   */
  readonly rowLargeClickedEvent = output<RowLargeData>();
  readonly choiceRadioGroupEvent = output<Slot>();
}
