import { Injectable, inject } from '@angular/core';
import { type Observable, catchError, map, of, throwError } from 'rxjs';
import { Logger } from '@core/logging/logger';
import { ContactDataType } from '@core/model/member/contact-data';
import type { MemberData } from '@core/model/member/member-data';
import { PhoneBusinessService } from '@core/rules/phone-business-service';
import { compact } from '@core/rules/split-in-groups';
import { ValidationRegex } from '@core/rules/validation-regex';
import { withoutTrunkZero } from '@core/rules/without-trunk-zero';
import { MemberState } from '@core/store/member-state';
import { MembersService } from '@shell/session/members-service';
import type {
  PersonalDataField,
  PersonalDataModifyData,
} from '@ui/templates/personal-data-modify/personal-data-modify-data';
import { MobilePersonalDataService } from './mobile-personal-data-service';
import { saveFailureText } from './save-failure-text';

export interface PhoneChangeError {
  /** The change was one of the mobile number. */
  isMobilePhone: boolean;
  /** A translation key. */
  errorPhoneMessage: string;
}

const WRONG_PHONE_NUMBER = 'CONTACT-DATA.WRONG-PHONE-NUMBER';
const PATTERN = new RegExp(ValidationRegex.REGEX_PHONE);

/** A member's mobile and fixed telephone numbers: each can be added, replaced and removed. */
@Injectable({ providedIn: 'root' })
export class MobilePhoneService {
  private readonly membersService = inject(MembersService);
  private readonly mobilePersonalDataService = inject(MobilePersonalDataService);
  private readonly phoneBusinessService = inject(PhoneBusinessService);

  private readonly isMobile = inject(MemberState).inMemory<boolean>({ isSubject: true });

  /** Whether the phone page edits the mobile number or the fixed one. */
  getIsMobile(): boolean {
    return this.isMobile.get() ?? true;
  }

  setIsMobile(isMobile: boolean): void {
    this.isMobile.set(isMobile);
  }

  /** After each change of the main field. The default grouping is that of fixed numbers. */
  checkMainPhoneInput<T extends PersonalDataModifyData | undefined>(data: T, hasDefaultGrouping = false): T {
    if (data) {
      data.serviceIsLoading = false;
    }
    return this.checkField(data, data, hasDefaultGrouping);
  }

  /** After each change of the second field. */
  checkOptionalPhoneInput<T extends PersonalDataModifyData | undefined>(data: T, hasDefaultGrouping = false): T {
    return this.checkField(data, data?.optional, hasDefaultGrouping);
  }

  /** Gives the member back, with the new number. An empty one removes theirs. Fails with a `PhoneChangeError`. */
  addOrChangePhone(
    phone: string | null | undefined,
    member: MemberData | null | undefined,
    isMobilePhone: boolean,
  ): Observable<MemberData> {
    const fail = (errorPhoneMessage: string) =>
      throwError((): PhoneChangeError => ({ isMobilePhone, errorPhoneMessage }));
    if (!member) {
      return fail(WRONG_PHONE_NUMBER);
    }
    const type = isMobilePhone ? ContactDataType.mobile : ContactDataType.phone;
    const [former, value] = [compact(member[type]), numberIn(phone)];
    if (value === former) {
      return of(member);
    }
    if (value && !PATTERN.test(value)) {
      return fail(WRONG_PHONE_NUMBER);
    }
    return this.save(member.userId, type, former, value).pipe(
      map(() => Object.assign(member, { [type]: value || undefined })),
      catchError(failure => {
        Logger.failure('MobilePhoneService - addOrChangePhone() - error', failure);
        return fail(saveFailureText(failure, value ? WRONG_PHONE_NUMBER : 'SHARED.ERROR-CONTACT-US'));
      }),
    );
  }

  /** Whether `addOrChangePhone` would send something: a valid number that differs, or the removal of one. */
  hasChangePhone(
    phone: string | null | undefined,
    member: MemberData | null | undefined,
    isMobilePhone: boolean,
  ): boolean {
    const [former, value] = [compact(isMobilePhone ? member?.mobile : member?.phone), numberIn(phone)];
    return !!member && value !== former && (!value || PATTERN.test(value));
  }

  private save(
    niss: string,
    type: ContactDataType.mobile | ContactDataType.phone,
    former: string,
    value: string,
  ): Observable<true> {
    if (!value) {
      return this.membersService.deleteContactData(niss, type);
    }
    return former
      ? this.membersService.updateContactData(niss, type, value)
      : this.membersService.addContactData(niss, type, value);
  }

  private checkField<T extends PersonalDataModifyData | undefined>(
    data: T,
    field: PersonalDataField | undefined,
    hasDefaultGrouping: boolean,
  ): T {
    const value = numberIn(field?.info);
    if (field) {
      field.error = false;
    }
    if (field && value) {
      field.info = hasDefaultGrouping
        ? this.phoneBusinessService.defaultPhoneMask(value)
        : this.phoneBusinessService.slicePhoneNumber(value);
      if (!PATTERN.test(value)) {
        this.mobilePersonalDataService.showErrorMessage(data, WRONG_PHONE_NUMBER, field !== data);
      }
    }
    return this.mobilePersonalDataService.checkSubmitButton(data);
  }
}

/** The number that a typed text stands for. */
function numberIn(text: string | null | undefined): string {
  return withoutTrunkZero(compact(text));
}
