import { Injectable, inject } from '@angular/core';
import { type Observable, catchError, map, of, throwError } from 'rxjs';
import { Logger } from '@core/logging/logger';
import { ContactDataType } from '@core/model/member/contact-data';
import type { MemberData } from '@core/model/member/member-data';
import { withoutBlanks } from '@core/rules/split-in-groups';
import { ValidationRegex } from '@core/rules/validation-regex';
import { MembersService } from '@shell/session/members-service';
import type { PersonalDataModifyData } from '@ui/templates/personal-data-modify/personal-data-modify-data';
import { MobilePersonalDataService } from './mobile-personal-data-service';
import { saveFailureText } from './save-failure-text';

export interface EmailChangeError {
  /** A translation key. */
  errorMailMessage: string;
}

const WRONG_EMAIL: EmailChangeError = { errorMailMessage: 'CONTACT-DATA.WRONG-EMAIL' };
const PATTERN = new RegExp(ValidationRegex.REGEX_EMAIL);

/** A member's e-mail address: it can be replaced, but not removed. */
@Injectable({ providedIn: 'root' })
export class MobileEmailService {
  private readonly membersService = inject(MembersService);
  private readonly mobilePersonalDataService = inject(MobilePersonalDataService);

  /** After each change of the field. */
  checkEmail<T extends PersonalDataModifyData | undefined>(data: T): T {
    if (data) {
      Object.assign(data, { error: false, serviceIsLoading: false });
      if (!data.info) {
        this.mobilePersonalDataService.showErrorMessage(data, 'CONTACT-DATA.EMAIL-IS-NECESSARY');
      } else if (!PATTERN.test(data.info)) {
        this.mobilePersonalDataService.showErrorMessage(data, WRONG_EMAIL.errorMailMessage);
      }
    }
    return this.mobilePersonalDataService.checkSubmitButton(data);
  }

  /** Gives the member back, with the new address. Fails with an `EmailChangeError`. */
  addOrChangeEmail(email: string | null | undefined, member: MemberData | null | undefined): Observable<MemberData> {
    if (!email || !member) {
      return throwError(() => WRONG_EMAIL);
    }
    if (!this.hasChangeEmail(email, member)) {
      return of(member);
    }
    if (!PATTERN.test(email)) {
      return throwError(() => WRONG_EMAIL);
    }
    const value = withoutBlanks(email);
    const change = member.email
      ? this.membersService.updateContactData(member.userId, ContactDataType.email, value)
      : this.membersService.addContactData(member.userId, ContactDataType.email, value);
    return change.pipe(
      map(() => Object.assign(member, { email: value.toUpperCase() })),
      catchError(failure => {
        Logger.failure('MobileEmailService - addOrChangeEmail() - error', failure);
        const errorMailMessage = saveFailureText(failure, WRONG_EMAIL.errorMailMessage);
        return throwError((): EmailChangeError => ({ errorMailMessage }));
      }),
    );
  }

  hasChangeEmail(email: string | null | undefined, member: MemberData | null | undefined): boolean {
    return !!email && !!member && email.toUpperCase() !== member.email?.toUpperCase();
  }
}
