import { Injectable, inject } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';
import { type Observable, catchError, of, throwError } from 'rxjs';
import { Logger } from '@core/logging/logger';
import type { BankAccount, MemberData } from '@core/model/member/member-data';
import { BankAccountBusinessService } from '@core/rules/bank-account-business-service';
import { InputMasks } from '@core/rules/input-masks';
import { compact } from '@core/rules/split-in-groups';
import { BaseContactPageService } from '@shell/contact/base-contact-page-service';
import { NoticeAlert } from '@ui/components/notice-alert';
import { MultiModalBaseService } from '@ui/modal/multi-modal-base-service';
import type {
  PersonalDataField,
  PersonalDataModifyData,
} from '@ui/templates/personal-data-modify/personal-data-modify-data';
import { BankAccountsService } from './bank-accounts-service';
import { MobilePersonalDataService } from './mobile-personal-data-service';
import { saveFailureText } from './save-failure-text';

const WRONG_BANK_ACCOUNT = 'CONTACT-DATA.WRONG-BANK-ACCOUNT';
const ADDED_TODAY = {
  header: 'PERSONAL-DATA.BANK-ACCOUNT-WAS-ADDED',
  message: 'PERSONAL-DATA.ADD-WILL-BE-EFFECTIVE-TOMORROW',
};
const CHANGED_TODAY = {
  header: 'PERSONAL-DATA.MODIFY-BANK-ACCOUNT',
  message: 'PERSONAL-DATA.MODIFICATION-WILL-BE-EFFECTIVE-TOMORROW',
};

/** How a member changes the account that their refunds are paid to. */
@Injectable({ providedIn: 'root' })
export class MobileBankAccountService {
  private readonly bankAccountBusinessService = inject(BankAccountBusinessService);
  private readonly bankAccountsService = inject(BankAccountsService);
  private readonly baseContactPageService = inject(BaseContactPageService);
  private readonly mobilePersonalDataService = inject(MobilePersonalDataService);
  private readonly multiModalBaseService = inject(MultiModalBaseService);
  private readonly noticeAlert = inject(NoticeAlert);
  private readonly translateService = inject(TranslateService);

  /**
   * The fields that still show the code of the present account. It goes when the member begins to type another number,
   * because that account may be with another bank. They can type the same code again.
   */
  private readonly offersKnownBic = new WeakSet<PersonalDataField>();

  /**
   * Opens the form if the account may be changed in the app, and resolves with true once that is closed. Otherwise it
   * says that a change is already waiting for tomorrow, or opens the contact page.
   */
  async goToModifyBankAccount(user: MemberData, target?: MemberData | null): Promise<boolean> {
    const member = target ?? user;
    const account = this.bankAccountsService.getValidBankAccount(member);
    const wasAdded = this.bankAccountsService.bankAccountWasAddedToday(account);
    if (member.isTitular && (wasAdded || this.bankAccountsService.bankAccountWasChangedToday(account))) {
      await this.presentAlertBankAccount(wasAdded);
      return false;
    }
    if (!member.isTitular || !this.bankAccountsService.canEditBankAccount(account)) {
      await this.showModifyBankAccountContactVeloraModal();
      return false;
    }
    await this.openModifyBankAccountModalPage();
    return true;
  }

  /** Resolves once the form is closed. */
  async openModifyBankAccountModalPage(): Promise<void> {
    const file = await this.multiModalBaseService.unlessPageChanges(
      import('../pages/personal-data/modify-bank-account-page'),
    );
    if (file) {
      await this.multiModalBaseService.openStepAndWait(
        { component: file.ModifyBankAccountPage },
        value => value === undefined,
      );
    }
  }

  showModifyBankAccountContactVeloraModal(): Promise<void> {
    return this.baseContactPageService.openContact({
      subject: 'CONTACT.BANK-ACCOUNT.MODIFY-BANK-ACCOUNT-MODAL-TITLE',
      text: 'CONTACT.BANK-ACCOUNT.MODIFY-BANK-ACCOUNT-MODAL-TEXT',
      navCustomTitle: 'INFORM-BANK-ACCOUNT.HEADER',
      customTitle: '',
      customDescription: 'CONTACT.BANK-ACCOUNT.MODIFY-BANK-ACCOUNT-TITLE',
    });
  }

  presentAlertBankAccount(wasAdded: boolean): Promise<void> {
    return this.noticeAlert.open(wasAdded ? ADDED_TODAY : CHANGED_TODAY);
  }

