import type { Availability } from '@core/model/appointment/availability';
import type { MeetingContactType } from '@core/model/appointment/meeting';

/** The booked meeting that the member has opened from the contact hub. */
export interface MeetingDetails {
  id: number;
  /** The name and the address of the agency; both are empty when the agency is unknown. */
  agency: string;
  agencyDescription: string;
  subjectMeetingId: number;
  date: Date;
}

/** The booking in progress, which the screens of the flow fill step by step. */
export interface IrdvBookingDraft {
  niss: string;
  name: string;
  firstname: string;
  mail: string;
  mobile: string;
  federationId?: number;
  meetingType?: MeetingContactType;
  subjectMeetingId?: number;
  comment: string;
  /** The slot page shows this list, even when it is empty. It fetches fresh slots when the list is absent. */
  availabilities?: Availability[];
  startDate?: Date;
  endDate?: Date;
  availabilitiesIds: number[];
  /** The id of the agency, not the meeting place that its slot names. */
  meetingPlaceId?: number;
  /** While a meeting is being moved, this is the one to cancel once the new one is booked. */
  meetingDetails?: MeetingDetails;
}

export function emptyDraft(): IrdvBookingDraft {
  return {
    niss: '',
    name: '',
    firstname: '',
    mail: '',
    mobile: '',
    comment: '',
    availabilities: [],
    availabilitiesIds: [],
  };
}
