/** An agency's weekly opening hours, in the order in which they are shown. Texts are translation keys or ready texts. */
export interface AgencySchedule {
  days: AgencyScheduleDay[];
}

interface AgencyScheduleDay {
  /** 1 for Monday to 7 for Sunday. */
  id: number;
  name: string;
  /** The first opening slot ("08h30 - 12h00"), or that the agency is closed. */
  startTime?: string;
  /** The second opening slot. */
  endTime?: string;
}
