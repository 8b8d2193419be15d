/*
 * Opens a form with the member's present e-mail address, checks it while it is being typed and
 * sends the new one. `ValueEditor` holds the form and calls back for its fields at opening and for
 * the request at saving. Once the request succeeds, the address in the answer is written to the
 * store of the current user.
 */
import { Component, type OnInit, inject } from '@angular/core';
import { type Observable, tap } from 'rxjs';
import type { MemberData } from '@core/model/member/member-data';
import { CurrentUserService } from '@core/store/current-user-service';
import { GtmToolStepName } from '@shell/analytics/gtm-tracker';
import { BasePage } from '@shell/page/base-page';
import type { MemberContext } from '@shell/session/member-context-service';
import type { PersonalDataModifyData } from '@ui/templates/personal-data-modify/personal-data-modify-data';
import { PersonalDataModifyTemplateComponent } from '@ui/templates/personal-data-modify/personal-data-modify-template-component';
import { type EmailChangeError, MobileEmailService } from '../../data/mobile-email-service';
import { ValueEditor, type ValueForm } from './value-editor';

/** Adds or replaces the selected member's e-mail address. The step gives no answer: read the member again after it. */
@Component({
  selector: 'app-modify-email',
  imports: [PersonalDataModifyTemplateComponent],
  template: `
    <app-personal-data-modify-template
      templateClass="ion-page"
      [data]="editor.personalDataModify"
      (infoInputOnChangeEvent)="checkEmail()"
      (footerBtnClickedEvent)="changeEmail()"
      (upperRightButtonClickedEvent)="changeEmail()"
      (validateEvent)="changeEmail()"
    />
  `,
})
export class ModifyEmailPage extends BasePage implements OnInit {
  private readonly currentUserService = inject(CurrentUserService);
  private readonly mobileEmailService = inject(MobileEmailService);

  protected readonly editor = new ValueEditor(this);

  constructor() {
    super('personal-data/modify-email');
  }

  ngOnInit(): void {
    this.editor.open('ModifyEmailPage - ngOnInit()', context => this.openForm(context));
  }

  protected checkEmail(): void {
    this.mobileEmailService.checkEmail(this.editor.personalDataModify);
  }

  protected changeEmail(): void {
    this.editor.save({
      label: 'ModifyEmailPage - changeEmail() - err',
      send: (form, { member }) => this.send(form, member),
      // The text to show sits in a field of the failure. The cast checks nothing at run time, so
      // any new kind of failure from the service has to carry this field too.
      errorTextOf: failure => (failure as EmailChangeError).errorMailMessage,
    });
  }

  private openForm({ member }: MemberContext): ValueForm {
    this.trackEmail(member);
    return {
      header: 'MODIFY-EMAIL.HEADER',
      info: member.email ?? '',
      divider: 'SHARED.E-MAIL',
      placeholder: 'SHARED.EMAIL',
    };
  }

  private send({ info }: PersonalDataModifyData, member: MemberData): Observable<unknown> {
    // Only an address that differs is tracked again at saving. The request below goes out in both
    // cases.
    if (this.mobileEmailService.hasChangeEmail(info, member)) {
      this.trackEmail(member);
    }
    // The store takes the id and the address from the answer, not from the form. `tap` runs before
    // the subscriber hears of the success, so the store is up to date by then, and a failed
    // request leaves it untouched.
    return this.mobileEmailService
      .addOrChangeEmail(info, member)
      .pipe(tap(({ userId, email }) => this.currentUserService.applyMemberInfo(userId, { email })));
  }

  /**
   * Looks at the address on record and not at the typed one, so a first address counts as 'Add' at
   * opening and at saving.
   */
  private trackEmail(member: MemberData): void {
    this.editor.track({ ToolStepName: GtmToolStepName.EMAIL, ToolSubstepName: member.email ? 'Change' : 'Add' });
  }
}
