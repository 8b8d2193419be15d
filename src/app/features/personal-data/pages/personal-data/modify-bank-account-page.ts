/*
 * Shows a form with the IBAN on record for a member, checks it while it is being typed and sends
 * the new one. `ValueEditor` holds the form and runs the opening and the saving, while the page
 * hands it callbacks that build the fields and make the request. The account found at opening is
 * kept in `oldValidBankAccount`, and the field check, the comparison for analytics and the request
 * all use it. Opening therefore has to come before any of them.
 */
import { Component, type OnInit, inject } from '@angular/core';
import type { Observable } from 'rxjs';
import type { BankAccount, MemberData } from '@core/model/member/member-data';
import { BankAccountBusinessService } from '@core/rules/bank-account-business-service';
import { InputMasks } from '@core/rules/input-masks';
import { GtmToolStepName, GtmToolValidation } from '@shell/analytics/gtm-tracker';
import { BasePage } from '@shell/page/base-page';
import type { MemberContext } from '@shell/session/member-context-service';
import type { PersonalDataModifyData } from '@ui/templates/personal-data-modify/personal-data-modify-data';
import { PersonalDataModifyTemplateComponent } from '@ui/templates/personal-data-modify/personal-data-modify-template-component';
import { BankAccountsService } from '../../data/bank-accounts-service';
import { MobileBankAccountService } from '../../data/mobile-bank-account-service';
import { ValueEditor, type ValueForm } from './value-editor';

/** Replaces the account that the selected member's refunds are paid to. A foreign account also needs its BIC. */
@Component({
  selector: 'app-modify-bank-account',
  imports: [PersonalDataModifyTemplateComponent],
  template: `
    <app-personal-data-modify-template
      templateClass="ion-page"
      [data]="editor.personalDataModify"
      (infoInputOnChangeEvent)="checkFields()"
      (optionalInputOnChangeEvent)="checkFields()"
      (footerBtnClickedEvent)="changeBankAccount()"
      (upperRightButtonClickedEvent)="changeBankAccount()"
      (validateEvent)="changeBankAccount()"
    />
  `,
})
export class ModifyBankAccountPage extends BasePage implements OnInit {
  private readonly bankAccountBusinessService = inject(BankAccountBusinessService);
  private readonly bankAccountsService = inject(BankAccountsService);
  private readonly mobileBankAccountService = inject(MobileBankAccountService);

  /**
   * Set while the form is built and not refreshed afterwards, so it stays the account from before
   * the change. It is undefined when the service finds no valid account.
   */
  private oldValidBankAccount?: BankAccount;
  protected readonly editor = new ValueEditor(this);

  constructor() {
    super('personal-data/modify-bank-account');
  }

  ngOnInit(): void {
    this.editor.open('ModifyBankAccountPage - ngOnInit()', context => this.openForm(context));
  }

  /** A refusal marks the IBAN even when the BIC was wrong, so correcting either field must clear both. */
  protected checkFields(): void {
    this.mobileBankAccountService.checkBankAccount(this.editor.personalDataModify, this.oldValidBankAccount);
    this.mobileBankAccountService.checkBicSwift(this.editor.personalDataModify);
  }

  protected changeBankAccount(): void {
    this.editor.save({
      label: 'ModifyBankAccountPage - changeBankAccount() - errorString',
      send: (form, { member }) => this.send(form, member),
      // The failure itself is the text to show. The cast converts nothing, so the request has to
      // fail with a string.
      errorTextOf: failure => failure as string,
    });
  }

  private openForm({ member }: MemberContext): ValueForm {
    this.oldValidBankAccount = this.bankAccountsService.getValidBankAccount(member);
    this.trackAccount(member);
    const form: ValueForm = {
      header: 'PERSONAL-DATA.MODIFY-BANK-ACCOUNT',
      info: this.bankAccountBusinessService.sliceBankAccount(this.oldValidBankAccount?.iban),
      divider: 'SHARED.IBAN',
      placeholder: 'SHARED.BANK-ACCOUNT-PLACEHOLDER',
      mask: InputMasks.BANK_ACCOUNT_MASK,
    };
    // The need for a BIC is judged on the sliced IBAN that the form shows, so `form` has to be
    // built before this test.
    return this.bankAccountsService.isBicNeeded(form.info)
      ? this.mobileBankAccountService.initializeBic(form, this.oldValidBankAccount)
      : form;
  }

  private send({ info, optional }: PersonalDataModifyData, member: MemberData): Observable<unknown> {
    const account = this.oldValidBankAccount;
    // Only a typed account that differs from the old one counts as a validated change in
    // analytics. The request below is sent in both cases.
    if (!this.bankAccountsService.isSameBankAccount(info, account)) {
      this.trackAccount(member, GtmToolValidation.YES);
    }
    const niss = member.userId;
    // When the form has no `optional` part, the BIC goes out as undefined.
    return this.mobileBankAccountService.addOrChangeBankAccount(info, optional?.info, niss, account);
  }

  private trackAccount(member: MemberData, ToolValidation?: GtmToolValidation): void {
    // A missing list and an empty one both give 'Add'. One entry is enough for 'Change', even if
    // no valid account was found among the entries.
    const ToolSubstepName = member.bankAccounts?.length ? 'Change' : 'Add';
    this.editor.track({ ToolStepName: GtmToolStepName.BANK_ACCOUNT, ToolSubstepName, ToolValidation });
  }
}
