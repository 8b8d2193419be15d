/** The free slots of one day. */
export interface Availability {
  occurenceDate: Date | null;
  groupedAvailabilities: GroupedAvailability[];
}

export interface GroupedAvailability {
  startDate: Date | null;
  endDate: Date | null;
  meetingPlaceId: number;
  availabilitiesIds: number[];
}
