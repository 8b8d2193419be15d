/*
 * Judges a typed e-mail address during editing and saves it on request. `checkEmail` works on the
 * form's record alone and leaves the state of the submit button to `MobilePersonalDataService`.
 * `addOrChangeEmail` judges the text again by itself, sends nothing when `hasChangeEmail` sees no
 * difference, and otherwise adds or updates through `MembersService`. The member object passed in
 * is itself updated, and only after the save has succeeded.
 */
import { Injectable, inject } from '@angular/core';
import { type Observable, catchError, map, of, throwError } from 'rxjs';
import { Logger } from '@core/logging/logger';
import { ContactDataType } from '@core/model/member/contact-data';
import type { MemberData } from '@core/model/member/member-data';
import { isEmailAddress } from '@core/rules/email-address';
import { MembersService } from '@shell/session/members-service';
import type { PersonalDataModifyData } from '@ui/templates/personal-data-modify/personal-data-modify-data';
import { MobilePersonalDataService } from './mobile-personal-data-service';
import { saveFailureText } from './save-failure-text';

export interface EmailChangeError {
  /** A translation key. */
  errorMailMessage: string;
}

const WRONG_EMAIL: EmailChangeError = { errorMailMessage: 'CONTACT-DATA.WRONG-EMAIL' };

/** A member's e-mail address: it can be replaced, but not removed. */
@Injectable({ providedIn: 'root' })
export class MobileEmailService {
  private readonly membersService = inject(MembersService);
  private readonly mobilePersonalDataService = inject(MobilePersonalDataService);

  /** After each change of the field. */
  checkEmail<T extends PersonalDataModifyData | undefined>(data: T): T {
    if (data) {
      // Cleared before the text is judged, because `checkSubmitButton` reads `error` at the end
      // and an old flag would keep the button disabled.
      Object.assign(data, { error: false, serviceIsLoading: false });
      const email = data.info?.trim();
      if (!email) {
        this.mobilePersonalDataService.showErrorMessage(data, 'CONTACT-DATA.EMAIL-IS-NECESSARY');
      } else if (!isEmailAddress(email)) {
        this.mobilePersonalDataService.showErrorMessage(data, WRONG_EMAIL.errorMailMessage);
      }
    }
    return this.mobilePersonalDataService.checkSubmitButton(data);
  }

  /** Gives the member back, with the new address. Fails with an `EmailChangeError`. */
  addOrChangeEmail(email: string | null | undefined, member: MemberData | null | undefined): Observable<MemberData> {
    const value = email?.trim();
    if (!value || !member) {
      return throwError(() => WRONG_EMAIL);
    }
    // Comes before the format check, so a stored address that the check would reject can stay as
    // it is without an error.
    if (!this.hasChangeEmail(value, member)) {
      return of(member);
    }
    if (!isEmailAddress(value)) {
      return throwError(() => WRONG_EMAIL);
    }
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
    // Case and outer blanks do not count as a change. Without a stored address the right side is
    // undefined, so a non-empty text differs.
    return !!email && !!member && email.trim().toUpperCase() !== member.email?.trim().toUpperCase();
  }
}
