/*
 * Renders a content page from one nullable record and reports taps and period changes through
 * outputs. A period change goes through `ionDateTimeChanged`, which notes it in a `PeriodGate`
 * before passing it to the parent, and `checkIfButtonIsDisabled` asks that same gate whether a day
 * is still missing. The gate is created once per component instance, not once per record.
 */
import { Component, input, output } from '@angular/core';
import type { ButtonActionData } from '@core/model/app/button-action';
import { ButtonComponent } from '../../components/button-component';
import { ContactCardsComponent } from '../../components/ct-contact-us/contact-cards-component';
import { MessageComponent } from '../../components/message-component';
import { PageComponent } from '../../components/page-component';
import { SelectLengthPeriodComponent } from '../../components/select-length-period/select-length-period-component';
import type { PeriodDateChange } from '../../components/select-length-period/select-length-period-data';
import { TextPipe } from '../../components/text-pipe';
import { PeriodGate } from '../period-gate';
import type { ContentTextData } from './content-text-data';

/** Texts, cards with a way to act on each, and a period where the page asks for one. */
@Component({
  selector: 'app-content-text-template',
  imports: [
    ButtonComponent,
    ContactCardsComponent,
    MessageComponent,
    PageComponent,
    SelectLengthPeriodComponent,
    TextPipe,
  ],
  templateUrl: './content-text-template-component.html',
  styles: `
    .centered {
      justify-self: center;
      text-align: center;
    }
  `,
  host: { class: 'ion-page' },
})
export class ContentTextTemplateComponent {
  readonly contentTextData = input<ContentTextData | null>();
  readonly ctContactUsButtonClickedEvent = output<ButtonActionData | undefined>();
  readonly primaryButtonclickedEvent = output();
  readonly secondaryButtonclickedEvent = output();
  readonly tertiaryButtonclickedEvent = output();
  readonly ionDateTimeChangedEvent = output<PeriodDateChange>();

  private readonly periodGate = new PeriodGate();

  /** True when the primary and the secondary button are disabled. */
  checkIfButtonIsDisabled(): boolean {
    // The period is read from the current record at each call, and is undefined when there is no
    // record or no picker. Flags such as `primaryButtonIsLoading` play no part in this answer.
    return this.periodGate.lacksDate(this.contentTextData()?.selectLengthPeriod);
  }

  protected ionDateTimeChanged(change: PeriodDateChange): void {
    // Noted before the emit because output listeners run synchronously: a parent that calls
    // `checkIfButtonIsDisabled` in its handler gets an answer that includes this change.
    this.periodGate.note(change);
    this.ionDateTimeChangedEvent.emit(change);
  }
}
