import { Injectable } from '@angular/core';
import { withoutIbanWord } from './iban-validator';
import { splitInGroups, withoutBlanks } from './split-in-groups';

/** Formats IBANs and BICs the way they are printed on a bank card. */
@Injectable({ providedIn: 'root' })
export class BankAccountBusinessService {
  sliceBankAccount(iban: string | null | undefined): string | null {
    return iban ? splitInGroups(withoutBlanks(withoutIbanWord(iban)).toUpperCase(), [4]) : null;
  }

  /** Bank, country, place and branch. */
  sliceBicSwift(bic: string | null | undefined): string | null {
    return bic ? splitInGroups(withoutBlanks(bic).toUpperCase(), [4, 2, 2, 3, Infinity]) : null;
  }
}
