/*
 * Draws an information page from a single record and passes taps on to its parent. As long as
 * there is no record, the page is told to wait. The footer buttons emit the action data stored
 * beside their texts, and nothing in here carries an action out.
 */
import { Component, input, output } from '@angular/core';
import type { ButtonActionData } from '@core/model/app/button-action';
import { ButtonComponent } from '@ui/components/button-component';
import { ContactCardsComponent } from '@ui/components/ct-contact-us/contact-cards-component';
import { MessageComponent } from '@ui/components/message-component';
import { PageComponent } from '@ui/components/page-component';
import { TextPipe } from '@ui/components/text-pipe';
import type { ContentBlockData } from './content-block-data';

/** A title, one card of information, and further cards under a label. */
@Component({
  selector: 'app-content-block-template',
  imports: [ButtonComponent, ContactCardsComponent, MessageComponent, PageComponent, TextPipe],
  template: `
    @let data = contentBlock();
    <app-page
      isGrey
      [header]="data?.navBarDetailsData"
      [isWaiting]="!data"
      (rightBtnClickedEvent)="navBarRightButtonClicked.emit()"
    >
      <app-message class="start">
        <h2 class="C05AA">{{ data?.mainTitle | text }}</h2>
        <p class="C05AC" [innerHTML]="data?.subtitle | text"></p>
      </app-message>
      @if (data?.informationBlock; as information) {
        <app-contact-cards [contacts]="[information]" />
      }
      <app-contact-cards
        [title]="data?.dividerContactBlocks"
        [contacts]="data?.contactBlocks"
        (buttonClickedEvent)="contactBtnClickedEvent.emit($event)"
      />
      <div footer>
        <app-button
          look="C08C"
          [text]="data?.tertiaryBottomButton"
          (tapped)="tertiaryBottomBtnClickedEvent.emit(data?.tertiaryBottomButtonActionData)"
        />
        <app-button
          [text]="data?.primaryBottomButton"
          (tapped)="primaryBottomBtnClickedEvent.emit(data?.primaryBottomButtonActionData)"
        />
      </div>
    </app-page>
  `,
  host: { class: 'ion-page' },
})
export class ContentBlockTemplateComponent {
  /**
   * Starts undefined, so the template reads it with `?.` throughout and derives `isWaiting` from
   * its absence.
   */
  readonly contentBlock = input<ContentBlockData>();
  /**
   * Fed by the cards under the label; the single information card above them is not bound to it.
   */
  readonly contactBtnClickedEvent = output<ButtonActionData | undefined>();
  readonly navBarRightButtonClicked = output();
  /**
   * The payload is undefined when the record names a button but no action data, so listeners have
   * to allow for that.
   */
  readonly primaryBottomBtnClickedEvent = output<ButtonActionData | undefined>();
  readonly tertiaryBottomBtnClickedEvent = output<ButtonActionData | undefined>();
}
