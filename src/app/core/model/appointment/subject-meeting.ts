/** A subject that a member can choose for an appointment. */
export interface SubjectMeeting {
  id: number;
  name: string;
  /** As the gateway sent it: only `true` means that the subject is offered. */
  isActive: boolean | number;
}
