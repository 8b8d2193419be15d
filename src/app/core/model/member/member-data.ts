export enum Sex {
  Male = 1,
  Female = 2,
}

/** An address as the gateway writes it, its date included. */
export interface MemberAddress {
  addressType: string;
  beginDate: string;
  country: string;
  countryCode: string;
  houseNumber: string;
  boxNumber?: string | null;
  locality: string;
  nisCode: string;
  postalCode: string;
  street: string;
}

export interface BankAccount {
  iban: string;
  bic: string;
  /** The gateway's code of the account's use, such as "99-1". */
  type: string;
  canEdit: boolean;
  otherOwner: boolean;
  openDate?: Date;
  closeDate?: Date;
}

/** A global medical file: the file that one general practitioner keeps of the member. */
export interface Dmg {
  beginDate?: Date;
  endDate?: Date;
  providerInamiNumber?: string;
  providerName?: string;
}

/** The member's consent to the electronic exchange of health data. */
export interface EConsent {
  isConsentGiven: boolean;
  placeQuestionAsked: string;
  signDate: string;
}

/** The person in whose name the family's file stands. */
export interface Titular {
  firstName: string;
  lastName: string;
  userID: string;
}

export interface PersonalMemberInformation {
  /** The national number. */
  userId: string;
  firstName: string;
  lastName: string;
  email?: string | null;
  phone?: string | null;
  mobile?: string | null;
  sex: Sex;
  birthDate: Date | null;
  age: number | null;
  federation: number | null;
  isTitular: boolean;
  addresses: MemberAddress[];
  /** The two codes of the compulsory insurance; "000" gives no rights. */
  ct1?: string | null;
  ct2?: string | null;
  bankAccounts: BankAccount[];
  dmg: Dmg[];
}

export interface MemberData extends PersonalMemberInformation {
  ceamExpirationDate: Date | null;
  employmentStatus?: string | null;
  /** The other members of the family; the members service fills them in. */
  dependentMembers: MemberData[];
  eConsent: EConsent | null;
  titular: Titular | null;
  nationality: string | null;
}
