import type { MemberData } from '@core/model/member/member-data';
import { RoomType } from '@core/model/policy/sma-hospitalisation-declaration';
import { PolicyStatus, type SmaPolicies } from '@core/model/policy/sma-policies';
import { DateUtils } from '@core/rules/date-utils';
import type { Hospitalization, SmaHospitalisationDeclaration } from './declaration-draft';
import { isHospitalization } from './insurance-kinds';

/** The fund pays a partner hospital directly when the stay is declared within this many days of the entry. */
const PARTNER_DAYS = 60;

export function holdsHospitalization(answer: SmaPolicies | undefined): boolean {
  return (answer?.policies ?? []).some(
    ({ status, coverages }) => status !== PolicyStatus.closed && coverages?.some(({ type }) => isHospitalization(type)),
  );
}

export function isPartnerStay(stay: Hospitalization, now: Date): boolean {
  const isPartnerRoom =
    (stay.roomType === RoomType.single && stay.singleRoomPartner) ||
    (stay.roomType === RoomType.shared && stay.commonRoomPartner);
  const entry = DateUtils.transformFrenchDateFormatToDate(stay.startDate);
  return !!isPartnerRoom && !!entry && DateUtils.addOrRemoveDaysToADate(entry, PARTNER_DAYS) >= now;
}

export function hasAllInformations({ duration, roomType, startDate, hospital }: Hospitalization): boolean {
  return !!(duration && roomType && startDate && hospital);
}

export function needsComment({ hospitalizationReason }: Hospitalization): boolean {
  return ['autre', 'autres'].includes(hospitalizationReason.toLowerCase());
}

/** Null for a reason that needs no comment: one may be left from a reason that was chosen earlier. */
function commentOf(stay: Hospitalization): string | null {
  return needsComment(stay) ? (stay.hospitalizationReasonComment ?? '').trim() : null;
}

/** Switching the accident on gives it a date at once, so the draft itself holds the state of the toggle. */
export function isAccident({ hospitalizationContext, accidentDate }: Hospitalization): boolean {
  return !!(hospitalizationContext || accidentDate);
}

export function checkIfFormIsFilled(stay: Hospitalization): boolean {
  return !!(commentOf(stay) ?? stay.hospitalizationReason) && (!isAccident(stay) || !!stay.hospitalizationContext);
}

/** The draft with the person who stays in hospital, and with a comment only when the reason asks for one. */
export function completeDeclaration(
  draft: SmaHospitalisationDeclaration,
  member: MemberData,
): SmaHospitalisationDeclaration {
  const stay = draft.hospitalization;
  const [email, phoneNumber] = [member.email ?? '', member.mobile ?? ''];
  return {
    ...draft,
    niss: member.userId,
    birthDate: DateUtils.toNumericDate(member.birthDate),
    firstname: member.firstName,
    lastname: member.lastName,
    contact: { type: (email && 'email') || (phoneNumber && 'phone') || '', phoneNumber, email },
    hospitalization: {
      ...stay,
      hospitalizationReasonComment: commentOf(stay),
    },
  };
}
