import { Component, inject, input } from '@angular/core';
import type { ButtonActionData } from '@core/model/app/button-action';
import { MultiModalBaseService } from '@ui/modal/multi-modal-base-service';
import { InfoPictoTemplateComponent } from '@ui/templates/info-picto/info-picto-template-component';
import type { InfoPictoTextData } from '@ui/templates/info-picto/info-picto-text-data';
import { BasePage } from '../page/base-page';

/** A question or a piece of information. `DialogService` opens it, and gets the action of the tapped button. */
@Component({
  selector: 'app-info-picto-text-modal',
  imports: [InfoPictoTemplateComponent],
  template: `
    <app-info-picto-template
      [infoPictoTextData]="infoPictoTextData()"
      (contactBtnClickedEvent)="leave($event)"
      (primaryBottomBtnClickedEvent)="leave($event)"
      (secondaryBottomBtnClickedEvent)="leave($event)"
      (secondaryBisBottomBtnClickedEvent)="leave($event)"
      (tertiaryBottomBtnClickedEvent)="leave($event)"
    />
  `,
})
export class InfoPictoTextModalPage extends BasePage {
  readonly infoPictoTextData = input<InfoPictoTextData>();
  private readonly multiModalBaseService = inject(MultiModalBaseService);

  constructor() {
    super('modals/info-picto-text-modal');
  }

  protected leave(action: ButtonActionData | undefined): void {
    this.multiModalBaseService.goBack(action);
  }
}
