import { Component, inject } from '@angular/core';
import type { Observable } from 'rxjs';
import type { BankAccount } from '@core/model/member/member-data';
import { BankAccountBusinessService } from '@core/rules/bank-account-business-service';
import { InputMasks } from '@core/rules/input-masks';
import { GtmToolStepName, GtmToolValidation } from '@shell/analytics/gtm-tracker';
import type { PersonalDataModifyData } from '@ui/templates/personal-data-modify/personal-data-modify-data';
import { PersonalDataModifyTemplateComponent } from '@ui/templates/personal-data-modify/personal-data-modify-template-component';
import { BankAccountsService } from '../../data/bank-accounts-service';
import { MobileBankAccountService } from '../../data/mobile-bank-account-service';
import { ModifyValuePage, type ValueForm } from './modify-value-page';

/** Replaces the account that the selected member's refunds are paid to. A foreign account also needs its BIC. */
@Component({
  selector: 'app-modify-bank-account',
  imports: [PersonalDataModifyTemplateComponent],
  templateUrl: './modify-value-page.html',
})
export class ModifyBankAccountPage extends ModifyValuePage {
  private readonly bankAccountBusinessService = inject(BankAccountBusinessService);
  private readonly bankAccountsService = inject(BankAccountsService);
  private readonly mobileBankAccountService = inject(MobileBankAccountService);

  private oldValidBankAccount?: BankAccount;
  protected readonly logLabels = {
    creation: 'ModifyBankAccountPage - ngOnInit()',
    save: 'ModifyBankAccountPage - changeBankAccount() - errorString',
  };

  constructor() {
    super('personal-data/modify-bank-account');
  }

  protected openForm(): ValueForm {
    this.oldValidBankAccount = this.bankAccountsService.getValidBankAccount(this.context.member);
    this.trackAccount();
    const form: ValueForm = {
      header: 'PERSONAL-DATA.MODIFY-BANK-ACCOUNT',
      info: this.bankAccountBusinessService.sliceBankAccount(this.oldValidBankAccount?.iban),
      divider: 'SHARED.IBAN',
      placeholder: 'SHARED.BANK-ACCOUNT-PLACEHOLDER',
      mask: InputMasks.BANK_ACCOUNT_MASK,
    };
    return this.bankAccountsService.isBicNeeded(form.info)
      ? this.mobileBankAccountService.initializeBic(form, this.oldValidBankAccount)
      : form;
  }

  /** A refusal marks the IBAN even when the BIC was wrong, so correcting either field must clear both. */
  protected checkFields(): void {
    this.mobileBankAccountService.checkBankAccount(this.personalDataModifyData, this.oldValidBankAccount);
    this.mobileBankAccountService.checkBicSwift(this.personalDataModifyData);
  }

  protected send({ info, optional }: PersonalDataModifyData): Observable<unknown> {
    const account = this.oldValidBankAccount;
    if (!this.bankAccountsService.isSameBankAccount(info, account)) {
      this.trackAccount(GtmToolValidation.YES);
    }
    const niss = this.context.member.userId;
    return this.mobileBankAccountService.addOrChangeBankAccount(info, optional?.info, niss, account);
  }

  protected errorTextOf(failure: unknown): string {
    return failure as string;
  }

  private trackAccount(ToolValidation?: GtmToolValidation): void {
    const ToolSubstepName = this.context.member.bankAccounts?.length ? 'Change' : 'Add';
    this.track({ ToolStepName: GtmToolStepName.BANK_ACCOUNT, ToolSubstepName, ToolValidation });
  }
}
