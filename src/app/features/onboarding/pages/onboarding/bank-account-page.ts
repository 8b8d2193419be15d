import { Component, inject } from '@angular/core';
import type { ViewWillEnter } from '@ionic/angular/standalone';
import type { Observable } from 'rxjs';
import type { BankAccount } from '@core/model/member/member-data';
import { BankAccountBusinessService } from '@core/rules/bank-account-business-service';
import { InputMasks } from '@core/rules/input-masks';
import { GtmToolStepName, GtmToolValidation } from '@shell/analytics/gtm-tracker';
import { NotificationService } from '@shell/links/notification-service';
import { MembersService } from '@shell/session/members-service';
import { PersonalDataModifyTemplateComponent } from '@ui/templates/personal-data-modify/personal-data-modify-template-component';
import { BankAccountsService } from '@features/personal-data/data/bank-accounts-service';
import { MobileBankAccountService } from '@features/personal-data/data/mobile-bank-account-service';
import { ContactDataPage } from './contact-data-page';

/** The account that refunds are paid to. */
@Component({
  selector: 'app-bank-account',
  imports: [PersonalDataModifyTemplateComponent],
  template: `
    <app-personal-data-modify-template
      templateClass="ion-page"
      [data]="personalDataModifyData"
      (infoInputOnChangeEvent)="checkBankAccount()"
      (optionalInputOnChangeEvent)="checkBicSwift()"
      (footerBtnClickedEvent)="changeBankAccount()"
      (validateEvent)="changeBankAccount()"
      (upperRightButtonClickedEvent)="skip()"
    />
  `,
})
export class BankAccountPage extends ContactDataPage implements ViewWillEnter {
  private readonly bankAccountBusinessService = inject(BankAccountBusinessService);
  private readonly bankAccountsService = inject(BankAccountsService);
  private readonly membersService = inject(MembersService);
  private readonly mobileBankAccountService = inject(MobileBankAccountService);
  private readonly notificationService = inject(NotificationService);

  private oldValidBankAccount?: BankAccount;
  /** True from the second time that the page is shown, when a change may have been saved and the account is read again. */
  private canGetCurrentUserInformation = false;

  constructor() {
    super('onboarding/bank-account');
  }

  override init(): void {
    this.getUserInformationAndInitTemplate();
  }

  ionViewWillEnter(): void {
    if (this.canGetCurrentUserInformation) {
      this.getCurrentUserInformation();
    }
    this.canGetCurrentUserInformation = true;
  }

  protected checkBankAccount(): void {
    this.mobileBankAccountService.checkBankAccount(this.personalDataModifyData, this.oldValidBankAccount);
    this.allowToSkip();
  }

  protected checkBicSwift(): void {
    this.mobileBankAccountService.checkBicSwift(this.personalDataModifyData);
  }

  protected changeBankAccount(): void {
    this.submit(() => this.sendBankAccount(), {
      label: 'BankAccountPage - changeBankAccount() - errorString',
      setLoading: isLoading => this.setIsLoading(isLoading),
      next: () => this.goToNextPage(),
      error: errorString => this.showError(errorString as string),
    });
  }

  protected skip(): void {
    this.submit(() => this.goToNextPage(), { label: 'BankAccountPage - skip() - err' });
  }

  private sendBankAccount(): Observable<true> {
    const { info, optional } = this.personalDataModifyData!;
    const isSame = this.bankAccountsService.isSameBankAccount(info, this.oldValidBankAccount);
    this.track({
      ToolStepName: GtmToolStepName.BANK_ACCOUNT,
      ToolSubstepName: GtmToolStepName.MODIFY_BANK_DATA_MUTUALITY,
      ToolValidation: isSame ? GtmToolValidation.NOT_MODIFIED : GtmToolValidation.MODIFIED,
    });
    const niss = this.currentUserService.getUser()?.userId;
    return this.mobileBankAccountService.addOrChangeBankAccount(info, optional?.info, niss, this.oldValidBankAccount);
  }

  private async goToNextPage(): Promise<void> {
    if (await this.mobileOnboardingService.mayNotifyWithoutAsking('BankAccountPage - goToNextPage()')) {
      this.notificationService.updatePushNotificationsPreferences();
      await this.navigateRoot('/onboarding/legal-documents');
    } else {
      await this.mobileOnboardingService.goToActivateNotificationIfNecessary(this);
    }
  }

  private getUserInformationAndInitTemplate(): void {
    const user = this.currentUserService.getUser();
    const account = this.bankAccountsService.getValidBankAccount(user);
    const info = this.bankAccountBusinessService.sliceBankAccount(account?.iban);
    this.oldValidBankAccount = account;
    this.personalDataModifyData = {
      navBarDetailsData: this.header('SHARED.SKIP'),
      pictogram: './assets/icons/icon_euro_accent.svg',
      title: 'ONBOARDING.BANK-ACCOUNT.TITLE',
      subtitle: 'ONBOARDING.BANK-ACCOUNT.SUBTITLE',
      info,
      placeholder: 'SHARED.BANK-ACCOUNT',
      mask: InputMasks.BANK_ACCOUNT_MASK,
      errorMessage: 'CONTACT-DATA.WRONG-BANK-ACCOUNT',
      inputIsDisabled: !this.bankAccountsService.canEditBankAccount(account),
      infoMessage: this.mobileBankAccountService.getExplanationNote(user),
      footerBtnContent: 'SHARED.NEXT',
      footerBtnStyle: 'C08A',
    };
    if (this.bankAccountsService.isBicNeeded(info)) {
      this.mobileBankAccountService.initializeBic(this.personalDataModifyData, account);
    }
  }

  private getCurrentUserInformation(): void {
    const user = this.currentUserService.getUser();
    if (!user?.userId) {
      return;
    }
    this.load(this.membersService.getPersonalMemberInformation(user.userId), {
      label: 'BankAccountPage - getCurrentUserInformation() - error',
      setLoading: isLoading => this.setIsLoading(isLoading),
      next: member => {
        user.bankAccounts = member?.bankAccounts ?? user.bankAccounts;
        this.currentUserService.setUser(user);
        this.getUserInformationAndInitTemplate();
      },
      error: () => Object.assign(this.personalDataModifyData ?? {}, { error: true }),
    });
  }
}
