/*
 * Turns the gateway's incapacity records into the app's model, in a short form for the list and a
 * longer one for the details. Both forms spread the result of `periodOf`, which maps the nested
 * incapacity and invalidity and derives one start and one end from them. That end depends on
 * whether the invalidity has already begun by the Belgian clock, so the same record can give
 * another end on a later day. The mappers name each other only inside their callbacks, which run
 * after the class is complete, so the order of the fields is free.
 */
import { belgianNow } from '../../rules/belgian-time';
import {
  dateOrNull,
  type Dto,
  flagLetter,
  intOf,
  isEmpty,
  keptNumber,
  mapEach,
  nullableRecordMapper,
  numberOrNull,
  recordMapper,
  unwrap,
} from '../readers';
import { RefundMapper } from '../refund/refund-mapper';
import { type DocumentFluxStatus, getDocumentAffiliateFluxStatus } from './document-flux-status';
import type {
  EmployeePendingIncapacity,
  Incapacity,
  Indemnity,
  Invalidity,
  SelfEmployedPendingIncapacity,
  UnemployedPendingIncapacity,
} from './indemnity';
import type { IndemnityDetails, IndemnityRule, PaymentDate } from './indemnity-details';

/** Incapacity files. The gateway writes their numbers as texts in the list, and as numbers in the details. */
export class IndemnityMapper {
  /**
   * Uses `intOf` because the numbers are texts here: '42' becomes 42, but a real number 0 becomes
   * null. A record of the details must therefore not go through this mapper.
   */
  static readonly allowanceDtoToIndemnity = recordMapper((dto): Indemnity => ({
    ...periodOf(dto),
    isCurrent: false,
    certificateId: intOf(dto.certificateId),
    certificateStatus: intOf(dto.certificateStatus),
    reason: intOf(dto.reason),
  }));

  static readonly allowanceDetailsDtoToIndemnityDetails = recordMapper((dto): IndemnityDetails => {
    // Unwrapped once, for both the list and the next payment date. The result is an array even
    // when the answer has no payments, so reading its first element below gives undefined and then
    // null. That element is taken as it comes, without sorting by date.
    const paymentDates = unwrap(dto, 'paymentDates', 'paymentDate');
    return {
      ...periodOf(dto),
      isCurrent: false,
      certificateId: numberOrNull(dto.certificateId),
      certificateStatus: numberOrNull(dto.certificateStatus),
      reason: numberOrNull(dto.reason),
      citRefusalReason: numberOrNull(dto.citRefusalReason),
      citVisualReject: keptNumber(dto.citVisualReject),
      mediationFlag: flagLetter(dto.mediationFlag),
      paymentDates: mapEach(paymentDates, IndemnityMapper.paymentDateDtoToPaymentDate, 'PaymentDate'),
      isCalc: isYes(dto.IsCalc),
      IsFirstPaymentDone: isYes(dto.IsFirstPaymentDone),
      nextPaymentDate: dateOrNull(paymentDates[0]?.date),
      rules: mapEach(dto.rules?.rule, IndemnityMapper.rulesDtoToRules, 'IndemnityRule'),
      refunds: mapEach(
        dto.refunds?.refund,
        RefundMapper.refundAllowanceDetailsDtoToRefundIndemnityDetails,
        'RefundIndemnityDetails',
      ),
    };
  });

  /**
   * An absent pending part becomes null, but an empty one becomes a record whose fields are null.
   * Code that tests for the part itself therefore sees a difference between the two.
   */
  static readonly incapacityDtoToIncapacity = nullableRecordMapper((dto): Incapacity => ({
    startDate: dateOrNull(dto.startDate),
    endDate: dateOrNull(dto.endDate),
    employeePendingIncapacity: IndemnityMapper.employeePendingIncapacityDtoToEmployee(dto.employeePendingIncapacity),
    unemployedPendingIncapacity: IndemnityMapper.unemployedPendingIncapacityDtoToUnemployed(
      dto.unemployedPendingIncapacity,
    ),
    selfEmployedPendingIncapacity: IndemnityMapper.selfEmployedPendingIncapacityDtoToSelfEmployed(
      dto.selfEmployedPendingIncapacity,
    ),
  }));

  static readonly invalidityDtoToInvalidity = nullableRecordMapper((dto): Invalidity => ({
    startDate: dateOrNull(dto.startDate),
    endDate: dateOrNull(dto.endDate),
  }));

