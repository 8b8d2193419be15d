/** A subject that a member can choose for an appointment. */
export interface SubjectMeeting {
  id: number;
  name: string;
  isActive: number;
}
