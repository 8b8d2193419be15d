/** Who manages the maximum billing. */
export enum MafManagementType {
  None = 0,
  ManageByVelora = 1,
  ManageOutsideVelora = 2,
}

export enum MafCeilingType {
  None = 0,
  Children = 1,
  Social = 2,
  Chronique = 3,
  Revenus = 4,
}

export enum MafMemberType {
  MafMember = 1,
  internalOtherMafMember = 2,
  externalOtherMafMember = 3,
}

/**
 * One year of a household's maximum billing (MAF): what its members pay themselves for care is counted, and above a
 * ceiling the fund pays it back.
 */
export interface MafDetails {
  total: MafTotal | null;
  persons: MafPerson[];
  /** Set by the screens. */
  selectedYear: number | null;
  typeOfMafManagement: MafManagementType;
  typeOfMafMembersManagement: number;
}

export interface MafTotal {
  counter: number | null;
  alreadyPaidback: number | null;
  payback: number | null;
}

export interface MafPerson extends MafTotal {
  ceiling: number | null;
  /** Whether the ceiling is reached. */
  access: boolean;
  name: string | null;
  niss: string | null;
  titular: boolean;
  titularMaf: boolean;
  typeOfMafMember: MafMemberType;
  typeOfCeiling: MafCeilingType;
  /** What counts so far for the whole household. */
  actualSubtotal: number | null;
}
