/*
 * Shows a title, one radio group and an optional word to tap below it, all from a single record. A
 * choice is reported as soon as it is tapped and is not stored here, so the page has to remember
 * it until the header's button is used. An unreadable list adds a line under the radio group and
 * leaves the rest of the page in place.
 */
import { Component, input, output } from '@angular/core';
import { MessageComponent } from '../../components/message-component';
import { PageComponent } from '../../components/page-component';
import { RadioComponent } from '../../components/radio/radio-component';
import { TextPipe } from '../../components/text-pipe';
import { UnavailableLineComponent } from '../../components/unavailable-line-component';
import type { ListRadioData } from './list-radio-data';

/** A page with one radio group. The header's right button goes to the next step. */
@Component({
  selector: 'app-list-radio-template',
  imports: [MessageComponent, PageComponent, RadioComponent, TextPipe, UnavailableLineComponent],
  template: `
    @let data = listRadioData();
    <app-page
      isGrey
      [header]="data?.navbarDetailsData"
      [isWaiting]="!data?.dataAreLoaded"
      (rightBtnClickedEvent)="rightBtnClickedEvent.emit()"
    >
      <app-message class="start">
        <h2 class="C05AA">{{ data?.title | text }}</h2>
      </app-message>
      <app-radio [radioData]="data?.radioData" (radioGroupChangeEvent)="radioSelectedEvent.emit($event)" />
      @if (data?.isUnavailable) {
        <app-unavailable-line />
      }
      @if (data?.footerLabel; as label) {
        <button type="button" class="C05AE" (click)="footerLabelClickedEvent.emit()">{{ label | text }}</button>
      }
    </app-page>
  `,
  styles: `
    .C05AE {
      display: block;
      margin: var(--vl-gap) auto;
      padding-inline: var(--vl-gap);
      text-align: center;
    }
  `,
  host: { class: 'ion-page' },
})
export class ListRadioTemplateComponent {
  /**
   * A record without `dataAreLoaded` waits just like a missing one. A page that sets
   * `isUnavailable` must therefore set `dataAreLoaded` as well, or it keeps waiting.
   */
  readonly listRadioData = input<ListRadioData | null>();
  /** The value of the tapped choice, also when it was the chosen one already. */
  readonly radioSelectedEvent = output<unknown>();
  readonly footerLabelClickedEvent = output();
  /**
   * Carries no value and does not check that a choice was made; the page decides that from the
   * last `radioSelectedEvent`.
   */
  readonly rightBtnClickedEvent = output();
}
