/*
 * Draws the summary of a booking from a single input record and keeps no state of its own. Taps,
 * the choice of a channel and the right header button leave as outputs, so the parent decides what
 * each one changes and then hands in a new record. Without a record the page is told to wait and
 * the body is not rendered. While the service is loading the body is inert, but the header lies
 * outside that element and is not blocked by it.
 */
import { Component, input, output } from '@angular/core';
import { MessageComponent } from '@ui/components/message-component';
import type { NavBarDetailsData } from '@ui/components/nav-bar-details/nav-bar-details-data';
import { PageComponent } from '@ui/components/page-component';
import { RadioComponent } from '@ui/components/radio/radio-component';
import type { RadioData } from '@ui/components/radio/radio-data';
import type { RowLargeData } from '@ui/components/row-large/row-large-data';
import { TextPipe } from '@ui/components/text-pipe';
import { UnavailableLineComponent } from '@ui/components/unavailable-line-component';
import type { ListLargeGroupItem } from '@ui/templates/list-large/list-large-data';
import type { PersonalDataModifyData } from '@ui/templates/personal-data-modify/personal-data-modify-data';
import { PersonalDataModifyTemplateComponent } from '@ui/templates/personal-data-modify/personal-data-modify-template-component';
import type { ConfirmationChannel } from '../data/booking';
import { RowBlockComponent } from './row-block-component';

export interface ConfirmationRendezvousTemplateData {
  /**
   * Its `serviceIsLoading` makes the whole body inert, which keeps the blocks, the contact button
   * and the radio group from being used during a request.
   */
  navBarDetailsData: NavBarDetailsData;
  /**
   * Goes through the text pipe.
   */
  title?: string;
  /** A call or a video meeting has no agency. */
  listLargeGroupItemAgency?: ListLargeGroupItem;
  /**
   * Drawn by the same block as the agency, so a missing group or one without rows leaves no empty
   * frame.
   */
  listLargeGroupItemDate?: ListLargeGroupItem;
  /**
   * Shown in inert fields under a transparent button. That button has no text, so its `aria-label`
   * is joined from a translated phrase, `info` and `optional?.info`. When `optional` is missing,
   * `join` turns it into an empty string and the word "undefined" is not read out.
   */
  personalDataModifyData: PersonalDataModifyData;
  /**
   * Can be left out together with `isUnavailable: true`; the unavailable line is then drawn below
   * the radio group.
   */
  communicationRadioData?: RadioData<ConfirmationChannel>;
  /** The contact data could not be read, so there is no channel to choose. */
  isUnavailable?: boolean;
}

/** The summary of a booking. A tap on a block leads to the screen that changes it. */
@Component({
  selector: 'app-confirmation-rendezvous-template',
  imports: [
    MessageComponent,
    PageComponent,
    PersonalDataModifyTemplateComponent,
    RadioComponent,
    RowBlockComponent,
    TextPipe,
    UnavailableLineComponent,
  ],
  template: `
    @let data = confirmationRendezvousTemplateData();
    <app-page
      isGrey
      [header]="data?.navBarDetailsData"
      [isWaiting]="!data"
      (rightBtnClickedEvent)="nextRightNavBarDetailsClickedEvent.emit()"
    >
      @if (data) {
        <div [inert]="data.navBarDetailsData.serviceIsLoading">
          <app-message class="start">
            <h2 class="C05AA">{{ data.title | text }}</h2>
          </app-message>
          <app-row-block [group]="data.listLargeGroupItemAgency" (rowTapped)="rowAgencyClickedEvent.emit($event)" />
          <app-row-block [group]="data.listLargeGroupItemDate" (rowTapped)="rowDateClickedEvent.emit($event)" />
          <div class="contact">
            @let contact = data.personalDataModifyData;
            <app-personal-data-modify-template inert [data]="contact" />
            <button
              type="button"
              [attr.aria-label]="
                ['CONFIRMATION-RENDEZVOUS.MODIFY-CONTACT' | text, contact.info, contact.optional?.info].join(' ')
              "
              (click)="modifyPersonalTemplateclickedEvent.emit()"
            ></button>
          </div>
          <app-radio
            [radioData]="data.communicationRadioData"
            (radioGroupChangeEvent)="choiceRadioGroupEvent.emit($event)"
          />
          @if (data.isUnavailable) {
            <app-unavailable-line />
          }
        </div>
      }
    </app-page>
  `,
  styles: `
    .contact {
      position: relative;
      margin: 0.5rem 0 -1rem;
    }
    /* The fields are only shown here: one transparent button covers them. */
    button {
      position: absolute;
      inset: 0.5rem;
      z-index: 3;
      width: calc(100% - 1rem);
      border-radius: var(--vl-radius);
      background: none;
    }
  `,
  host: { class: 'ion-page' },
})
export class ConfirmationRendezvousTemplateComponent {
  readonly confirmationRendezvousTemplateData = input<ConfirmationRendezvousTemplateData>();
  /**
   * Carries the tapped row itself, not its index or its group.
   */
  readonly rowAgencyClickedEvent = output<RowLargeData>();
  readonly rowDateClickedEvent = output<RowLargeData>();
  readonly nextRightNavBarDetailsClickedEvent = output();
  /**
   * Passes on the value of the chosen radio item, here a channel and not its text.
   */
  readonly choiceRadioGroupEvent = output<ConfirmationChannel>();
  /**
   * Has no payload: the contact data came from the parent, which already holds it.
   */
  readonly modifyPersonalTemplateclickedEvent = output();
}
