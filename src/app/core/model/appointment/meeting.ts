import type { MeetingSubject } from './meeting-subject';

export enum MeetingContactType {
  presential = 1,
  video = 2,
  callback = 4,
}

/** An appointment to book. */
export interface Meeting {
  niss: string;
  name: string;
  firstname: string;
  meetingPlaceId: number;
  contactType?: number;
  contactReference: string;
  /** The confirmation goes to one of these two. */
  contactMail: string | null;
  contactPhone: string | null;
  startDate: Date;
  endDate: Date;
  comment: string;
  rdvType: MeetingContactType;
  federationNumber: number;
  origin?: number;
  subjectMeetings: MeetingSubject;
  availabilitiesIds: number[];
}