  /** After each change of the account number. The field for the bank code comes and goes with it. */
  checkBankAccount<T extends PersonalDataModifyData | undefined>(data: T, account: BankAccount | undefined): T {
    if (!data) {
      return data;
    }
    data.error = false;
    if (data.info) {
      data.info = this.bankAccountBusinessService.sliceBankAccount(data.info);
      if (!this.bankAccountsService.verificationRegexBankAccount(compact(data.info))) {
        this.mobilePersonalDataService.showErrorMessage(data, WRONG_BANK_ACCOUNT);
      }
    }
    if (!this.bankAccountsService.isBicNeeded(data.info)) {
      data.optional = undefined;
    } else if (!data.optional) {
      this.initializeBic(data, account);
    } else if (
      !this.bankAccountsService.isSameBankAccount(data.info, account) &&
      this.offersKnownBic.delete(data.optional) &&
      // The member may have corrected it.
      compact(data.optional.info) === compact(account?.bic)
    ) {
      data.optional.info = null;
    }
    return this.mobilePersonalDataService.checkSubmitButton(data);
  }

  initializeBic<T extends PersonalDataModifyData | undefined>(data: T, account: BankAccount | undefined): T {
    if (data) {
      const isKnown = this.bankAccountsService.isSameBankAccount(data.info, account);
      data.optional = {
        info: isKnown ? this.bankAccountBusinessService.sliceBicSwift(account?.bic) : null,
        divider: 'SHARED.BIC-SWIFT',
        placeholder: 'SHARED.BIC-SWIFT-PLACEHOLDER',
        mask: InputMasks.BIC_SWIFT_MASK,
        inputIsDisabled: data.inputIsDisabled,
      };
      if (isKnown) {
        this.offersKnownBic.add(data.optional);
      }
    }
    return data;
  }

  /** After each change of the bank code. */
  checkBicSwift<T extends PersonalDataModifyData | undefined>(data: T): T {
    const bic = data?.optional;
    if (bic) {
      bic.error = false;
      if (bic.info) {
        bic.info = this.bankAccountBusinessService.sliceBicSwift(bic.info);
        if (!this.bankAccountsService.verificationRegexBicSwift(compact(bic.info))) {
          this.mobilePersonalDataService.showErrorMessage(data, 'CONTACT-DATA.WRONG-BIC-SWIFT-ACCOUNT', true);
        }
      }
    }
    return this.mobilePersonalDataService.checkSubmitButton(data);
  }

  /**
   * Nothing is sent for an empty or unchanged account. Whether the number is right is the gateway's to say. Fails with
   * a translation key.
   */
  addOrChangeBankAccount(
    iban: string | null | undefined,
    bic: string | null | undefined,
    niss: string | undefined,
    account: BankAccount | undefined,
  ): Observable<true> {
    if (!iban || !niss) {
      return of(true);
    }
    const newIban = compact(iban);
    if (!newIban) {
      return throwError(() => WRONG_BANK_ACCOUNT);
    }
    const newBic = this.bankAccountsService.isBicNeeded(newIban) ? bic && compact(bic) : '';
    const isBicCorrected = !!newBic && newBic !== compact(account?.bic);
    if (this.bankAccountsService.isSameBankAccount(iban, account) && !isBicCorrected) {
      return of(true);
    }
    const change = account?.iban
      ? this.bankAccountsService.updateBankAccount(niss, newBic ?? undefined, newIban)
      : this.bankAccountsService.addBankAccount(niss, newBic ?? undefined, newIban);
    return change.pipe(
      catchError(failure => {
        Logger.failure('MobileBankAccountService - addOrChangeBankAccount() - error', failure);
        return throwError(() => saveFailureText(failure, WRONG_BANK_ACCOUNT));
      }),
    );
  }

  /** Why the account can't be changed, as a translation key or a ready text. */
  getExplanationNote(member: MemberData | null | undefined): string | undefined {
    const account = this.bankAccountsService.getValidBankAccount(member);
    if (!account || this.bankAccountsService.canEditBankAccount(account)) {
      return undefined;
    }
    if (account.otherOwner) {
      return 'BANK-ACCOUNTS.REFUND-ACCOUNTS.OTHER-OWNER';
    }
    const IBAN = this.bankAccountBusinessService.sliceBankAccount(
      this.bankAccountsService.getBankAccountValidTomorrow(member)?.iban,
    );
    return IBAN
      ? (this.translateService.instant('ONBOARDING.BANK-ACCOUNT.BANK-ACCOUNT-CAN-NOT-BE-MODIFY', { IBAN }) as string)
      : undefined;
  }
}
