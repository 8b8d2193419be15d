/*
 * Pins how the gateway's records of members, countries, European cards and accounts are read. Much
 * of it concerns input that is incomplete or has an unexpected type, for which a member must still
 * come out with usable defaults. The tests of the age fake the clock, since the age is worked out
 * at the moment of mapping.
 */
import { MemberMapper } from './member-mapper';

describe('MemberMapper', () => {
  it('reads a member with all nested records', () => {
    // The national number comes as a number here and must leave as text. The null among the
    // addresses must be dropped, not mapped.
    const member = MemberMapper.memberDtoToMemberData({
      niss: 85031500293,
      firstname: 'Anne',
      lastname: 'Dupont',
      email: 'anne@example.be',
      sex: '2',
      birthdate: '1985-03-15',
      federation: '319',
      isTitular: 'true',
      addresses: { address: [{ street: 'Rue Haute', beginDate: '2019-01-01' }, null] },
      bankaccounts: { bankaccount: [{ iban: 'BE71', canEdit: 'true', otherOwner: 'false', openDate: '2020-02-01' }] },
      globalMedicalFiles: { globalMedicalFile: [{ beginDate: '2024-01-01', endDate: '', nihdiNumber: '1234' }] },
      ceamExpirationDate: '2027-05-31',
      econsent: { isConsentGiven: 'true', signDate: '2021-06-01' },
      titular: { firstname: 'Anne', lastname: 'Dupont', niss: '85031500293' },
      nationality: 'BE',
    });

    expect(member).toMatchObject({
      userId: '85031500293',
      firstName: 'Anne',
      lastName: 'Dupont',
      birthDate: new Date('1985-03-15'),
      federation: 319,
      isTitular: true,
      addresses: [{ street: 'Rue Haute', beginDate: '2019-01-01' }],
      bankAccounts: [{ iban: 'BE71', canEdit: true, otherOwner: false, openDate: new Date('2020-02-01') }],
      dmg: [{ beginDate: new Date('2024-01-01'), providerInamiNumber: '1234' }],
      ceamExpirationDate: new Date('2027-05-31'),
      dependentMembers: [],
      eConsent: { isConsentGiven: true, signDate: '2021-06-01' },
      titular: { firstName: 'Anne', lastName: 'Dupont', userID: '85031500293' },
      nationality: 'BE',
    });
  });

  // Wrong shapes must count as empty ones: an object or a text in the place of a list gives an
  // empty list, and a titular without a number is dropped whole.
  it.each([
    ['an empty record', {}],
    ['nulls', { niss: null, birthdate: null, addresses: null, bankaccounts: { bankaccount: null }, titular: null }],
    ['lists that are objects', { addresses: { address: {} }, bankaccounts: [], globalMedicalFiles: 'none' }],
    ['an unreadable birth date', { birthdate: 'unknown' }],
    ['a titular without number', { titular: { firstname: 'Anne', lastname: 'Dupont', niss: '' } }],
    ['flags that are no texts', { isTitular: true, econsent: null }],
  ])('reads a member from %s', (_, dto) => {
    // The same result fits each row, because the field that a row spoils falls back to the value
    // it has when absent. The boolean true for `isTitular` gives false, since only texts are read
    // as flags.
    expect(MemberMapper.memberDtoToMemberData(dto)).toMatchObject({
      userId: '',
      age: null,
      federation: null,
      isTitular: false,
      addresses: [],
      bankAccounts: [],
      dmg: [],
      eConsent: null,
      titular: null,
    });
  });

  // The cast only satisfies the type checker; the point is that even a text, which is no record,
  // gives undefined.
  it.each([undefined, null, 'text'])('gives nothing for %s', dto => {
    expect(MemberMapper.memberDtoToMemberData(dto as null)).toBeUndefined();
  });

  // Only the text '1' gives 1. The number 1 and an absent value both give 2.
  it.each([
    ['1', 1],
    ['2', 2],
    [1, 2],
    [undefined, 2],
  ])('reads the sex %j as %d', (sex, expected) => {
    expect(MemberMapper.memberDtoToMemberData({ sex }).sex).toBe(expected);
  });

  describe('age', () => {
    // `void` drops the return value, so that the hook returns nothing to the test runner. The real
    // clock comes back after each test, or the faked date would leak into later ones.
    beforeEach(() => void vi.useFakeTimers());
    afterEach(() => void vi.useRealTimers());

    // Each pair stands on both sides of a birthday: at 23:59 the day before, the member is still
    // 17, and at 00:00 already 18. Someone born on 29 February is still 23 on 28 February 2024 and
    // is 24 by 1 March.
    it.each([
      ['2000-02-29', '2024-02-28T23:59', 23],
      ['2000-02-29', '2024-03-01T00:00', 24],
      ['2005-03-10', '2023-03-09T23:59', 17],
      ['2005-03-10', '2023-03-10T00:00', 18],
    ])('of a member born on %s is on %s %d', (birthdate, now, age) => {
      vi.setSystemTime(new Date(now));
      expect(MemberMapper.memberDtoToMemberData({ birthdate }).age).toBe(age);
    });
  });

  // An absent popularity counts as 0, but an explicit null is passed on.
  it.each([
    [{}, 0],
    [{ isPopular: null }, null],
    [{ isPopular: 5 }, 5],
  ])('reads the popularity of the country %j', (dto, isPopular) => {
    expect(MemberMapper.countryDtoToCountry(dto).isPopular).toBe(isPopular);
  });

  // Eight digits give null both as text and as a number, although they could be read as a date.
  it.each([
    ['2024-03-05', new Date('2024-03-05')],
    ['20240305', null],
    [20240305, null],
    [null, null],
  ])('reads the date %j of a European card', (beginDateCard, expected) => {
    expect(MemberMapper.getEuropeanCardDtoResponseToEuropeanCard({ beginDateCard }).beginDateCard).toEqual(expected);
  });

  // An empty `niss` falls back to `userId`, and a filled one wins over it. With neither, the
  // account still exists, only without a number.
  it.each([
    [{ keloaccount: { niss: '', userId: '85031500293', loginLevel: 'bmid' } }, '85031500293'],
    [{ keloaccount: { niss: '83110201794', userId: '85031500293' } }, '83110201794'],
    [{ keloaccount: {} }, undefined],
  ])('reads the national number of the account %j', (answer, niss) => {
    const account = MemberMapper.getUserInformationResponseDtoToUserInformationConnection(answer);
    expect(account).toBeDefined();
    expect(account?.niss).toBe(niss);
  });

  // Differs from the empty `keloaccount` above, which does give an account.
  it('gives no account when the answer has none', () => {
    expect(MemberMapper.getUserInformationResponseDtoToUserInformationConnection({})).toBeUndefined();
  });

  it('reads a phone number that comes as a number as text, because the screens regroup it', () => {
    const member = MemberMapper.memberDtoToMemberData({ mobile: 32470112233, phone: 3221234567 });
    expect(member).toMatchObject({ mobile: '32470112233', phone: '3221234567' });
  });
});
