import { Component, inject } from '@angular/core';
import { type Observable, tap } from 'rxjs';
import { InputMasks } from '@core/rules/input-masks';
import { PhoneBusinessService } from '@core/rules/phone-business-service';
import { GtmToolStepName } from '@shell/analytics/gtm-tracker';
import { BaseContactPageService } from '@shell/contact/base-contact-page-service';
import type { PersonalDataModifyData } from '@ui/templates/personal-data-modify/personal-data-modify-data';
import { PersonalDataModifyTemplateComponent } from '@ui/templates/personal-data-modify/personal-data-modify-template-component';
import { MobilePhoneService, type PhoneChangeError } from '../../data/mobile-phone-service';
import { ModifyValuePage, type ValueForm } from './modify-value-page';

const MOBILE = {
  field: 'mobile',
  header: 'MODIFY-PHONE.HEADER-MOBILE',
  label: 'SHARED.MOBILE-PHONE',
  step: GtmToolStepName.MOBILE,
} as const;

const FIXED = {
  field: 'phone',
  header: 'MODIFY-PHONE.HEADER-FIX',
  label: 'SHARED.FIXED-PHONE',
  step: GtmToolStepName.PHONE,
} as const;

/** Adds, replaces or removes one of the selected member's phone numbers. The opener says which with `setIsMobile`. */
@Component({
  selector: 'app-modify-phone',
  imports: [PersonalDataModifyTemplateComponent],
  templateUrl: './modify-value-page.html',
})
export class ModifyPhonePage extends ModifyValuePage {
  private readonly baseContactPageService = inject(BaseContactPageService);
  private readonly mobilePhoneService = inject(MobilePhoneService);
  private readonly phoneBusinessService = inject(PhoneBusinessService);

  private readonly isMobilePhone = this.mobilePhoneService.getIsMobile();
  private readonly kind = this.isMobilePhone ? MOBILE : FIXED;
  protected readonly logLabels = {
    creation: 'ModifyPhonePage - ngOnInit()',
    save: 'ModifyPhonePage - changePhone() - err',
  };

  constructor() {
    super('personal-data/modify-phone');
  }

  protected openForm(): ValueForm {
    const { field, header, label, step } = this.kind;
    const number = this.context.member[field] ?? '';
    const notBelgian = this.context.isSelf
      ? 'CONTACT-DATA.SELF-NOT-A-BELGIAN-PHONE'
      : 'CONTACT-DATA.DELEGATE-NOT-A-BELGIAN-PHONE';
    this.track({ ToolStepName: step });
    return {
      header,
      info: this.isMobilePhone
        ? this.phoneBusinessService.slicePhoneNumber(number)
        : this.phoneBusinessService.defaultPhoneMask(number),
      divider: label,
      placeholder: label,
      mask: InputMasks.PHONE_MASK,
      isPhoneNumber: true,
      tertiaryBottomBtnContent: this.isMobilePhone ? notBelgian : undefined,
    };
  }

  protected checkFields(): void {
    this.mobilePhoneService.checkMainPhoneInput(this.personalDataModifyData, !this.isMobilePhone);
  }

  protected send({ info }: PersonalDataModifyData): Observable<unknown> {
    const { member } = this.context;
    const { field, step } = this.kind;
    if (this.mobilePhoneService.hasChangePhone(info, member, this.isMobilePhone)) {
      const change = member[field] ? 'Change' : 'Add';
      this.track({ ToolStepName: step, ToolSubstepName: info?.trim() ? change : 'Delete' });
    }
    return this.mobilePhoneService
      .addOrChangePhone(info, member, this.isMobilePhone)
      .pipe(tap(saved => this.currentUserService.applyMemberInfo(saved.userId, { [field]: saved[field] })));
  }

  protected errorTextOf(failure: unknown): string {
    return (failure as PhoneChangeError).errorPhoneMessage;
  }

  protected override openAlternative(): void {
    void this.baseContactPageService.openContact({
      subject: 'CONTACT.CRM-MESSAGE.NON-BELGIAN-PHONE-NUMBER.OBJECT',
      text: 'CONTACT.CRM-MESSAGE.NON-BELGIAN-PHONE-NUMBER.MESSAGE',
    });
  }
}
