/*
 * Shows a place from one nullable record and hands taps to the parent, keeping no state of its
 * own. The outputs differ in what they carry: a large row sends its whole row record, the primary
 * button its action or undefined, and the subtitle and the right button nothing.
 */
import { Component, input, output } from '@angular/core';
import type { ButtonActionData } from '@core/model/app/button-action';
import { ButtonComponent } from '../../components/button-component';
import { InformationComponent } from '../../components/information/information-component';
import { MessageComponent } from '../../components/message-component';
import { PageComponent } from '../../components/page-component';
import { PictoComponent } from '../../components/picto-component';
import { RowGroupComponent } from '../../components/row-group-component';
import { RowLargeComponent } from '../../components/row-large/row-large-component';
import type { RowLargeData } from '../../components/row-large/row-large-data';
import { ScheduleComponent } from '../../components/schedule/schedule-component';
import { TextPipe } from '../../components/text-pipe';
import type { InformationTemplateData } from './information-template-data';

/** A place: where it is, how to reach it, when it is open. */
@Component({
  selector: 'app-information-template',
  imports: [
    ButtonComponent,
    InformationComponent,
    MessageComponent,
    PageComponent,
    PictoComponent,
    RowGroupComponent,
    RowLargeComponent,
    ScheduleComponent,
    TextPipe,
  ],
  templateUrl: './information-template-component.html',
  styleUrl: './information-template-component.scss',
  host: { class: 'ion-page' },
})
export class InformationTemplateComponent {
  /**
   * A timetable needs at least one day in its schedule: with `days: []` its title, subtitle and
   * closures are not shown either, even when they are set.
   */
  readonly informationTemplateData = input<InformationTemplateData | null>();
  /**
   * Cannot fire for a record whose primary button lacks a label, since that button is not
   * rendered.
   */
  readonly primaryButtonClickedEvent = output<ButtonActionData | undefined>();
  /** Once for each tap, wherever on the row. */
  readonly rowLargeDataClickedEvent = output<RowLargeData>();
  /**
   * Reports a tap on the subtitle of the timetable. It carries no value, so the parent has to take
   * what it needs from the record it supplied.
   */
  readonly subtitleClickedEvent = output();
  readonly rightBtnClickedEvent = output();
}
