/*
 * Turns a household's year of maximum billing into the app's model. Amounts pass through
 * `amountOf`, whether they belong to the total or to a person, while flags and type codes are
 * copied unchanged.
 */
import {
  commaDecimal,
  mapEach,
  nationalNumberOrNull,
  nullableRecordMapper,
  recordMapper,
  textOrNull,
} from '../readers';
import type { MafDetails, MafPerson, MafTotal } from './maf-details';

/** A text that is no number counts as an absent amount. */
function amountOf(value: unknown): number | null {
  // NaN has to be caught here, since it would spread through each sum made with it.
  const amount = commaDecimal(value);
  return Number.isNaN(amount) ? null : amount;
}

const toTotal = nullableRecordMapper((dto): MafTotal => ({
  counter: amountOf(dto.counter),
  alreadyPaidback: amountOf(dto.alreadyPaidback),
  payback: amountOf(dto.payback),
}));

export class MafMapper {
  /**
   * An absent total stays null, but absent persons become an empty list.
   */
  static readonly MafDetailsDtoToMafDetails = recordMapper((dto): MafDetails => ({
    total: toTotal(dto.total),
    persons: mapEach(dto.persons, MafMapper.MafPersonDtoToMafPerson, 'MafPerson'),
    selectedYear: null,
    typeOfMafManagement: dto.typeOfMafManagement,
    typeOfMafMembersManagement: dto.typeOfMafMembersManagement,
  }));

  /**
   * A person carries the three amounts of a total at its own level, so the whole record goes
   * through `toTotal`, which picks out just those.
   */
  static readonly MafPersonDtoToMafPerson = recordMapper((dto): MafPerson => ({
    ...toTotal(dto),
    ceiling: amountOf(dto.ceiling),
    access: dto.access,
    name: textOrNull(dto.name),
    niss: nationalNumberOrNull(dto.niss),
    titular: dto.titular,
    titularMaf: dto.titularMaf,
    typeOfMafMember: dto.typeOfMafMember,
    typeOfCeiling: dto.typeOfCeiling,
    actualSubtotal: amountOf(dto.actualSubtotal),
  }));
}
