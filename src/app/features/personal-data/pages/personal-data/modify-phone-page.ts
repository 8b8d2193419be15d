/*
 * Opens a form for one phone number of the member, mobile or fixed, and sends what was typed. The
 * choice between the two is read once from `MobilePhoneService` while the page is created, and it
 * settles the member field, the texts and the analytics step through `MOBILE` or `FIXED`. The
 * opener therefore has to make that choice before it creates the page. After a successful save,
 * the edited number is copied from the answer to the store of the current user.
 */
import { Component, type OnInit, inject } from '@angular/core';
import { type Observable, tap } from 'rxjs';
import type { MemberData } from '@core/model/member/member-data';
import { InputMasks } from '@core/rules/input-masks';
import { PhoneBusinessService } from '@core/rules/phone-business-service';
import { CurrentUserService } from '@core/store/current-user-service';
import { GtmToolStepName } from '@shell/analytics/gtm-tracker';
import { BaseContactPageService } from '@shell/contact/base-contact-page-service';
import { BasePage } from '@shell/page/base-page';
import type { MemberContext } from '@shell/session/member-context-service';
import type { PersonalDataModifyData } from '@ui/templates/personal-data-modify/personal-data-modify-data';
import { PersonalDataModifyTemplateComponent } from '@ui/templates/personal-data-modify/personal-data-modify-template-component';
import { MobilePhoneService, type PhoneChangeError } from '../../data/mobile-phone-service';
import { ValueEditor, type ValueForm } from './value-editor';

/**
 * `as const` keeps `field` as the literal 'mobile', so the compiler can check `member[field]` and
 * `saved[field]` against the fields of a member. A plain string would lose that check.
 */
const MOBILE = {
  field: 'mobile',
  header: 'MODIFY-PHONE.HEADER-MOBILE',
  label: 'SHARED.MOBILE-PHONE',
  step: GtmToolStepName.MOBILE,
} as const;

/**
 * Needs the same keys as `MOBILE`, because `kind` is one of the two and the page reads it without
 * asking which.
 */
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
  template: `
    <app-personal-data-modify-template
      templateClass="ion-page"
      [data]="editor.personalDataModify"
      (infoInputOnChangeEvent)="checkPhone()"
      (tertiaryBottomButtonTappedEvent)="contactAboutForeignNumber()"
      (footerBtnClickedEvent)="changePhone()"
      (upperRightButtonClickedEvent)="changePhone()"
      (validateEvent)="changePhone()"
    />
  `,
})
export class ModifyPhonePage extends BasePage implements OnInit {
  private readonly baseContactPageService = inject(BaseContactPageService);
  private readonly currentUserService = inject(CurrentUserService);
  private readonly mobilePhoneService = inject(MobilePhoneService);
  private readonly phoneBusinessService = inject(PhoneBusinessService);

  /**
   * Has to stay below the injected service that it reads and above `kind`. The value holds for the
   * life of the page, so a later `setIsMobile` does not switch an open form.
   */
  private readonly isMobilePhone = this.mobilePhoneService.getIsMobile();
  private readonly kind = this.isMobilePhone ? MOBILE : FIXED;
  protected readonly editor = new ValueEditor(this);

  constructor() {
    super('personal-data/modify-phone');
  }

  ngOnInit(): void {
    this.editor.open('ModifyPhonePage - ngOnInit()', context => this.openForm(context));
  }

  protected checkPhone(): void {
    // The flag is inverted here: this check gets true for a fixed number, while `hasChangePhone`
    // and `addOrChangePhone` get true for a mobile one.
    this.mobilePhoneService.checkMainPhoneInput(this.editor.personalDataModify, !this.isMobilePhone);
  }

  protected changePhone(): void {
    this.editor.save({
      label: 'ModifyPhonePage - changePhone() - err',
      send: (form, { member }) => this.send(form, member),
      // The service reports the text to show in this field of the failure, and the cast does not
      // check that it is there.
      errorTextOf: failure => (failure as PhoneChangeError).errorPhoneMessage,
    });
  }

  /**
   * Meant for the mobile form, since `openForm` gives the third button a text only there.
   */
  protected contactAboutForeignNumber(): void {
    void this.baseContactPageService.openContact({
      subject: 'CONTACT.CRM-MESSAGE.NON-BELGIAN-PHONE-NUMBER.OBJECT',
      text: 'CONTACT.CRM-MESSAGE.NON-BELGIAN-PHONE-NUMBER.MESSAGE',
    });
  }

  private openForm({ member, isSelf }: MemberContext): ValueForm {
    const { field, header, label, step } = this.kind;
    // A missing number becomes an empty string, so both formatters below get a string.
    const number = member[field] ?? '';
    const notBelgian = isSelf ? 'CONTACT-DATA.SELF-NOT-A-BELGIAN-PHONE' : 'CONTACT-DATA.DELEGATE-NOT-A-BELGIAN-PHONE';
    // At opening only the step is tracked. Whether the number is added, changed or deleted is
    // known at saving.
    this.editor.track({ ToolStepName: step });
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

  private send({ info }: PersonalDataModifyData, member: MemberData): Observable<unknown> {
    const { field, step } = this.kind;
    if (this.mobilePhoneService.hasChangePhone(info, member, this.isMobilePhone)) {
      // An emptied field wins over the other two cases. With a number on record, a new one gives
      // 'Change' and a field of spaces gives 'Delete'; with none on record, a typed number gives
      // 'Add'.
      const change = member[field] ? 'Change' : 'Add';
      this.editor.track({ ToolStepName: step, ToolSubstepName: info?.trim() ? change : 'Delete' });
    }
    // The computed key passes only the edited number to the store, as the answer gives it. For a
    // mobile number the object is `{ mobile: saved.mobile }`. A failed request skips this step.
    return this.mobilePhoneService
      .addOrChangePhone(info, member, this.isMobilePhone)
      .pipe(tap(saved => this.currentUserService.applyMemberInfo(saved.userId, { [field]: saved[field] })));
  }
}
