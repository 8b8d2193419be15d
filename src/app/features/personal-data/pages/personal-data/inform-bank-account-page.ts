/*
 * Presents four fixed steps on a timeline, with one bottom button that closes the screen and
 * another that opens a contact modal through MobileBankAccountService. Nothing is loaded, so the
 * page has no init of its own and its content is complete as soon as it is constructed.
 */
import { Component, inject } from '@angular/core';
import { BasePage } from '@shell/page/base-page';
import { TimelineTemplateComponent } from '@ui/templates/timeline/timeline-template-component';
import type { TimelineTemplateData } from '@ui/templates/timeline/timeline-template-data';
import { MobileBankAccountService } from '../../data/mobile-bank-account-service';
import { inOneBand } from '../../data/timeline-steps';

/** How to change the refund account on the fund's web portal. */
@Component({
  selector: 'app-inform-bank-account',
  imports: [TimelineTemplateComponent],
  template: `
    <app-timeline-template
      [timelineTemplateData]="timelineTemplateData"
      (primaryBottomBtnClicked)="closeScreen('all-steps')"
      (secondaryBottomBtnClicked)="mobileBankAccountService.showModifyBankAccountContactVeloraModal()"
    />
  `,
})
export class InformBankAccountPage extends BasePage {
  /**
   * Protected, not private, because the template calls the service directly.
   */
  protected readonly mobileBankAccountService = inject(MobileBankAccountService);

  /**
   * Holds translation keys and icon paths, not finished text. Each step keeps its text and
   * pictogram in one object, so moving a step in the array moves both together, and the array
   * order should follow the FIRST to FOURTH keys.
   */
  protected readonly timelineTemplateData: TimelineTemplateData = {
    navBarDetailsData: { title: 'INFORM-BANK-ACCOUNT.HEADER', hasToManagedCloseModalInsteadOfBack: true },
    mainTitle: 'INFORM-BANK-ACCOUNT.TITLE',
    timelinesData: inOneBand([
      { text: 'INFORM-BANK-ACCOUNT.FIRST-CARD-TEXT', pictogram: './assets/icons/icon_lecteur de carte_accent.svg' },
      { text: 'INFORM-BANK-ACCOUNT.SECOND-CARD-TEXT', pictogram: './assets/icons/icon_computer_accent.svg' },
      { text: 'INFORM-BANK-ACCOUNT.THIRD-CARD-TEXT', pictogram: './assets/icons/icon_carte_identite_accent.svg' },
      { text: 'INFORM-BANK-ACCOUNT.FOURTH-CARD-TEXT', pictogram: './assets/icons/icon_user_accent.svg' },
    ]),
    primaryBottomBtnContent: 'SHARED.UNDERSTOOD',
    secondaryBottomBtnContent: 'INFORM-BANK-ACCOUNT.NEED-HELP',
  };

  constructor() {
    super('personal-data/inform-bank-account');
  }
}
