import { TestBed } from '@angular/core/testing';
import { firstValueFrom, lastValueFrom } from 'rxjs';
import { ANNE, EMMA, HUGO, LEA, MARC } from '@local/national-numbers';
import { ContactDataType } from '@core/model/member/contact-data';
import type { MemberData } from '@core/model/member/member-data';
import { CurrentUserService } from '@core/store/current-user-service';
import { StorageService } from '@core/store/storage-service';
import { MembersService } from './members-service';
import { signInWithItsme, useApp } from '@testing/test-session';

describe('MembersService', () => {
  const gateway = useApp();
  let membersService: MembersService;

  beforeEach(() => {
    membersService = TestBed.inject(MembersService);
  });

  it('shows a change of contact data at the next reading', async () => {
    await signInWithItsme(gateway);
    const { mobile, phone } = ContactDataType;
    const numbers = async () => {
      const member = await firstValueFrom(membersService.getPersonalMemberInformation(ANNE));
      const [first] = await firstValueFrom(membersService.retrieveAllMembers());
      expect([first.mobile, first.phone]).toEqual([member?.mobile, member?.phone]);
      return [member?.mobile, member?.phone];
    };
    await firstValueFrom(membersService.updateContactData(ANNE, mobile, '+32499000000'));
    expect(await numbers()).toEqual(['+32499000000', '+3222345678']);
    await firstValueFrom(membersService.deleteContactData(ANNE, phone));
    expect(await numbers()).toEqual(['+32499000000', undefined]);
    await firstValueFrom(membersService.addContactData(ANNE, phone, '+3221112233'));
    expect(await numbers()).toEqual(['+32499000000', '+3221112233']);
  });

  it('gives a dependant their own European card, and does not list them among their own dependants', async () => {
    await signInWithItsme(gateway);
    for (const read of [membersService.getAllMemberInformation(HUGO), membersService.getMemberWithPACH(HUGO)]) {
      const dependentMembers = [{ userId: MARC }, { userId: LEA }];
      expect(await firstValueFrom(read)).toMatchObject({ ceamExpirationDate: null, dependentMembers });
    }
  });

  it("records a consent, which the signed-in member's details then show", async () => {
    await signInWithItsme(gateway);
    const date = new Date('2026-03-05T10:00:00Z');
    await firstValueFrom(membersService.eConsent(ANNE, false, date));
    expect(await firstValueFrom(membersService.getMemberDetails())).toMatchObject({
      userId: ANNE,
      eConsent: { isConsentGiven: false, signDate: date.toISOString() },
    });
  });

  it('reads one contact only from an answer that holds it alone, and otherwise the last of each type', async () => {
    await signInWithItsme(gateway);
    const contact = ['email', 'mobile', 'email'].map((type, index) => ({ type, value: `${index}` }));
    const read = (type?: ContactDataType) => firstValueFrom(membersService.getContactData(ANNE, type));
    expect(await read(ContactDataType.phone)).toEqual({ type: 'phone', value: '+3222345678' });
    await gateway.answer({ match: 'contacts', body: { contacts: { contact } } });
    expect(await read(ContactDataType.email)).toBeUndefined();
    expect(await read()).toEqual({ email: contact[2], mobile: contact[1] });
  });

  it('reads the European cards of a member, and an answer without any as an empty list', async () => {
    const { ceamExpirationDate } = await signInWithItsme(gateway);
    await gateway.answer({ match: 'europeancards', times: 1, body: {} });
    expect(await firstValueFrom(membersService.getCeamCardByNiss('00000000000'))).toEqual([]);
    expect(await firstValueFrom(membersService.getCeamCardByNiss(ANNE))).toMatchObject([
      { niss: ANNE, endDateCard: ceamExpirationDate, dateOutOfUse: null },
    ]);
  });

  it.each([
    [null, false],
    [new Date('2026-03-05T00:00:00'), false],
    [new Date('2026-03-05T10:00:00'), true],
  ])('at ten on 5 March, takes a European card that ends %s as active: %s', (ceamExpirationDate, expected) => {
    vi.useFakeTimers({ now: new Date('2026-03-05T10:00:00'), toFake: ['Date'] });
    const isActive = membersService.isCeamCardActive({ ceamExpirationDate } as MemberData);
    vi.useRealTimers();
    expect(isActive).toBe(expected);
  });

  describe('accepting the terms', () => {
    const accept = () => lastValueFrom(membersService.acceptTermsAndConditions(EMMA), { defaultValue: 'nothing' });
    const tokens = () => firstValueFrom(TestBed.inject(StorageService).getTokensInMemory());

    beforeEach(() => signInWithItsme(gateway, EMMA).catch(() => undefined));

    it('opens the family file with the new access token', async () => {
      const before = await tokens();
      await accept();
      const after = await tokens();
      expect(after?.refreshToken).toBe(before?.refreshToken);
      expect(after?.accessToken).not.toBe(before?.accessToken);
      const currentUserService = TestBed.inject(CurrentUserService);
      expect(currentUserService.hasAcceptedCGU(currentUserService.getUser()?.agreementDate)).toBe(true);
      expect(await firstValueFrom(membersService.getAllMemberInformation(EMMA))).toMatchObject({
        firstName: 'Emma',
        dependentMembers: [],
      });
    });

    it.each([
      [{ token: 'access', agreementDate: '2026-01-01' }, 'access', new Date('2026-01-01')],
      [{ token: 'access' }, undefined, undefined],
      [{ agreementdate: '2026-01-01' }, undefined, undefined],
    ])('reads %o', async (body, accessToken, agreementDate) => {
      const before = await tokens();
      await gateway.answer({ match: 'agreement-date', body });
      expect(await accept()).toEqual(accessToken ? body : 'nothing');
      expect(await tokens()).toEqual({ ...before, accessToken: accessToken ?? before?.accessToken });
      expect(TestBed.inject(CurrentUserService).getUser()?.agreementDate).toEqual(agreementDate);
    });
  });
});
