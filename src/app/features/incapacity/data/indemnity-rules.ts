import { addDays, differenceInCalendarDays } from 'date-fns';
import { CitStatus } from '@core/model/indemnity/cit-status';
import { DocumentFluxStatus } from '@core/model/indemnity/document-flux-status';
import { IncapacityKind } from '@core/model/indemnity/incapacity-kind';
import type { Indemnity, Invalidity } from '@core/model/indemnity/indemnity';
import type { IndemnityDetails, IndemnityRule } from '@core/model/indemnity/indemnity-details';
import { hasLedToInvalidity } from '@core/model/indemnity/indemnity-mapper';
import { IndemnityRuleType } from '@core/model/indemnity/indemnity-rule-type';
import { belgianNow } from '@core/rules/belgian-time';

type Maybe<T> = T | null | undefined;

const { maternity, birth, adoption } = IncapacityKind;

/** The employer pays the first days of a birth or adoption leave. */
const DAYS_PAID_BY_EMPLOYER = 3;

const REFUSED_STATUSES: readonly Maybe<CitStatus>[] = [
  CitStatus.REFUSED,
  CitStatus.SUSPENSION_TO_REVIEW,
  CitStatus.ACCEPTED_NO_RIGHT,
  CitStatus.CANCELED,
  CitStatus.SUSPENSION_INASTI,
  CitStatus.ACCEPTED_TO_REVIEW,
];

/** Whether the incapacity or the invalidity that follows it is going on. */
export function getIsCurrent({ incapacity, invalidity }: Indemnity): boolean {
  const now = belgianNow();
  return [incapacity, invalidity].some(period => isRunning(period, now));
}

/** The gateway's end date is the midnight at which the last day begins, and that whole day still counts. */
function isRunning(period: Pick<Invalidity, 'startDate' | 'endDate'> | null, now: Date): boolean {
  const { startDate, endDate } = period ?? {};
  return !!startDate && startDate < now && (!endDate || differenceInCalendarDays(endDate, now) >= 0);
}

/** Whether the file's last day is over. One that has not begun is neither current nor former. */
export function isFormer({ endDate }: Indemnity): boolean {
  return !!endDate && differenceInCalendarDays(endDate, belgianNow()) < 0;
}

/** The first day of what the file's reason names: the file of an invalidity may begin with the incapacity before it. */
export function getReasonStartDate(file: Indemnity): Date | null {
  const isInvalidity = file.reason === IncapacityKind.invalidity && hasLedToInvalidity(file);
  return (isInvalidity && file.invalidity?.startDate) || file.startDate;
}

/** Whether the fund's medical service has nothing against the certificate. */
export function checkIfIndemnityIsValid(file: Maybe<Indemnity>): boolean {
  return file?.certificateStatus === CitStatus.UNDEFINED || file?.certificateStatus === CitStatus.ACCEPTED;
}

/** Not the opposite of valid: an entry of the list may lack the status that the file's details have. */
export function hasRefusedStatus({ certificateStatus }: Indemnity): boolean {
  return REFUSED_STATUSES.includes(certificateStatus);
}

export function checkIfOneIndemnityIsInProgress(files: Maybe<Indemnity[]>): boolean {
  return !!files?.some(file => file.isCurrent && checkIfIndemnityIsValid(file));
}

export function isBirthOrAdoption(file: Maybe<Indemnity>): boolean {
  return file?.reason === birth || file?.reason === adoption;
}

function checkIfIndemnityIsAnAdoptionOrBirthOrMaternnity(file: Maybe<Indemnity>): boolean {
  return isBirthOrAdoption(file) || file?.reason === maternity;
}

/** Whether there is payment information to show. A leave has some from its first day. */
export function showRemunerationBlockOrIndemnityTile(file: Maybe<IndemnityDetails>): boolean {
  return (
    checkIfIndemnityIsValid(file) &&
    (checkIfIndemnityIsAnAdoptionOrBirthOrMaternnity(file) || indemnityHasRefunds(file))
  );
}

export function indemnityHasRefunds(file: Maybe<IndemnityDetails>): boolean {
  return !!file?.refunds.length;
}

export function indemnityHasFuturRefunds(file: Maybe<IndemnityDetails>): boolean {
  return !!file?.paymentDates.length;
}

/** Whether the documents of the file are still being gathered. */
export function checkIfIndemnityHaveDocument(file: Maybe<Indemnity>): boolean {
  const { employeePendingIncapacity, selfEmployedPendingIncapacity, unemployedPendingIncapacity } =
    file?.incapacity ?? {};
  return !!(employeePendingIncapacity ?? selfEmployedPendingIncapacity ?? unemployedPendingIncapacity);
}

export function isReceived(status: Maybe<DocumentFluxStatus>): boolean {
  return status === DocumentFluxStatus.OK;
}

export function checkIfEmployeePendingIncapacityDocumentsAreOK(file: Maybe<Indemnity>): boolean {
  const part = file?.incapacity?.employeePendingIncapacity;
  return isReceived(part?.documentAffiliateFluxStatus) && isReceived(part?.documentEmployerFluxStatus);
}

export function checkIfUnemployedPendingIncapacityDocumentsAreOK(file: Maybe<Indemnity>): boolean {
  const part = file?.incapacity?.unemployedPendingIncapacity;
  return isReceived(part?.documentAffiliateFluxStatus) && isReceived(part?.documentAllocationsFluxStatus);
}

export function lastRuleOf({ rules }: IndemnityDetails, type: IndemnityRuleType): IndemnityRule | undefined {
  return rules.filter(rule => rule.type === type).at(-1);
}

/** The first day that the fund itself pays. */
export function getVeloraTakeOverStartDate(file: IndemnityDetails): Date | null {
  const employerPaysFirst = isBirthOrAdoption(file) && lastRuleOf(file, IndemnityRuleType.guaranteedSalary);
  return file.startDate && employerPaysFirst ? addDays(file.startDate, DAYS_PAID_BY_EMPLOYER) : file.startDate;
}

/** Only the years count: in 2026 every day of 2024 passes. */
export function checkIfRefundsIsNotOlderThanTwoYears(date: Maybe<Date>): boolean {
  return !!date && date.getFullYear() >= belgianNow().getFullYear() - 2;
}
