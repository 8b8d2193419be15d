/*
 * Explains how the period and the amount of an incapacity are determined, with a link to extending
 * it. The texts and the link's target are fixed data, and the template hands the button's action
 * back on a tap so that the page can follow it. Other pages get an opener from the injection
 * function at the end, which shows this same component as a modal step.
 */
import { Component, inject } from '@angular/core';
import { ButtonAction, type ButtonActionData } from '@core/model/app/button-action';
import { BasePage } from '@shell/page/base-page';
import { MultiModalBaseService } from '@ui/modal/multi-modal-base-service';
import { InfoPictoTemplateComponent } from '@ui/templates/info-picto/info-picto-template-component';
import type { InfoPictoTextData } from '@ui/templates/info-picto/info-picto-text-data';

/** How the period and the amount of an incapacity are found. It is usually shown as a modal step. */
@Component({
  selector: 'app-guaranteed-salary-info',
  imports: [InfoPictoTemplateComponent],
  template: `
    <app-info-picto-template
      [infoPictoTextData]="infoPictoText"
      (contactBtnClickedEvent)="contactBtnClicked($event)"
      (primaryBottomBtnClickedEvent)="primaryBottomBtnClicked()"
    />
  `,
})
export class GuaranteedSalaryInfoPage extends BasePage {
  /**
   * The redirection inside buttonAction comes back as the argument of contactBtnClicked, so the
   * route is changed here and not in the handler.
   */
  protected readonly infoPictoText: InfoPictoTextData = {
    navBarDetailsData: { hasToManagedCloseModalInsteadOfBack: true },
    pictogram: './assets/icons/icon_help_alt_accent.svg',
    title: 'GUARANTEED-SALARY-INFO.TITLE',
    contacts: [
      {
        text: 'GUARANTEED-SALARY-INFO.PERIOD',
        pictogram: './assets/icons/icon_hour_accent.svg',
        button: 'GUARANTEED-SALARY-INFO.EXTEND-INCAPACITY',
        buttonType: 'C08C',
        buttonAction: { action: ButtonAction.REDIRECTION, redirection: '/indemnity/extend-incapacity' },
      },
      { text: 'GUARANTEED-SALARY-INFO.AMOUNT', pictogram: './assets/icons/icon_euro_accent.svg' },
    ],
    primaryBottomBtnContent: 'SHARED.UNDERSTOOD',
  };

  constructor() {
    super('indemnity/guaranteed-salary-info');
  }

  /**
   * The empty default lets the event arrive without data: nothing can then be followed, and the
   * member goes home. The same happens when just one of action and redirection is present.
   */
  protected contactBtnClicked({ action, redirection }: ButtonActionData = {}): void {
    void (action && redirection ? this.navigateForward(redirection) : this.navigateRoot('/home'));
  }

  protected primaryBottomBtnClicked(): void {
    // Closes all the steps, not just this one, because the page may have been opened on top of
    // others in the same modal.
    void this.closeScreen('all-steps');
  }
}

/** Gives a function that opens the page as a modal step. A double tap opens it once. */
export function injectGuaranteedSalaryInfo(): () => void {
  // The service is injected here and not in the returned function, because inject works only in an
  // injection context such as a field initializer. The returned function can be called at any
  // later time.
  const multiModalBaseService = inject(MultiModalBaseService);
  return () =>
    void multiModalBaseService.openStepOnTap({ component: GuaranteedSalaryInfoPage }, value => value === undefined);
}