  /**
   * Both statuses go through the same table of codes, although one concerns the member's document
   * and the other the employer's.
   */
  static readonly employeePendingIncapacityDtoToEmployee = nullableRecordMapper((dto): EmployeePendingIncapacity => ({
    documentAffiliateFluxStatus: fluxStatusOrNull(dto.documentAffiliateFluxStatus),
    documentEmployerFluxStatus: fluxStatusOrNull(dto.documentEmployerFluxStatus),
    documentSentToAffiliateDate: dateOrNull(dto.documentSentToAffiliateDate),
    documentSentToEmployerDate: dateOrNull(dto.documentSentToEmployerDate),
  }));

  static readonly unemployedPendingIncapacityDtoToUnemployed = nullableRecordMapper(
    (dto): UnemployedPendingIncapacity => ({
      documentAffiliateFluxStatus: fluxStatusOrNull(dto.documentAffiliateFluxStatus),
      documentAllocationsFluxStatus: fluxStatusOrNull(dto.documentAllocationsFluxStatus),
      documentSentToAffiliateDate: dateOrNull(dto.documentSentToAffiliateDate),
      documentSentToAllocationsDate: dateOrNull(dto.documentSentToAllocationsDate),
    }),
  );

  static readonly selfEmployedPendingIncapacityDtoToSelfEmployed = nullableRecordMapper(
    (dto): SelfEmployedPendingIncapacity => ({
      documentSentToAffiliateDate: dateOrNull(dto.documentSentToAffiliateDate),
    }),
  );

  /**
   * The month may be a text: the subtraction turns '3' into 2, which is March. The check for an
   * empty value has to come first, because '' would count as 0 and give month -1, December 2000.
   */
  static readonly paymentDateDtoToPaymentDate = recordMapper((dto): PaymentDate => ({
    date: dateOrNull(dto.date),
    // The gateway sends the number of the month alone; any year will do.
    correspondingMonth: isEmpty(dto.correspondingMonth) ? null : new Date(2001, dto.correspondingMonth - 1),
  }));

  static readonly rulesDtoToRules = recordMapper((dto): IndemnityRule => ({
    type: numberOrNull(dto.type),
    startDate: dateOrNull(dto.startDate),
    endDate: dateOrNull(dto.endDate),
  }));
}

/** False for an invalidity to come, and for one that had ended before the incapacity began. */
export function hasLedToInvalidity({ startDate, invalidity }: Pick<Indemnity, 'startDate' | 'invalidity'>): boolean {
  // An absent invalidity has no begin and so gives false. The comparison with the start is strict:
  // an invalidity that ended on the very day the incapacity began still counts. Without an end, or
  // without a start to compare with, only the begin decides.
  const { startDate: begin, endDate: end } = invalidity ?? {};
  return !!begin && begin <= belgianNow() && !(startDate && end && end < startDate);
}

/**
 * The dates of the incapacity are preferred. Those that it lacks are taken from the invalidity. But once the incapacity has
 * led to an invalidity, the file goes on for as long as that, or has no end if that has none.
 */
function periodOf(dto: Dto): Pick<Indemnity, 'incapacity' | 'invalidity' | 'startDate' | 'endDate'> {
  const incapacity = IndemnityMapper.incapacityDtoToIncapacity(dto.incapacity);
  const invalidity = IndemnityMapper.invalidityDtoToInvalidity(dto.invalidity);
  // Chosen before the end, because `hasLedToInvalidity` compares the end of the invalidity with
  // this start.
  const startDate = incapacity?.startDate ?? invalidity?.startDate ?? null;
  const incapacityEnd = incapacity?.endDate ?? null;
  const invalidityEnd = invalidity?.endDate ?? null;
  // An invalidity that ended before the incapacity did can't set the end of the file. With an
  // incapacity from 2019-04-29 to 2020-04-28, an invalidity that ended on 2019-04-29 leaves the
  // end at 2020-04-28, while one from 2020-04-29 to 2021-04-28 moves it to 2021-04-28.
  const goesOn =
    hasLedToInvalidity({ startDate, invalidity }) && !(incapacityEnd && invalidityEnd && invalidityEnd < incapacityEnd);
  // When the file goes on, a null end is kept as it is, since it means that no end is known.
  // Falling back to the incapacity there would show a running invalidity as ended.
  return { incapacity, invalidity, startDate, endDate: goesOn ? invalidityEnd : (incapacityEnd ?? invalidityEnd) };
}

/**
 * Keeps "no code" apart from "unknown code": the first gives null, the second gives Other.
 */
function fluxStatusOrNull(fluxCode: unknown): DocumentFluxStatus | null {
  return isEmpty(fluxCode) ? null : getDocumentAffiliateFluxStatus(fluxCode);
}

/**
 * Takes 'Y' and 'y'. Anything else, an absent value included, is false.
 */
function isYes(letter: unknown): boolean {
  return typeof letter === 'string' && letter.toUpperCase() === 'Y';
}
