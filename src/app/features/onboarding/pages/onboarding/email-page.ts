import { Component, inject } from '@angular/core';
import type { Observable } from 'rxjs';
import type { CurrentUser } from '@core/store/current-user';
import { GtmToolStepName, GtmToolValidation } from '@shell/analytics/gtm-tracker';
import { PersonalDataModifyTemplateComponent } from '@ui/templates/personal-data-modify/personal-data-modify-template-component';
import { type EmailChangeError, MobileEmailService } from '@features/personal-data/data/mobile-email-service';
import { ContactDataPage } from './contact-data-page';

/** The one thing that the fund has to know: where it may announce important mail. */
@Component({
  selector: 'app-email',
  imports: [PersonalDataModifyTemplateComponent],
  template: `
    <app-personal-data-modify-template
      templateClass="ion-page"
      [data]="personalDataModifyData"
      (infoInputOnChangeEvent)="checkEmail()"
      (footerBtnClickedEvent)="changeEmail()"
      (validateEvent)="changeEmail()"
    />
  `,
})
export class EmailPage extends ContactDataPage {
  private readonly mobileEmailService = inject(MobileEmailService);

  constructor() {
    super('onboarding/email');
  }

  override init(): void {
    const email = this.currentUserService.getUser()?.email;
    this.personalDataModifyData = {
      navBarDetailsData: this.header(),
      pictogram: './assets/icons/icon_arobase_accent.svg',
      title: 'ONBOARDING.EMAIL.TITLE',
      subtitle: 'ONBOARDING.EMAIL.SUBTITLE',
      description: 'ONBOARDING.EMAIL.DESCRIPTION',
      info: email,
      placeholder: 'SHARED.EMAIL-PLACEHOLDER',
      errorMessage: 'COMPLAINT-FORM.ERROR-EMAIL',
      submitIsDisabled: !email,
      footerBtnContent: 'SHARED.NEXT',
      footerBtnStyle: 'C08A',
    };
  }

  protected checkEmail(): void {
    this.mobileEmailService.checkEmail(this.personalDataModifyData);
  }

  protected changeEmail(): void {
    const user = this.currentUserService.getUser();
    this.submit(() => this.sendEmail(user), {
      label: 'EmailPage - changeEmail() - err',
      setLoading: isLoading => this.setIsLoading(isLoading),
      next: () => {
        this.currentUserService.setUser(user);
        return this.mobileOnboardingService.goToLegalDocumentsIfNecessary(this, 'EmailPage - changeEmail()');
      },
      error: failure => this.showError((failure as EmailChangeError).errorMailMessage),
    });
  }

  private sendEmail(user: CurrentUser | null): Observable<unknown> {
    const email = this.personalDataModifyData?.info;
    const isSame = email?.toUpperCase() === user?.email?.toUpperCase();
    this.track({
      ToolStepName: GtmToolStepName.EMAIL,
      ToolSubstepName: 'Change email',
      ToolValidation: isSame ? GtmToolValidation.NOT_MODIFIED : GtmToolValidation.MODIFIED,
    });
    return this.mobileEmailService.addOrChangeEmail(email, user);
  }
}
