/*
 * Shows a notice about the legal address, whose main button closes the screen with 'all-steps'.
 * Data passed by the opener takes precedence; without it, the page shows its own variant, where a
 * second button opens the contact page.
 */
import { Component, inject } from '@angular/core';
import { ButtonAction } from '@core/model/app/button-action';
import { BaseContactPageService } from '@shell/contact/base-contact-page-service';
import { BasePage } from '@shell/page/base-page';
import { InfoPictoTemplateComponent } from '@ui/templates/info-picto/info-picto-template-component';
import type { InfoPictoTextData } from '@ui/templates/info-picto/info-picto-text-data';
import { LEGAL_ADDRESS_NOTICE } from '../../data/legal-address-notice';

/** Explains that a move needs no action. Opened without a record of the caller's, it also offers to contact the fund. */
@Component({
  selector: 'app-modify-legal-address',
  imports: [InfoPictoTemplateComponent],
  template: `
    <app-info-picto-template
      [infoPictoTextData]="data() ?? noticeWithContact"
      (primaryBottomBtnClickedEvent)="closeScreen('all-steps')"
      (secondaryBottomBtnClickedEvent)="contactVelora()"
    />
  `,
})
export class ModifyLegalAddressPage extends BasePage {
  private readonly baseContactPageService = inject(BaseContactPageService);

  /**
   * The spread copies the shared notice before the second button is added. `LEGAL_ADDRESS_NOTICE`
   * itself stays without that button, which matters to openers that pass it as `data`.
   */
  protected readonly noticeWithContact: InfoPictoTextData = {
    ...LEGAL_ADDRESS_NOTICE,
    secondaryBottomBtnContent: 'PERSONAL-DATA.MOVE-OUT.CONTACT',
    secondaryBottombtnActionData: { action: ButtonAction.MODAL },
  };

  constructor() {
    super('personal-data/modify-legal-address');
  }

  protected contactVelora(): void {
    void this.baseContactPageService.openContact({ subject: 'PERSONAL-DATA.LEGAL-ADDRESS' });
  }
}
