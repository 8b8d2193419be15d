/*
 * Turns the gateway's records of members, countries, European cards and user accounts into the
 * app's model. A full member is built on the personal information, which in turn maps the nested
 * addresses, bank accounts and medical files, and then adds the consent, the titular and the like.
 * Optional fields of the model become undefined when absent, the nullable ones null, which is why
 * two families of readers are used. The age is fixed at the moment of mapping and doesn't move
 * with the clock afterwards.
 */
import { differenceInYears, endOfDay, isValid } from 'date-fns';
import { belgianNow, readBelgianDate } from '../../rules/belgian-time';
import {
  dateOrAbsent,
  dateOrNull,
  flagText,
  mapEach,
  nationalNumberOrNull,
  numberOrNull,
  recordMapper,
  textOrAbsent,
  textOrNull,
  unwrap,
} from '../readers';
import { type Country } from './country';
import { type EuropeanCard } from './european-card';
import {
  type BankAccount,
  type Dmg,
  type EConsent,
  type MemberAddress,
  type MemberData,
  type PersonalMemberInformation,
  Sex,
  type Titular,
} from './member-data';
import { type UserInformationConnection } from './user-information-connection';

/** By the calendar: a member is a year older from the first minute of the birthday. */
function ageToday(birthDate: Date | null): number | null {
  // The end of today is used because a birth date can carry an hour of its own, and comparing with
  // the present minute could then come out a year short on the birthday. For a birth on
  // 2005-03-10, the first minute of 2023-03-10 already gives 18. The cast is needed because
  // `isValid` refuses null without telling the compiler so.
  return isValid(birthDate) ? differenceInYears(endOfDay(belgianNow()), birthDate as Date) : null;
}

/** The dates of European cards are never in the eight-digit format, so a string that short is not read as a date. */
function cardDate(value: unknown): Date | null {
  // '2024-03-05' has ten characters and is read; '20240305' has eight and gives null, as does any
  // value that isn't a text.
  return typeof value === 'string' && value.length > 8 ? readBelgianDate(value) : null;
}

/**
 * The account's own `niss` goes first and `userId` only stands in when that is empty. The last
 * step turns null into undefined, to suit an optional field.
 */
const toUserInformationConnection = recordMapper((dto): UserInformationConnection => ({
  lastLoginDate: textOrAbsent(dto.lastLoginDate),
  agreementDate: textOrAbsent(dto.agreementDate),
  niss: nationalNumberOrNull(dto.niss) ?? nationalNumberOrNull(dto.userId) ?? undefined,
  keloUserType: textOrAbsent(dto.keloUserType),
  loginLevel: textOrAbsent(dto.loginLevel),
}));

/** Turns the gateway's records of members, their cards and their account into ours. */
export class MemberMapper {
  /**
   * Copied without conversion, so the begin date stays a text, unlike the dates of bank accounts.
   */
  static readonly addressMemberDataDTOToData = recordMapper((dto): MemberAddress => ({
    addressType: dto.addressType,
    beginDate: dto.beginDate,
    country: dto.country,
    countryCode: dto.countryCode,
    houseNumber: dto.houseNumber,
    boxNumber: dto.boxNumber,
    locality: dto.locality,
    nisCode: dto.nisCode,
    postalCode: dto.postalCode,
    street: dto.street,
  }));

  /**
   * Both flags are texts such as 'true' in the gateway's answer. A real boolean would be read as
   * false.
   */
  static readonly bankAccountDtoToBankAccount = recordMapper((dto): BankAccount => ({
    iban: dto.iban,
    bic: dto.bic,
    type: dto.type,
    canEdit: flagText(dto.canEdit),
    otherOwner: flagText(dto.otherOwner),
    openDate: dateOrAbsent(dto.openDate),
    closeDate: dateOrAbsent(dto.closeDate),
  }));

  static readonly dmgDtoToDmg = recordMapper((dto): Dmg => ({
    beginDate: dateOrAbsent(dto.beginDate),
    endDate: dateOrAbsent(dto.endDate),
    providerInamiNumber: textOrAbsent(dto.nihdiNumber),
    providerName: textOrAbsent(dto.providerName),
  }));

  /**
   * The date of signature stays a text, as the model declares it.
   */
  static readonly eConsentDtoToEConsent = recordMapper((dto): EConsent => ({
    isConsentGiven: flagText(dto.isConsentGiven),
    placeQuestionAsked: dto.placeQuestionAsked,
    signDate: dto.signDate,
  }));

  /**
   * A missing number becomes an empty text here, which `memberDtoToMemberData` then uses to reject
   * the titular.
   */
  static readonly titularDtoToTitular = recordMapper((dto): Titular => ({
    firstName: dto.firstname,
    lastName: dto.lastname,
    userID: nationalNumberOrNull(dto.niss) ?? '',
  }));

