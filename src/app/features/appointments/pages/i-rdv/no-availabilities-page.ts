import { Component, inject, input } from '@angular/core';
import { BasePage } from '@shell/page/base-page';
import { MultiModalBaseService } from '@ui/modal/multi-modal-base-service';
import type { ValidationData } from '@ui/templates/validation/validation-data';
import { ValidationTemplateComponent } from '@ui/templates/validation/validation-template-component';

/** Says that an agency has no free day, and leads to the list of agencies. */
@Component({
  selector: 'app-no-availabilities',
  imports: [ValidationTemplateComponent],
  template: `
    <app-validation-template [validationData]="validationData" (primaryBottomButtonClickedEvent)="chooseAnother()" />
  `,
})
export class NoAvailabilitiesPage extends BasePage {
  /** The list of agencies lies under this step. */
  readonly isFromListAgencies = input(false);
  private readonly multiModalBaseService = inject(MultiModalBaseService);

  protected readonly validationData: ValidationData = {
    pictogram: './assets/icons/icon_error_primary.svg',
    title: 'IRDV.NO-AVAILABILITIES.TITLE',
    primaryBottomBtnContent: 'IRDV.NO-AVAILABILITIES.BUTTON',
  };

  constructor() {
    super('i-rdv/no-availabilities');
  }

  protected chooseAnother(): void {
    if (this.isFromListAgencies()) {
      this.multiModalBaseService.goBack();
    } else {
      void this.navigateForward('/i-rdv/select-agency');
    }
  }
}
