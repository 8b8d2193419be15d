import { Component, input, output } from '@angular/core';
import type { ButtonActionData } from '@core/model/app/button-action';
import { ButtonComponent } from '../../components/button-component';
import { MessageComponent } from '../../components/message-component';
import { PageComponent } from '../../components/page-component';
import { PictoComponent } from '../../components/picto-component';
import { TextPipe } from '../../components/text-pipe';
import { TextareaDirective } from '../../ionic/textarea-directive';
import type { TextAreaFormTemplateData } from './text-area-form-template-data';

/** A free text. The page gets it when the member leaves the field and with the header's right button. */
@Component({
  selector: 'app-text-area-form-template',
  imports: [ButtonComponent, MessageComponent, PageComponent, PictoComponent, TextPipe, TextareaDirective],
  template: `
    @let data = textAreaFormData();
    <app-page
      [header]="data?.navbarDetailsData"
      [isWaiting]="!data"
      [isGrey]="data?.backgroundColor !== 'white'"
      (rightBtnClickedEvent)="navRightBtnEvent.emit(data?.text ?? '')"
    >
      <app-message>
        <app-picto isBig disc="C04B" [icon]="data?.pictogram" />
        <h2 class="C05AA">{{ data?.title | text }}</h2>
        <p class="C05AC">{{ data?.description | text }}</p>
      </app-message>
      <div class="field">
        <ion-textarea
          labelPlacement="stacked"
          [required]="!data?.isOptional"
          [label]="data?.divider | text"
          [placeholder]="data?.placeholder | text"
          [value]="data?.text"
          [rows]="data?.numberOfRows || 15"
          [maxlength]="5000"
          [class]="data?.errorInForm ? 'ion-touched ion-invalid' : ''"
          (ionInput)="data!.text = $event.detail.value ?? ''"
          (ionChange)="textAreaChangedEvent.emit(data?.text ?? '')"
        />
        @if (data?.errorInForm) {
          <p role="alert" class="C05AO">{{ data?.errorMessage | text }}</p>
        }
      </div>
      @if (data?.showFooter) {
        <div footer>
          <app-button
            [text]="data?.primaryBottomButtonContent"
            (tapped)="primaryBottomButtonTappedEvent.emit(data?.primaryBottomButtonActionData)"
          />
        </div>
      }
    </app-page>
  `,
  styles: `
    .field {
      display: grid;
      grid-template-columns: minmax(0, 1fr);
      gap: 0.5rem;
      padding: var(--vl-gap);
    }
  `,
  host: { class: 'ion-page' },
})
export class TextAreaFormTemplateComponent {
  readonly textAreaFormData = input<TextAreaFormTemplateData | null>();
  readonly navRightBtnEvent = output<string>();
  readonly textAreaChangedEvent = output<string>();
  readonly primaryBottomButtonTappedEvent = output<ButtonActionData | undefined>();
}
