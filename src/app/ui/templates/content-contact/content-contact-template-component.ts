/*
 * Renders a titled message, one card block per contact group and two footer buttons, all from a
 * single `data` record. Taps leave as outputs without a payload, so the parent has to know what
 * each one means. While the record is null or undefined the page is told that it is waiting, and
 * the bindings read through `?.` so that the template can still be evaluated.
 */
import { Component, input, output } from '@angular/core';
import { ButtonComponent } from '../../components/button-component';
import { ContactCardsComponent } from '../../components/ct-contact-us/contact-cards-component';
import { MessageComponent } from '../../components/message-component';
import { PageComponent } from '../../components/page-component';
import { TextPipe } from '../../components/text-pipe';
import type { ContentContactTemplateData } from './content-contact-template-data';

/** A short message made of cards, in groups. */
@Component({
  selector: 'app-content-contact-template',
  imports: [ButtonComponent, ContactCardsComponent, MessageComponent, PageComponent, TextPipe],
  template: `
    @let record = data();
    <app-page [header]="record?.navBarDetailsData" [isWaiting]="!record" [isGrey]="record?.greyContent">
      <app-message class="start">
        <h2 class="C05AA" [innerHTML]="record?.title | text"></h2>
        <p class="C05AC" [innerHTML]="record?.subtitle | text"></p>
      </app-message>
      @for (group of record?.contacts; track group) {
        <app-contact-cards
          [title]="group.title"
          [contacts]="group.rowsData"
          (buttonClickedEvent)="contactUsButtonClickedEvent.emit()"
        />
      }
      <div footer>
        <app-button look="C08C" [text]="record?.secondaryButtonText" (tapped)="secondaryButtonClickedEvent.emit()" />
        <app-button [text]="record?.primaryButtonText" (tapped)="primaryButtonClickedEvent.emit()" />
      </div>
    </app-page>
  `,
  host: { class: 'ion-page' },
})
export class ContentContactTemplateComponent {
  /**
   * Groups are tracked by object identity: replacing a group object, even with equal content,
   * recreates its card block.
   */
  readonly data = input<ContentContactTemplateData | null>();
  /**
   * Shared by the cards of all groups and sent without a value, so a listener cannot tell which
   * contact was tapped.
   */
  readonly contactUsButtonClickedEvent = output();
  readonly primaryButtonClickedEvent = output();
  readonly secondaryButtonClickedEvent = output();
}
