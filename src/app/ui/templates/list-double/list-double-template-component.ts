/*
 * Lays out one record as a message, up to three cover blocks, a second message and a column of
 * three buttons. The record comes in through a single input and taps leave through outputs; the
 * component keeps no state and carries out no action itself. A missing record makes the page frame
 * wait, whereas `isLoading` inside a present record is handed over separately, so the texts and
 * buttons can stay in use under the spinner.
 */
import { Component, input, output } from '@angular/core';
import type { ButtonActionData } from '@core/model/app/button-action';
import { ButtonComponent } from '../../components/button-component';
import { CoverBlockComponent } from '../../components/cover-block/cover-block-component';
import { MessageComponent } from '../../components/message-component';
import { PageComponent } from '../../components/page-component';
import { TextPipe } from '../../components/text-pipe';
import type { ListDoubleData } from './list-double-data';

/**
 * A page for a decision: what it changes, what it doesn't, and the buttons. These are below the text, so that it is
 * read first.
 */
@Component({
  selector: 'app-list-double-template',
  imports: [ButtonComponent, CoverBlockComponent, MessageComponent, PageComponent, TextPipe],
  template: `
    @let data = listDoubleData();
    <app-page
      isGrey
      [header]="data?.navBarDetailsData"
      [isWaiting]="!data"
      [isLoading]="data?.isLoading"
      (rightBtnClickedEvent)="navBarRightBtnClickedEvent.emit()"
    >
      <app-message class="start band">
        <h2 class="C05AA">{{ data?.title | text }}</h2>
        <p class="C05AF">{{ data?.description | text }}</p>
        @if (data?.link; as link) {
          <button type="button" class="C05AZ" (click)="linkClickedEvent.emit()">{{ link | text }}</button>
        }
      </app-message>
      @for (block of [data?.firstBlock, data?.secondBlock, data?.thirdBlock]; track $index) {
        @if (block) {
          <app-cover-block [data]="block" />
        }
      }
      <app-message>
        <p class="C05AF">{{ data?.smallInformation | text }}</p>
        @if (data?.needHelpLink; as link) {
          <button type="button" class="C05AZ" (click)="needHelpLinkEvent.emit()">{{ link | text }}</button>
        }
      </app-message>
      <div class="buttons">
        <app-button
          look="C08C"
          [text]="data?.secondaryBottomBtnContent"
          (tapped)="buttonTappedEvent.emit(data?.secondaryBottombtnActionData)"
        />
        <app-button
          [text]="data?.firstPrimaryBottomBtnContent"
          (tapped)="buttonTappedEvent.emit(data?.firstPrimaryBottombtnActionData)"
        />
        <app-button
          [text]="data?.secondPrimaryBottomBtnContent"
          (tapped)="buttonTappedEvent.emit(data?.secondPrimaryBottombtnActionData)"
        />
      </div>
    </app-page>
  `,
  styles: `
    .buttons {
      display: grid;
      gap: 0.25rem;
      padding: 0 var(--vl-gap);
    }
  `,
  host: { class: 'ion-page' },
})
export class ListDoubleTemplateComponent {
  /**
   * Both `null` and `undefined` count as "no record yet" and set `isWaiting`. An empty object does
   * not: it ends the waiting, with empty texts and no blocks.
   */
  readonly listDoubleData = input<ListDoubleData | null>();
  /**
   * All three buttons share this output, and the value is the action that the record gives for the
   * tapped one. Two buttons without an action both emit `undefined`, so a page that must tell them
   * apart has to give them different actions.
   */
  readonly buttonTappedEvent = output<ButtonActionData | undefined>();
  readonly navBarRightBtnClickedEvent = output();
  readonly linkClickedEvent = output();
  /**
   * Separate from `linkClickedEvent` because neither link passes a value: the output itself is
   * what tells the page which one was tapped.
   */
  readonly needHelpLinkEvent = output();
}
