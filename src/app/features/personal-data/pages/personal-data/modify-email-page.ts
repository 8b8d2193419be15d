import { Component, inject } from '@angular/core';
import { type Observable, tap } from 'rxjs';
import { GtmToolStepName } from '@shell/analytics/gtm-tracker';
import type { PersonalDataModifyData } from '@ui/templates/personal-data-modify/personal-data-modify-data';
import { PersonalDataModifyTemplateComponent } from '@ui/templates/personal-data-modify/personal-data-modify-template-component';
import { type EmailChangeError, MobileEmailService } from '../../data/mobile-email-service';
import { ModifyValuePage, type ValueForm } from './modify-value-page';

/** Adds or replaces the selected member's e-mail address. The step gives no answer: read the member again after it. */
@Component({
  selector: 'app-modify-email',
  imports: [PersonalDataModifyTemplateComponent],
  templateUrl: './modify-value-page.html',
})
export class ModifyEmailPage extends ModifyValuePage {
  private readonly mobileEmailService = inject(MobileEmailService);

  protected readonly logLabels = {
    creation: 'ModifyEmailPage - ngOnInit()',
    save: 'ModifyEmailPage - changeEmail() - err',
  };

  constructor() {
    super('personal-data/modify-email');
  }

  protected openForm(): ValueForm {
    this.trackEmail();
    return {
      header: 'MODIFY-EMAIL.HEADER',
      info: this.context.member.email ?? '',
      divider: 'SHARED.E-MAIL',
      placeholder: 'SHARED.EMAIL',
    };
  }

  protected checkFields(): void {
    this.mobileEmailService.checkEmail(this.personalDataModifyData);
  }

  protected send({ info }: PersonalDataModifyData): Observable<unknown> {
    const { member } = this.context;
    if (this.mobileEmailService.hasChangeEmail(info, member)) {
      this.trackEmail();
    }
    return this.mobileEmailService
      .addOrChangeEmail(info, member)
      .pipe(tap(({ userId, email }) => this.currentUserService.applyMemberInfo(userId, { email })));
  }

  protected errorTextOf(failure: unknown): string {
    return (failure as EmailChangeError).errorMailMessage;
  }

  private trackEmail(): void {
    this.track({ ToolStepName: GtmToolStepName.EMAIL, ToolSubstepName: this.context.member.email ? 'Change' : 'Add' });
  }
}
