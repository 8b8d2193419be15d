/*
 * Runs each typed text through the check of the form and then through the save, and compares the
 * requests that reach the gateway. The stored address is the same in every row, so the rows stand
 * for a new address, the same one in capitals, a malformed one and a blank one.
 */
import { TestBed } from '@angular/core/testing';
import { lastValueFrom } from 'rxjs';
import type { MemberData } from '@core/model/member/member-data';
import { ANNE } from '@local/national-numbers';
import { useSignedInApp } from '@testing/test-session';
import type { PersonalDataModifyData } from '@ui/templates/personal-data-modify/personal-data-modify-data';
import { MobileEmailService } from './mobile-email-service';

describe('MobileEmailService', () => {
  const gateway = useSignedInApp();

  it.each([
    ['anne@exemple.be ', undefined, ['anne@exemple.be']],
    ['ANNE@velora.example ', undefined, []],
    ['anne@exemple be', 'CONTACT-DATA.WRONG-EMAIL', []],
    [' ', 'CONTACT-DATA.EMAIL-IS-NECESSARY', []],
  ])('judges and sends "%s" without the blanks around it', async (info, errorMessage, sent) => {
    const service = TestBed.inject(MobileEmailService);
    const form: PersonalDataModifyData = { info };
    expect(service.checkEmail(form).errorMessage).toBe(errorMessage);
    expect(form.submitIsDisabled).toBe(!!errorMessage);

    const member = { userId: ANNE, email: 'anne@velora.example' } as MemberData;
    // A refused text makes the observable fail; that is swallowed here because the requests are
    // what is compared.
    await lastValueFrom(service.addOrChangeEmail(info, member)).catch(() => undefined);
    const requests = await gateway.requests(/contacts/);
    expect(requests.map(({ body }) => body)).toEqual(sent.map(value => ({ contact: { type: 'email', value } })));
  });
});