  /**
   * Usable by itself for a person of whom only the personal part is known. A missing national
   * number gives an empty text, so callers must test for that and not for null. Phone numbers may
   * come as numbers and are made texts, because the screens regroup their digits.
   */
  static readonly personalMemberInformationDtoToMemberData = recordMapper((dto): PersonalMemberInformation => {
    // Kept in a variable because the age is derived from the same date. An unreadable date leaves
    // the age null.
    const birthDate = dateOrNull(dto.birthdate);
    return {
      userId: nationalNumberOrNull(dto.niss) ?? '',
      firstName: dto.firstname,
      lastName: dto.lastname,
      email: dto.email,
      phone: textOrAbsent(dto.phone),
      mobile: textOrAbsent(dto.mobile),
      sex: dto.sex === '1' ? Sex.Male : Sex.Female,
      birthDate,
      age: ageToday(birthDate),
      federation: numberOrNull(dto.federation),
      isTitular: flagText(dto.isTitular),
      addresses: mapEach(
        unwrap(dto, 'addresses', 'address'),
        MemberMapper.addressMemberDataDTOToData,
        'MemberMapper - addresses',
      ),
      ct1: dto.ct1,
      ct2: dto.ct2,
      bankAccounts: mapEach(
        unwrap(dto, 'bankaccounts', 'bankaccount'),
        MemberMapper.bankAccountDtoToBankAccount,
        'MemberMapper - bankAccounts',
      ),
      dmg: mapEach(
        unwrap(dto, 'globalMedicalFiles', 'globalMedicalFile'),
        MemberMapper.dmgDtoToDmg,
        'MemberMapper - dmg',
      ),
    };
  });

  /**
   * The spread comes first, and the fields after it are those that only a full member has. An
   * absent consent is undefined from its mapper and is turned into the null that the model asks
   * for.
   */
  static readonly memberDtoToMemberData = recordMapper((dto): MemberData => {
    // Undefined when the answer has no titular, hence the `?.` on the first test below. A titular
    // counts only with a first name, a last name and a number; if one of them is empty, the member
    // gets null instead of a half-filled record.
    const titular = MemberMapper.titularDtoToTitular(dto.titular);
    return {
      ...MemberMapper.personalMemberInformationDtoToMemberData(dto),
      ceamExpirationDate: dateOrNull(dto.ceamExpirationDate),
      employmentStatus: dto.employmentStatus,
      dependentMembers: [],
      eConsent: MemberMapper.eConsentDtoToEConsent(dto.econsent) ?? null,
      titular: titular?.firstName && titular.lastName && titular.userID ? titular : null,
      nationality: textOrNull(dto.nationality),
    };
  });

  /**
   * Only an absent popularity becomes 0. The test is for undefined and not `??`, so a null from
   * the gateway stays null.
   */
  static readonly countryDtoToCountry = recordMapper((dto): Country => ({
    code: dto.id,
    name: dto.name,
    coveredByBilateralConvention: dto.isConventionCovered,
    coveredByEuropeanCard: dto.isCEAM,
    coveredByHalvex: dto.isHalvexCovered,
    isPopular: dto.isPopular === undefined ? 0 : dto.isPopular,
  }));

  /**
   * All six dates go through `cardDate`, so eight-digit values end as null here, whatever the
   * general date readers make of them.
   */
  static readonly getEuropeanCardDtoResponseToEuropeanCard = recordMapper((dto): EuropeanCard => ({
    beginDateCard: cardDate(dto.beginDateCard),
    endDateCard: cardDate(dto.endDateCard),
    beginDateCertificate: cardDate(dto.beginDateCertificate),
    endDateCertificate: cardDate(dto.endDateCertificate),
    birthDate: cardDate(dto.birthDate),
    dateOutOfUse: cardDate(dto.dateOutOfUse),
    cardNumber: textOrNull(dto.cardNumber),
    firstName: textOrNull(dto.firstName),
    name: textOrNull(dto.name),
    niss: nationalNumberOrNull(dto.niss),
    serialNumber: textOrNull(dto.serialNumber),
    instituteNumber: textOrNull(dto.instituteNumber),
    institutionName: textOrNull(dto.institutionName),
    supportType: textOrNull(dto.supportType),
    ticketBoothRef: textOrNull(dto.ticketBoothRef),
    typeE111: textOrNull(dto.typeE111),
  }));

  /** Takes the whole answer: without its `keloaccount` there is no account. */
  static readonly getUserInformationResponseDtoToUserInformationConnection = recordMapper(answer =>
    toUserInformationConnection(answer.keloaccount),
  );
}
