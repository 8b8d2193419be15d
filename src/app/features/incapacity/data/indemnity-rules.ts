import { CitStatus } from '@core/model/indemnity/cit-status';
import { IncapacityKind } from '@core/model/indemnity/incapacity-kind';
import type { Indemnity, Invalidity } from '@core/model/indemnity/indemnity';
import type { IndemnityDetails } from '@core/model/indemnity/indemnity-details';

const { maternity, birth, adoption } = IncapacityKind;

/** Whether the incapacity or the invalidity that follows it is going on. */
export function getIsCurrent({ incapacity, invalidity }: Indemnity): boolean {
  const now = new Date();
  return [incapacity, invalidity].some(period => isRunning(period, now));
}

function isRunning(period: Pick<Invalidity, 'startDate' | 'endDate'> | null, now: Date): boolean {
  return !!period?.startDate && period.startDate < now && (!period.endDate || period.endDate > now);
}

/** Whether the fund's medical service has nothing against the certificate. */
function checkIfIndemnityIsValid({ certificateStatus }: Indemnity): boolean {
  return certificateStatus === CitStatus.UNDEFINED || certificateStatus === CitStatus.ACCEPTED;
}

function checkIfIndemnityIsAnAdoptionOrBirthOrMaternnity({ reason }: Indemnity): boolean {
  return reason === adoption || reason === birth || reason === maternity;
}

/** Whether there is payment information to show. A leave has some from its first day. */
export function showRemunerationBlockOrIndemnityTile(file: IndemnityDetails): boolean {
  return (
    checkIfIndemnityIsValid(file) && (checkIfIndemnityIsAnAdoptionOrBirthOrMaternnity(file) || file.refunds.length > 0)
  );
}
