/*
 * Turns a booking draft and the member's data into the meeting to send, and words the screens
 * around it: the choice of channels, the notices and the success message. The functions keep no
 * state, so the caller passes in draft, member and channel. The chosen channel decides both which
 * contact detail goes into the meeting and which success text is shown.
 */
import type { TranslateService } from '@ngx-translate/core';
import { gatewayErrorOf } from '@core/gateway/gateway-error';
import { type Meeting, MeetingContactType } from '@core/model/appointment/meeting';
import { ContactDataType } from '@core/model/member/contact-data';
import type { MemberData } from '@core/model/member/member-data';
import type { SelectItemData } from '@ui/components/radio/radio-data';
import type { ValidationData } from '@ui/templates/validation/validation-data';
import type { IrdvBookingDraft } from './irdv-booking-draft';

/** How the fund confirms a meeting: by SMS or by e-mail. */
export type ConfirmationChannel = ContactDataType.mobile | ContactDataType.email;

/**
 * The inner keys must equal the values of `ConfirmationChannel`, because `bookingSuccess` looks a
 * text up by the channel itself.
 */
const SUCCESS_TEXTS = {
  own: { mobile: 'IRDV.RDV-VALIDATED.SMS-TEXT', email: 'IRDV.RDV-VALIDATED.EMAIL-TEXT' },
  dependant: { mobile: 'IRDV.RDV-VALIDATED.PACH-SMS-TEXT', email: 'IRDV.RDV-VALIDATED.PACH-EMAIL-TEXT' },
};

export const SLOT_TAKEN: ValidationData = {
  pictogram: './assets/icons/icon_error_primary.svg',
  title: 'IRDV.TIME-SLOT-TAKEN.TITLE',
  text: 'IRDV.TIME-SLOT-TAKEN.TEXT',
  primaryBottomBtnContent: 'IRDV.TIME-SLOT-TAKEN.BTN-TEXT',
};

export const RDV_CANCELED: ValidationData = {
  pictogram: './assets/icons/icon_couvert-full_accent.svg',
  title: 'IRDV.RDV-CANCELED.TITLE',
  text: 'IRDV.RDV-CANCELED.TEXT',
  primaryBottomBtnContent: 'SHARED.UNDERSTOOD',
};

export function channelItems(member: MemberData): SelectItemData<ConfirmationChannel>[] {
  const items = [
    { text: 'CONFIRMATION-RENDEZVOUS.SMS', value: ContactDataType.mobile as const },
    { text: 'CONFIRMATION-RENDEZVOUS.EMAIL', value: ContactDataType.email as const },
  ];
  // The value of a channel is also the name of the member's field, so a channel is offered when
  // that field is filled. A member with neither gets an empty list.
  return items.filter(({ value }) => member[value]);
}

/** There is nothing to book while the draft has no slot. `si` is the member's reference number at the fund. */
export function meetingOf(
  draft: IrdvBookingDraft,
  member: MemberData & { si?: number },
  channel: ConfirmationChannel,
): Meeting | undefined {
  const { startDate, endDate } = draft;
  if (!startDate || !endDate) {
    return undefined;
  }
  // Just the chosen channel's detail is filled: with e-mail, `contactPhone` is null even for a
  // member who has a mobile number. The comment still carries both. A missing place becomes 0, a
  // missing `si` an empty text.
  return {
    niss: member.userId,
    name: member.lastName,
    firstname: member.firstName,
    meetingPlaceId: draft.meetingPlaceId || 0,
    contactReference: String(member.si || ''),
    contactMail: (channel === ContactDataType.email && member.email) || null,
    contactPhone: (channel === ContactDataType.mobile && member.mobile) || null,
    startDate,
    endDate,
    comment: commentForAdviser(member, draft.comment),
    rdvType: draft.meetingType ?? MeetingContactType.presential,
    federationNumber: member.federation!,
    subjectMeetings: draft.subjectMeetingId!,
    availabilitiesIds: draft.availabilitiesIds,
  };
}

/**
 * The codes are compared as text. A failure that holds no gateway error falls back to an empty
 * code and gives false.
 */
export function isSlotTaken(failure: unknown): boolean {
  return ['400', '410'].includes(gatewayErrorOf(failure)?.httpCode ?? '');
}

export function bookingSuccess(
  { isSelf, channel, isOldMeetingKept }: { isSelf: boolean; channel: ConfirmationChannel; isOldMeetingKept: boolean },
  translateService: TranslateService,
): ValidationData {
  const text: string = translateService.instant(SUCCESS_TEXTS[isSelf ? 'own' : 'dependant'][channel]);
  // The warning is markup appended to the translated text, so the text has to be rendered as
  // markup.
  const warning = `<p><strong>${translateService.instant('IRDV.RDV-VALIDATED.OLD-NOT-CANCELED')}</strong></p>`;
  return {
    pictogram: './assets/icons/icon_validation.svg',
    title: 'IRDV.RDV-VALIDATED.TITLE',
    text: isOldMeetingKept ? text + warning : text,
    primaryBottomBtnContent: 'SHARED.UNDERSTOOD',
  };
}

/**
 * Empty values drop out with their labels: without an e-mail address, mobile 0470 and reason "Dos"
 * give "Mobile : 0470 - Commentaire : Dos".
 */
function commentForAdviser({ email, mobile }: MemberData, reason: string): string {
  return Object.entries({ Mail: email, Mobile: mobile, Commentaire: reason })
    .flatMap(([label, value]) => (value ? [`${label} : ${value}`] : []))
    .join(' - ');
}
