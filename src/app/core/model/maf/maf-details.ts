import { commaDecimal, mapEach, nullableRecordMapper, recordMapper, textOrNull } from '../readers';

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

/** A text that is no number counts as an absent amount. */
function amountOf(value: unknown): number | null {
  const amount = commaDecimal(value);
  return Number.isNaN(amount) ? null : amount;
}

const toTotal = nullableRecordMapper((dto): MafTotal => ({
  counter: amountOf(dto.counter),
  alreadyPaidback: amountOf(dto.alreadyPaidback),
  payback: amountOf(dto.payback),
}));

export class MafMapper {
  static readonly MafDetailsDtoToMafDetails = recordMapper((dto): MafDetails => ({
    total: toTotal(dto.total),
    persons: mapEach(dto.persons, MafMapper.MafPersonDtoToMafPerson, 'MafPerson'),
    selectedYear: null,
    typeOfMafManagement: dto.typeOfMafManagement,
    typeOfMafMembersManagement: dto.typeOfMafMembersManagement,
  }));

  static readonly MafPersonDtoToMafPerson = recordMapper((dto): MafPerson => ({
    ...toTotal(dto),
    ceiling: amountOf(dto.ceiling),
    access: dto.access,
    name: textOrNull(dto.name),
    niss: textOrNull(dto.niss),
    titular: dto.titular,
    titularMaf: dto.titularMaf,
    typeOfMafMember: dto.typeOfMafMember,
    typeOfCeiling: dto.typeOfCeiling,
    actualSubtotal: amountOf(dto.actualSubtotal),
  }));
}
