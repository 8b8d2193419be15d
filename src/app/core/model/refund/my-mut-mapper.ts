/*
 * Turns the gateway's invoice of care into a `MyMutInvoice`. The invoice mapper hands the third
 * party and each line to the mappers below it, and the line mapper does the same with its
 * provider. The raw lines are read twice, once for `details` and once for the oldest date of care,
 * so the two results do not depend on each other. A missing record gives null at each level
 * instead of an error.
 */
import { belgianNow } from '../../rules/belgian-time';
import { NumberUtils } from '../../rules/number-utils';
import {
  dateOrNull,
  enumOf,
  mapEach,
  nationalNumberOrNull,
  nullableRecordMapper,
  textOrNull,
  trimmedOrNull,
  unwrap,
} from '../readers';
import {
  type MyMutDetail,
  MyMutDetailType,
  type MyMutInvoice,
  type MyMutProvider,
  type MyMutThirdParty,
} from './my-mut-invoice';

/**
 * `enumOf` compares the exact text, so 'D' gives `Detail`, while 'd' or a missing code gives the
 * null that the line mapper passes as fallback.
 */
const DETAIL_TYPE_BY_CODE: Readonly<Record<string, MyMutDetailType>> = {
  D: MyMutDetailType.Detail,
  T: MyMutDetailType.Total,
};

export class MyMutMapper {
  /**
   * The function body runs only when it is called, so it may use static mappers that are
   * initialised further down.
   */
  static readonly myMutDtoToMyMut = nullableRecordMapper((dto): MyMutInvoice => ({
    niss: nationalNumberOrNull(dto.niss),
    source: dto.source || null,
    invoiceNumber: dto.invoiceNumber || null,
    processingDate: dateOrNull(dto.processingDate),
    totalVIContribution: dto.totalVIContribution || null,
    totalPatientContribution: dto.totalPatientContribution || null,
    totalSupplement: dto.totalSupplement || null,
    totalPrestation: dto.totalPrestation || null,
    totalHonoraire: dto.totalHonoraire || null,
    thirdParty: MyMutMapper.MyMutThirdPartyDtoToMyMutThirdParty(dto.thirdParty),
    bankAccountNumber: trimmedOrNull(dto.bancAccountNumber),
    bankCommunication: trimmedOrNull(dto.transferNotice),
    details: mapEach(dto.prestationDetails, MyMutMapper.MyMutDetailsDtoToMyMutDetail, 'MyMutDetail'),
    oldestPrestationDate: MyMutMapper.GetOldestPrestationDate(dto.prestationDetails),
  }));

  /**
   * A null entry gives null here, which `mapEach` drops, so `details` can be shorter than the list
   * that was sent.
   */
  static readonly MyMutDetailsDtoToMyMutDetail = nullableRecordMapper((dto): MyMutDetail => ({
    prestationDate: dateOrNull(dto.prestationDate),
    healthCareProvider: MyMutMapper.MyMutProviderDtoToMyMutProvider(dto.healthcareProvider),
    nomenclatureCode: textOrNull(dto.nomenclatureCode),
    nomenclatureCodeFr: textOrNull(dto.nomenclatureCodeFrDescription),
    nomenclatureCodeNl: textOrNull(dto.nomenclatureCodeNlDescription),
    nomenclatureGroupFr: textOrNull(dto.nomenclatureGroupFrDescription),
    nomenclatureGroupNl: textOrNull(dto.nomenclatureGroupNlDescription),
    patientContribution: NumberUtils.toNumber(dto.patientContribution),
    supplement: NumberUtils.toNumber(dto.supplement),
    viContribution: NumberUtils.toNumber(dto.viContribution),
    quantity: dto.quantity || null,
    honoraire: dto.honoraire || null,
    numberOfVisits: dto.numberOfVisits || null,
    detailType: enumOf(DETAIL_TYPE_BY_CODE, dto.detailType, null),
  }));

  static readonly MyMutThirdPartyDtoToMyMutThirdParty = nullableRecordMapper((dto): MyMutThirdParty => ({
    lastName: textOrNull(dto.lastName),
    firstName: textOrNull(dto.firstName),
    inamiNumber: textOrNull(dto.rizivNr),
  }));

  /**
   * The wrapper turns a missing provider away before this body runs, so the spread receives a real
   * record with the names and the number.
   */
  static readonly MyMutProviderDtoToMyMutProvider = nullableRecordMapper((dto): MyMutProvider => ({
    ...MyMutMapper.MyMutThirdPartyDtoToMyMutThirdParty(dto),
    professionFr: descriptionOrNull(dto.profFrDescr),
    professionNl: descriptionOrNull(dto.profNlDescr),
    professionShortFr: descriptionOrNull(dto.profFrShortDescr),
    professionShortNl: descriptionOrNull(dto.profNlShortDescr),
    typeFr: descriptionOrNull(dto.typeFrDescr),
    typeNl: descriptionOrNull(dto.typeNlDescr),
  }));

  /** The day of the first care, never in the future. Null for an invoice without lines. */
  static GetOldestPrestationDate(lines: unknown): Date | null {
    // A null entry or a missing date becomes NaN but keeps its place, so the length below still
    // tells an invoice without lines from one without readable dates.
    const dates = unwrap(lines).map(line => dateOrNull(line?.prestationDate)?.getTime() ?? NaN);
    // One NaN would make the whole minimum NaN, hence the filter. If it leaves nothing, the
    // present is the only candidate and is returned.
    return dates.length === 0 ? null : new Date(Math.min(+belgianNow(), ...dates.filter(date => !Number.isNaN(date))));
  }
}

/** The gateway writes "-" where a provider has no such description. */
function descriptionOrNull(text: unknown): string | null {
  // Only the exact text "-" is caught here; `textOrNull` deals with empty values and objects.
  return text === '-' ? null : textOrNull(text);
}
