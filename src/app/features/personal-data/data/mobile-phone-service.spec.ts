/*
 * Tests the phone service with `MembersService` replaced by three mocks, which show whether an
 * add, an update or a removal was asked for. The tables cover how typed numbers are normalised,
 * which call follows from the old and the new value, what a refusal reports and what counts as a
 * change. The last test follows both fields of one form and the state of its buttons.
 */
import { TestBed } from '@angular/core/testing';
import { firstValueFrom, of, throwError } from 'rxjs';
import type { MemberData } from '@core/model/member/member-data';
import { MembersService } from '@shell/session/members-service';
import type { PersonalDataModifyData } from '@ui/templates/personal-data-modify/personal-data-modify-data';
import { MobilePhoneService } from './mobile-phone-service';

describe('MobilePhoneService', () => {
  const [addContactData, updateContactData, deleteContactData] = [vi.fn(), vi.fn(), vi.fn()];
  let service: MobilePhoneService;

  beforeEach(() => {
    // The mocks are shared between tests, so recorded calls and the failing answers of the refusal
    // test must be wiped here.
    [addContactData, updateContactData, deleteContactData].forEach(send => send.mockReset().mockReturnValue(of(true)));
    TestBed.configureTestingModule({
      providers: [{ provide: MembersService, useValue: { addContactData, updateContactData, deleteContactData } }],
    });
    service = TestBed.inject(MobilePhoneService);
  });

  // The columns after the typed text are: mobile or fixed, the mock that must be called, and the
  // number held afterwards. '+32 0479 00 00 00' loses the zero after its country code, while '0479
  // 00 00 00' keeps its own.
  it.each([
    ['is unchanged', '+32 470 12 34 56', true, undefined, '+32470123456'],
    ['is replaced', '0479 00 00 00', true, updateContactData, '0479000000'],
    ['is removed', '', true, deleteContactData, undefined],
    ['was missing and still is', '', false, undefined, undefined],
    ['is new', '022 34 56 78', false, addContactData, '022345678'],
    ['is written for calls from Belgium and from abroad', '+32 0479 00 00 00', true, updateContactData, '+32479000000'],
    ['is French and written so', '+33 06 12 34 56 78', true, updateContactData, '+33612345678'],
  ])('sends what is needed when a number %s', async (_, typed, isMobile, sent, expected) => {
    // Only a mobile number is stored, so mobile rows start from an existing value and fixed rows
    // from none.
    const member = { userId: '1', mobile: '+32470123456' } as MemberData;
    expect(await firstValueFrom(service.addOrChangePhone(typed, member, isMobile))).toBe(member);
    expect(isMobile ? member.mobile : member.phone).toBe(expected);
    for (const send of [addContactData, updateContactData, deleteContactData]) {
      expect(send).toHaveBeenCalledTimes(send === sent ? 1 : 0);
    }
  });

  // '12345' fails the pattern before anything is sent; the other two get as far as a mock that
  // refuses. The empty text is a removal, so its message does not blame the number.
  it.each([
    ['12345', 'CONTACT-DATA.WRONG-PHONE-NUMBER'],
    ['0479000000', 'CONTACT-DATA.WRONG-PHONE-NUMBER'],
    ['', 'SHARED.ERROR-CONTACT-US'],
  ])('says for which number "%s" was refused, and keeps the old one', async (typed, errorPhoneMessage) => {
    [updateContactData, deleteContactData].forEach(send => send.mockReturnValue(throwError(() => 'refused')));
    const member = { userId: '1', phone: '022345678' } as MemberData;
    const change = firstValueFrom(service.addOrChangePhone(typed, member, false));
    await expect(change).rejects.toEqual({ isMobilePhone: false, errorPhoneMessage });
    expect(member.phone).toBe('022345678');
  });

  it.each([
    ['+32 470 12 34 56', true, false],
    ['0479 00 00 00', true, true],
    ['12345', true, false],
    ['', true, true],
    ['', false, false],
    ['+32470123456', false, true],
  ])('tells whether "%s" is a change (mobile: %s)', (typed, isMobile, expected) => {
    // The fixed number is missing here, so '+32470123456' is a change for it although it equals
    // the mobile one.
    const member = { userId: '1', mobile: '+32470123456' } as MemberData;
    expect(service.hasChangePhone(typed, member, isMobile)).toBe(expected);
    expect(service.hasChangePhone(typed, null, isMobile)).toBe(false);
  });

  it('groups both numbers, and lets nothing be sent while one of them is wrong', () => {
    const data: PersonalDataModifyData = {
      info: '0032 0470123456',
      optional: { info: '02234' },
      navBarDetailsData: {},
    };
    // The main field gets the grouping of `slicePhoneNumber` and the second one the default
    // grouping. '02234' is grouped to '022 34' even though it is then marked as wrong.
    service.checkMainPhoneInput(data);
    service.checkOptionalPhoneInput(data, true);
    expect([data.info, data.optional?.info]).toEqual(['0032 470 12 34 56', '022 34']);
    expect([!!data.error, data.optional?.error, data.submitIsDisabled]).toEqual([false, true, true]);
    // An empty field means no number, not a wrong one, so its error goes and both buttons are
    // released.
    data.optional!.info = '';
    service.checkOptionalPhoneInput(data, true);
    expect([data.submitIsDisabled, data.navBarDetailsData?.rightBtnIsDisabled]).toEqual([false, false]);
  });
});
