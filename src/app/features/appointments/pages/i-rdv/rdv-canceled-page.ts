import { Component, inject } from '@angular/core';
import { MeetingContactType } from '@core/model/appointment/meeting';
import { BasePage } from '@shell/page/base-page';
import type { ValidationData } from '@ui/templates/validation/validation-data';
import { ValidationTemplateComponent } from '@ui/templates/validation/validation-template-component';
import { RDV_CANCELED } from '../../data/booking';
import { MobileIRendezVousService } from '../../data/mobile-i-rendez-vous-service';

/** Says that a meeting is cancelled. Both buttons open another page, which closes every modal step. */
@Component({
  selector: 'app-rdv-canceled',
  imports: [ValidationTemplateComponent],
  template: `
    <app-validation-template
      [validationData]="validationData"
      (primaryBottomButtonClickedEvent)="navigateRoot('/i-rdv/contact-velora')"
      (secondaryBottomButtonClickedEvent)="bookAnother()"
    />
  `,
})
export class RdvCanceledPage extends BasePage {
  private readonly mobileIRendezVousService = inject(MobileIRendezVousService);

  protected readonly validationData: ValidationData = {
    ...RDV_CANCELED,
    secondaryBottomBtnContent: 'IRDV.RDV-CANCELED.BUTTON-1',
  };

  constructor() {
    super('i-rdv/rdv-canceled');
  }

  protected bookAnother(): void {
    this.mobileIRendezVousService.resetAndRedirectToTheRightPage(MeetingContactType.presential);
  }
}
