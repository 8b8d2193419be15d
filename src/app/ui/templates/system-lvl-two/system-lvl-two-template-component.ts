import { Component, booleanAttribute, input, output } from '@angular/core';
import { IonItemDivider } from '@ionic/angular/standalone';
import type { ButtonActionData } from '@core/model/app/button-action';
import { ButtonComponent } from '../../components/button-component';
import { MessageComponent } from '../../components/message-component';
import { PageComponent } from '../../components/page-component';
import { PictoComponent } from '../../components/picto-component';
import { RowCallToActionComponent } from '../../components/row-call-to-action/row-call-to-action-component';
import { RowGroupComponent } from '../../components/row-group-component';
import { RowIonToggleComponent } from '../../components/row-ion-toggle/row-ion-toggle-component';
import type { RowIonToggleData } from '../../components/row-ion-toggle/row-ion-toggle-data';
import { RowTableViewComponent } from '../../components/row-table-view/row-table-view-component';
import { TextPipe } from '../../components/text-pipe';
import { ProgressBarDirective } from '../../ionic/progress-bar-directive';
import type { SystemLvlTwoData } from './system-lvl-two-data';

/** Settings: rows that lead to a page, choices between on and off, and rows with a button of their own. */
@Component({
  selector: 'app-system-lvl-two-template',
  imports: [
    ButtonComponent,
    IonItemDivider,
    MessageComponent,
    PageComponent,
    PictoComponent,
    ProgressBarDirective,
    RowCallToActionComponent,
    RowGroupComponent,
    RowIonToggleComponent,
    RowTableViewComponent,
    TextPipe,
  ],
  templateUrl: './system-lvl-two-template-component.html',
  styles: `
    button {
      width: 100%;
      text-align: center;
    }
    ion-progress-bar {
      margin-top: 0.5rem;
    }
  `,
  host: { class: 'ion-page' },
})
export class SystemLvlTwoTemplateComponent {
  readonly systemLvlTwoData = input<SystemLvlTwoData | null>();
  readonly serviceIsLoading = input(false, { transform: booleanAttribute });

  readonly rowTableViewClickedEvent = output<ButtonActionData | undefined>();
  readonly rowCallToActionClickedEvent = output<ButtonActionData | undefined>();
  readonly rowIonToggleChangedEvent = output<RowIonToggleData>();
  readonly footerTextTappedEvent = output();
  readonly secondaryBtnClickedEvent = output();
  readonly primaryBtnClickedEvent = output();
}
