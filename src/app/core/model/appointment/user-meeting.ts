export enum MeetingStatus {
  scheduled = 1,
  done = 2,
  cancelled = 3,
}

/** A booked appointment of the member. */
export interface UserMeeting {
  id: number;
  /** The start. */
  date: Date;
  subjectId: number;
  meetingPlaceId: number;
  agenceId: number;
  meetingStatus: MeetingStatus;
}
