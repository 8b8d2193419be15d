import { Component, inject } from '@angular/core';
import type { Observable } from 'rxjs';
import type { CurrentUser } from '@core/store/current-user';
import { CurrentUserService } from '@core/store/current-user-service';
import { GtmToolStepName, GtmToolValidation, injectTracker } from '@shell/analytics/gtm-tracker';
import { BasePage } from '@shell/page/base-page';
import type { PersonalDataModifyData } from '@ui/templates/personal-data-modify/personal-data-modify-data';
import { PersonalDataModifyTemplateComponent } from '@ui/templates/personal-data-modify/personal-data-modify-template-component';
import { type EmailChangeError, MobileEmailService } from '@features/personal-data/data/mobile-email-service';
import { MobilePersonalDataService } from '@features/personal-data/data/mobile-personal-data-service';
import { MobileOnboardingService } from '../../data/mobile-onboarding-service';
import { onboardingHeader } from '../../data/onboarding-header';
import { ONBOARDING_TOOL } from '../../data/onboarding-tool';

/** The one thing that the fund has to know: where it may announce important mail. */
@Component({
  selector: 'app-email',
  imports: [PersonalDataModifyTemplateComponent],
  template: `
    <app-personal-data-modify-template
      templateClass="ion-page"
      [data]="form"
      (infoInputOnChangeEvent)="checkEmail()"
      (footerBtnClickedEvent)="changeEmail()"
      (validateEvent)="changeEmail()"
    />
  `,
})
export class EmailPage extends BasePage {
  private readonly currentUserService = inject(CurrentUserService);
  private readonly mobileEmailService = inject(MobileEmailService);
  private readonly mobileOnboardingService = inject(MobileOnboardingService);
  private readonly mobilePersonalDataService = inject(MobilePersonalDataService);
  private readonly track = injectTracker(ONBOARDING_TOOL);

  /** The template writes what the member types into this record. */
  protected form?: PersonalDataModifyData;

  constructor() {
    super('onboarding/email');
  }

  override init(): void {
    const email = this.currentUserService.getUser()?.email;
    this.form = {
      navBarDetailsData: onboardingHeader(),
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
    this.mobileEmailService.checkEmail(this.form);
  }

  protected changeEmail(): void {
    const user = this.currentUserService.getUser();
    this.submit(() => this.sendEmail(user), {
      label: 'EmailPage - changeEmail() - err',
      setLoading: isLoading => this.mobilePersonalDataService.changeServiceIsLoading(this.form, isLoading),
      next: () => {
        // The unlock may have renewed the user's record meanwhile.
        this.currentUserService.applyMemberInfo(user!.userId, { email: user!.email });
        return this.mobileOnboardingService.goToLegalDocumentsIfNecessary(this, 'EmailPage - changeEmail()');
      },
      error: failure =>
        this.mobilePersonalDataService.showErrorMessage(this.form, (failure as EmailChangeError).errorMailMessage),
      receipt: () => undefined,
      refusal: () => this.mobilePersonalDataService.buildRefusal(this.form!),
    });
  }

  private sendEmail(user: CurrentUser | null): Observable<unknown> {
    const email = this.form?.info;
    this.track({
      ToolStepName: GtmToolStepName.EMAIL,
      ToolSubstepName: 'Change email',
      ToolValidation: this.mobileEmailService.hasChangeEmail(email, user)
        ? GtmToolValidation.MODIFIED
        : GtmToolValidation.NOT_MODIFIED,
    });
    return this.mobileEmailService.addOrChangeEmail(email, user);
  }
}
