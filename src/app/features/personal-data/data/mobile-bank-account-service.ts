import { Injectable, inject } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';
import { type Observable, catchError, of, throwError } from 'rxjs';
import { Logger } from '@core/logging/logger';
import type { BankAccount, MemberData } from '@core/model/member/member-data';
import { BankAccountBusinessService } from '@core/rules/bank-account-business-service';
import { InputMasks } from '@core/rules/input-masks';
import { withoutBlanks } from '@core/rules/split-in-groups';
import type { PersonalDataModifyData } from '@ui/templates/personal-data-modify/personal-data-modify-data';
import { BankAccountsService } from './bank-accounts-service';
import { MobilePersonalDataService } from './mobile-personal-data-service';
import { saveFailureText } from './save-failure-text';

const WRONG_BANK_ACCOUNT = 'CONTACT-DATA.WRONG-BANK-ACCOUNT';

/** How a member changes the account that their refunds are paid to. */
@Injectable({ providedIn: 'root' })
export class MobileBankAccountService {
  private readonly bankAccountBusinessService = inject(BankAccountBusinessService);
  private readonly bankAccountsService = inject(BankAccountsService);
  private readonly mobilePersonalDataService = inject(MobilePersonalDataService);
  private readonly translateService = inject(TranslateService);

  /** After each change of the account number. The field for the bank code comes and goes with it. */
  checkBankAccount<T extends PersonalDataModifyData | undefined>(data: T, account: BankAccount | undefined): T {
    if (!data) {
      return data;
    }
    data.error = false;
    if (data.info) {
      data.info = this.bankAccountBusinessService.sliceBankAccount(data.info);
      if (!this.bankAccountsService.verificationRegexBankAccount(withoutBlanks(data.info ?? ''))) {
        this.mobilePersonalDataService.showErrorMessage(data, WRONG_BANK_ACCOUNT);
      }
    }
    if (!this.bankAccountsService.isBicNeeded(data.info)) {
      data.optional = undefined;
    } else if (!data.optional) {
      this.initializeBic(data, account);
    }
    return this.mobilePersonalDataService.checkSubmitButton(data);
  }

  initializeBic<T extends PersonalDataModifyData | undefined>(data: T, account: BankAccount | undefined): T {
    if (data) {
      data.optional = {
        info: this.bankAccountBusinessService.sliceBicSwift(account?.bic),
        divider: 'SHARED.BIC-SWIFT',
        placeholder: 'SHARED.BIC-SWIFT-PLACEHOLDER',
        mask: InputMasks.BIC_SWIFT_MASK,
      };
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
        if (!this.bankAccountsService.verificationRegexBicSwift(withoutBlanks(bic.info ?? ''))) {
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
    if (!iban || !niss || this.bankAccountsService.isSameBankAccount(iban, account)) {
      return of(true);
    }
    const newIban = withoutBlanks(iban).toUpperCase();
    if (!newIban) {
      return throwError(() => WRONG_BANK_ACCOUNT);
    }
    const newBic = this.bankAccountsService.isBicNeeded(newIban) ? bic && withoutBlanks(bic).toUpperCase() : '';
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
