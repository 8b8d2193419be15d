import { Component } from '@angular/core';
import { BasePage } from '@shell/page/base-page';
import type { ValidationData } from '@ui/templates/validation/validation-data';
import { ValidationTemplateComponent } from '@ui/templates/validation/validation-template-component';

/** Says that there is no free day for a call or a video meeting. */
@Component({
  selector: 'app-no-remote-availabilities',
  imports: [ValidationTemplateComponent],
  template: `<app-validation-template [validationData]="validationData" (primaryBottomButtonClickedEvent)="leave()" />`,
})
export class NoRemoteAvailabilitiesPage extends BasePage {
  protected readonly validationData: ValidationData = {
    pictogram: './assets/icons/icon_error_primary.svg',
    title: 'IRDV.NO-REMOTE-AVAILABILITIES.TITLE',
    primaryBottomBtnContent: 'SHARED.UNDERSTOOD',
  };

  constructor() {
    super('i-rdv/no-remote-availabilities');
  }

  /** Opened by its own URL, the screen is no modal step, and has no header with a way out. */
  protected leave(): void {
    void (this.isModalStep ? this.closeScreen() : this.navigateRoot('/i-rdv/contact-velora'));
  }
}
