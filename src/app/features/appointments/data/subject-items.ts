import { MeetingSubject } from '@core/model/appointment/meeting-subject';
import type { SubjectMeeting } from '@core/model/appointment/subject-meeting';
import { escapeMarkup } from '@core/rules/escape-markup';
import type { SelectItemData } from '@ui/components/radio/radio-data';

const PICTOGRAMS: Readonly<Record<number, string | undefined>> = {
  [MeetingSubject.affiliate]: './assets/icons/icon_pen_accent.svg',
  [MeetingSubject.affiliateToHospiOrDental]: './assets/icons/icon_pen_accent.svg',
  [MeetingSubject.changeBankAccount]: './assets/icons/icon_euro_accent.svg',
  [MeetingSubject.documentsToSend]: './assets/icons/icon_document_accent.svg',
  [MeetingSubject.orderDocuments]: './assets/icons/icon_document_accent.svg',
  [MeetingSubject.goingAbroad]: './assets/icons/icon_pin_accent.svg',
  [MeetingSubject.hospiOrDentalAccidentReport]: './assets/icons/icon_cross-hospital_accent.svg',
  [MeetingSubject.incapacitySendCIT]: './assets/icons/icon_hurt_accent.svg',
  [MeetingSubject.incapacityPaiementProblem]: './assets/icons/icon_hurt_accent.svg',
  [MeetingSubject.incapacitySendDocument]: './assets/icons/icon_hurt_accent.svg',
  [MeetingSubject.incapacityAccident]: './assets/icons/icon_hurt_accent.svg',
  [MeetingSubject.notInOrder]: './assets/icons/icon_earth_accent.svg',
  [MeetingSubject.BIM]: './assets/icons/icon_economy_accent.svg',
  [MeetingSubject.socialService]: './assets/icons/icon_social_accent.svg',
};

/** The free-text subject has a screen of its own. The social service is no subject of the gateway: the app adds it. */
export function offeredSubjects(subjects: readonly SubjectMeeting[], socialServiceName: string): SubjectMeeting[] {
  return [
    ...subjects.filter(({ id, isActive }) => isActive === true && id !== MeetingSubject.others),
    { id: MeetingSubject.socialService, name: socialServiceName, isActive: true },
  ];
}

export function subjectItem({ id, name }: SubjectMeeting): SelectItemData<number> {
  return {
    text: escapeMarkup(name),
    value: id,
    isChecked: false,
    picto: PICTOGRAMS[id] ?? './assets/icons/icon_help_alt_accent.svg',
  };
}
