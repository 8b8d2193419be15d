/*
 * Maps a member's contact details to the data of the form template that shows them. The e-mail
 * address fills the main field and the mobile number the optional one below it.
 */
import { Injectable, inject } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';
import type { MemberData } from '@core/model/member/member-data';
import { fullName } from '@core/rules/full-name';
import { InputMasks } from '@core/rules/input-masks';
import { PhoneBusinessService } from '@core/rules/phone-business-service';
import type { PersonalDataModifyData } from '@ui/templates/personal-data-modify/personal-data-modify-data';

/** A member's e-mail address and mobile number, as the contact check and the summary of a booking show them. */
@Injectable({ providedIn: 'root' })
export class ContactFields {
  private readonly phoneBusinessService = inject(PhoneBusinessService);
  private readonly translateService = inject(TranslateService);

  /**
   * Missing details become empty texts, so both fields appear for a member who has given neither.
   * The information text is translated at the time of the call and does not follow a later change
   * of language.
   */
  of({ email, mobile, firstName, lastName }: MemberData): PersonalDataModifyData {
    const name = fullName({ firstName, lastName });
    return {
      divider: 'SHARED.E-MAIL',
      info: email ?? '',
      placeholder: 'SHARED.EMAIL-PLACEHOLDER',
      informationText: this.translateService.instant('CONTACT-INFORMATION.INFORMATION', { name }),
      optional: {
        divider: 'SHARED.MOBILE-PHONE',
        info: this.phoneBusinessService.slicePhoneNumber(mobile ?? ''),
        placeholder: 'SHARED.YOUR-PHONE-MOBILE',
        mask: InputMasks.PHONE_MASK,
        isPhoneNumber: true,
      },
    };
  }
}
