import { HttpClient } from '@angular/common/http';
import { Injectable, inject } from '@angular/core';
import { differenceInCalendarDays } from 'date-fns';
import { type Observable, map } from 'rxjs';
import { ConstantsService } from '@core/config/constants-service';
import { CachingService, MEMBERS_URLS } from '@core/gateway/caching-service';
import { JSON_HEADERS } from '@core/gateway/json-headers';
import type { BankAccount, MemberData } from '@core/model/member/member-data';
import { buildAddress } from '@core/gateway/build-address';
import { belgianNow } from '@core/rules/belgian-time';
import { compact } from '@core/rules/split-in-groups';
import { ValidationRegex } from '@core/rules/validation-regex';

/** The gateway's code of the account that refunds are paid to. */
const REFUND_ACCOUNT = '99-1';

/**
 * The account that a member's refunds are paid to. A change takes effect the next day: until then the gateway lists
 * the old account, which closes today, before the new one.
 */
@Injectable({ providedIn: 'root' })
export class BankAccountsService {
  private readonly http = inject(HttpClient);
  private readonly constantsService = inject(ConstantsService);
  private readonly cachingService = inject(CachingService);

  updateBankAccount(niss: string, bic: string | undefined, iban: string): Observable<true> {
    return this.save('PUT', niss, { bic, iban });
  }

  addBankAccount(niss: string, bic: string | undefined, iban: string): Observable<true> {
    return this.save('POST', niss, { bic, iban });
  }

  getValidBankAccount(member: MemberData | null | undefined): BankAccount | undefined {
    return refundAccountOf(member);
  }

  getBankAccountValidTomorrow(member: MemberData | null | undefined): BankAccount | undefined {
    return member?.bankAccounts?.find(
      ({ type, openDate }) => type === REFUND_ACCOUNT && !!openDate && daysUntil(openDate) === 1,
    );
  }

  /** An account that is added today opens tomorrow. */
  bankAccountWasAddedToday(account: BankAccount | undefined): boolean {
    return !!account?.openDate && !account.closeDate && daysUntil(account.openDate) === 1;
  }

  /** An account that is replaced closes on the day of the change. */
  bankAccountWasChangedToday(account: BankAccount | undefined): boolean {
    return !!account?.closeDate && daysUntil(account.closeDate) === 0;
  }

  canEditBankAccount(account: BankAccount | undefined): boolean {
    return !!account?.canEdit && !account.otherOwner && !!account.openDate && account.openDate < belgianNow();
  }

  /** A BIC is needed for an account that is not Belgian, and while no account is entered. */
  isBicNeeded(iban: string | null | undefined): boolean {
    return !/^BE/i.test(iban ?? '');
  }

  /** The IBAN must be given without spaces. */
  verificationRegexBankAccount(iban: string | null | undefined): boolean {
    return new RegExp(ValidationRegex.REGEX_INTERNATIONAL_IBAN).test(iban?.toUpperCase() ?? '');
  }

  /** The BIC must be given without spaces. */
  verificationRegexBicSwift(bic: string | null | undefined): boolean {
    return new RegExp(ValidationRegex.REGEX_BIC_SWIFT).test(bic?.toUpperCase() ?? '');
  }

  isSameBankAccount(iban: string | null | undefined, account: BankAccount | undefined): boolean {
    return (iban == null) === (account?.iban == null) && compact(iban) === compact(account?.iban);
  }

  private save(method: 'POST' | 'PUT', niss: string, bankaccount: { bic?: string; iban: string }): Observable<true> {
    const { DATA_POWER_URL_WAL } = this.constantsService.configuration;
    const address = buildAddress(DATA_POWER_URL_WAL, ['v1', 'members', niss, 'bankaccounts']);
    return this.http.request(method, address, { headers: JSON_HEADERS, body: { bankaccount } }).pipe(
      this.cachingService.invalidateAround(MEMBERS_URLS),
      map(() => true),
    );
  }
}

/** By the calendar: 1 for an account that opens tomorrow. */
function daysUntil(day: Date): number {
  return differenceInCalendarDays(day, belgianNow());
}

export function refundAccountOf(member: MemberData | null | undefined): BankAccount | undefined {
  return member?.bankAccounts?.find(({ type }) => type === REFUND_ACCOUNT);
}
