import { Component, input, output } from '@angular/core';
import { ButtonComponent } from '../../components/button-component';
import { MessageComponent } from '../../components/message-component';
import { PageComponent } from '../../components/page-component';
import { PictoComponent } from '../../components/picto-component';
import { TextPipe } from '../../components/text-pipe';
import type { ValidationData } from './validation-data';

/** Shows the outcome of a flow, centred on a page without a header, with at most two buttons. */
@Component({
  selector: 'app-validation-template',
  imports: [ButtonComponent, MessageComponent, PageComponent, PictoComponent, TextPipe],
  template: `
    @let data = validationData();
    <app-page hasNoHeader isGrey [isWaiting]="!data">
      <app-message>
        <app-picto [icon]="data?.pictogram" />
        <h1 class="C05AB" [innerHTML]="data?.title | text"></h1>
        <p class="C05AF" [innerHTML]="data?.text | text"></p>
      </app-message>
      <div footer>
        <app-button
          look="C08B"
          [text]="data?.secondaryBottomBtnContent"
          [isDisabled]="data?.secondaryBottomBtnContentIsDisabled"
          [isLoading]="data?.secondaryBottomBtnContentIsLoading"
          (tapped)="secondaryBottomButtonClickedEvent.emit()"
        />
        <app-button
          [text]="data?.primaryBottomBtnContent"
          [isDisabled]="data?.primaryBottomBtnContentIsDisabled"
          [isLoading]="data?.primaryBottomBtnContentIsLoading"
          (tapped)="primaryBottomButtonClickedEvent.emit()"
        />
      </div>
    </app-page>
  `,
  styles: `
    app-message {
      align-content: center;
      min-height: 100%;
    }
    app-picto {
      width: 3rem;
      height: 3rem;
    }
  `,
  host: { class: 'ion-page' },
})
export class ValidationTemplateComponent {
  readonly validationData = input<ValidationData | null>();
  readonly primaryBottomButtonClickedEvent = output();
  readonly secondaryBottomButtonClickedEvent = output();
}
