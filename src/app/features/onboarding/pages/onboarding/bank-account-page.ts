import { Component, inject } from '@angular/core';
import type { ViewWillEnter } from '@ionic/angular/standalone';
import type { Observable } from 'rxjs';
import type { BankAccount } from '@core/model/member/member-data';
import { BankAccountBusinessService } from '@core/rules/bank-account-business-service';
import { InputMasks } from '@core/rules/input-masks';
import { CurrentUserService } from '@core/store/current-user-service';
import { GtmToolStepName, GtmToolValidation, injectTracker } from '@shell/analytics/gtm-tracker';
import { NotificationService } from '@shell/links/notification-service';
import { BasePage } from '@shell/page/base-page';
import { MembersService } from '@shell/session/members-service';
import type { PersonalDataModifyData } from '@ui/templates/personal-data-modify/personal-data-modify-data';
import { PersonalDataModifyTemplateComponent } from '@ui/templates/personal-data-modify/personal-data-modify-template-component';
import { BankAccountsService } from '@features/personal-data/data/bank-accounts-service';
import { MobileBankAccountService } from '@features/personal-data/data/mobile-bank-account-service';
import { MobilePersonalDataService } from '@features/personal-data/data/mobile-personal-data-service';
import { MobileOnboardingService } from '../../data/mobile-onboarding-service';
import { allowToSkip, onboardingHeader } from '../../data/onboarding-header';
import { ONBOARDING_TOOL } from '../../data/onboarding-tool';

/** The account that refunds are paid to. */
@Component({
  selector: 'app-bank-account',
  imports: [PersonalDataModifyTemplateComponent],
  template: `
    <app-personal-data-modify-template
      templateClass="ion-page"
      [data]="form"
      (infoInputOnChangeEvent)="checkBankAccount()"
      (optionalInputOnChangeEvent)="checkBicSwift()"
      (footerBtnClickedEvent)="changeBankAccount()"
      (validateEvent)="changeBankAccount()"
      (upperRightButtonClickedEvent)="skip()"
    />
  `,
})
export class BankAccountPage extends BasePage implements ViewWillEnter {
  private readonly bankAccountBusinessService = inject(BankAccountBusinessService);
  private readonly bankAccountsService = inject(BankAccountsService);
  private readonly currentUserService = inject(CurrentUserService);
  private readonly membersService = inject(MembersService);
  private readonly mobileBankAccountService = inject(MobileBankAccountService);
  private readonly mobileOnboardingService = inject(MobileOnboardingService);
  private readonly mobilePersonalDataService = inject(MobilePersonalDataService);
  private readonly notificationService = inject(NotificationService);
  private readonly track = injectTracker(ONBOARDING_TOOL);

  /** The template writes what the member types into this record. */
  protected form?: PersonalDataModifyData;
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
    this.mobileBankAccountService.checkBankAccount(this.form, this.oldValidBankAccount);
    allowToSkip(this.form!);
  }

  protected checkBicSwift(): void {
    this.mobileBankAccountService.checkBicSwift(this.form);
  }

  protected changeBankAccount(): void {
    this.submit(() => this.sendBankAccount(), {
      label: 'BankAccountPage - changeBankAccount() - errorString',
      setLoading: isLoading => this.mobilePersonalDataService.changeServiceIsLoading(this.form, isLoading),
      next: () => this.goToNextPage(),
      error: errorString => this.mobilePersonalDataService.showErrorMessage(this.form, errorString as string),
      receipt: () => undefined,
      refusal: () => this.mobilePersonalDataService.buildRefusal(this.form!),
    });
  }

  protected skip(): void {
    this.submit(() => this.goToNextPage(), { label: 'BankAccountPage - skip() - err', receipt: () => undefined });
  }

  private sendBankAccount(): Observable<true> {
    const { info, optional } = this.form!;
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
      await this.navigateForward('/onboarding/legal-documents');
    } else {
      await this.mobileOnboardingService.goToActivateNotificationIfNecessary(this);
    }
  }

  private getUserInformationAndInitTemplate(): void {
    const user = this.currentUserService.getUser();
    const account = this.bankAccountsService.getValidBankAccount(user);
    const info = this.bankAccountBusinessService.sliceBankAccount(account?.iban);
    this.oldValidBankAccount = account;
    this.form = {
      navBarDetailsData: onboardingHeader('SHARED.SKIP'),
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
      this.mobileBankAccountService.initializeBic(this.form, account);
    }
  }

  private getCurrentUserInformation(): void {
    const user = this.currentUserService.getUser();
    if (!user?.userId) {
      return;
    }
    this.load(this.membersService.getPersonalMemberInformation(user.userId), {
      label: 'BankAccountPage - getCurrentUserInformation() - error',
      setLoading: isLoading => this.mobilePersonalDataService.changeServiceIsLoading(this.form, isLoading),
      next: member => {
        user.bankAccounts = member?.bankAccounts ?? user.bankAccounts;
        this.currentUserService.setUser(user);
        this.getUserInformationAndInitTemplate();
      },
      error: () => Object.assign(this.form ?? {}, { error: true }),
    });
  }
}
