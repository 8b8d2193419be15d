import { Component, input, output } from '@angular/core';
import { ButtonComponent, type ButtonLook } from '../../components/button-component';
import { MessageComponent } from '../../components/message-component';
import { PageComponent } from '../../components/page-component';
import { PictoComponent } from '../../components/picto-component';
import { TextPipe } from '../../components/text-pipe';
import { PersonalDataFieldComponent } from './personal-data-field-component';
import type { PersonalDataModifyData } from './personal-data-modify-data';

const FOOTER_LOOKS: readonly string[] = ['C08A', 'C08C'] satisfies ButtonLook[];

/**
 * One or two fields for a member's contact or bank data. The template writes what is typed into the page's own record,
 * then reports it; the page checks it there and says in the same record what is wrong.
 */
@Component({
  selector: 'app-personal-data-modify-template',
  imports: [ButtonComponent, MessageComponent, PageComponent, PersonalDataFieldComponent, PictoComponent, TextPipe],
  templateUrl: './personal-data-modify-template-component.html',
  styles: `
    .fields {
      display: grid;
      grid-template-columns: minmax(0, 1fr);
      gap: var(--vl-gap);
      padding: var(--vl-gap);
    }
    .information {
      text-align: center;
    }
  `,
  host: { '[class]': 'getTemplateClass' },
})
export class PersonalDataModifyTemplateComponent {
  readonly data = input<PersonalDataModifyData | null>();
  /** "ion-page" makes the template a whole screen. */
  readonly templateClass = input<string>();

  readonly upperRightButtonClickedEvent = output();
  readonly backButtonClickedEvent = output();
  readonly validateEvent = output();
  readonly infoInputOnChangeEvent = output<string>();
  readonly optionalInputOnChangeEvent = output<string>();
  readonly footerBtnClickedEvent = output();
  readonly linkBtnClickedEvent = output();
  readonly secondaryBottomButtonTappedEvent = output();
  readonly tertiaryBottomButtonTappedEvent = output();

  get getTemplateClass(): string {
    return this.templateClass() ?? '';
  }

  /** While the main button is disabled, the Enter key does nothing either. */
  protected validate(): void {
    if (!this.isSubmitDisabled) {
      this.validateEvent.emit();
    }
  }

  protected get isSubmitDisabled(): boolean {
    const { serviceIsLoading, submitIsDisabled, optional } = this.data() ?? {};
    return !!(serviceIsLoading || submitIsDisabled || optional?.submitIsDisabled);
  }

  protected lookOf(style: string | undefined): ButtonLook {
    const look = style || 'C08C';
    return FOOTER_LOOKS.includes(look) ? (look as ButtonLook) : '';
  }
}
