import type { AgencyType } from './agency-type';

export enum AgencyEntryKind {
  SITES = 'sites',
  SERVICES = 'services',
}

/** A place where members find the fund, or a service that it offers at such a place. */
export interface IcasAgency {
  id: number | null;
  /** The site that a service belongs to. */
  parentID: number | null;
  parentName: string;
  name: string;
  address: string;
  zipcode: string;
  locality: string;
  areasName: string | null;
  latitude: number | null;
  longitude: number | null;
  email: string;
  phone: string;
  /** Whether it takes appointments. */
  isInIRdv: boolean;
  /** Whether there are free slots later on. */
  hasAvailabilityInFuture: boolean;
  sitesOrServices: AgencyEntryKind | null;
  servicesLinked: ServiceLinked[];
  timesheets: Timesheet[];
  unavailabilities: Unavailability[];
}

export interface ServiceLinked {
  assignmentType: AssignmentType | null;
  id: number | null;
  name: string | null;
  email: string | null;
  phone: string | null;
  timesheets: Timesheet[];
}

export interface AssignmentType {
  id: AgencyType | null;
  label: string | null;
}

/** Opening hours and the period in which they hold. */
export interface Timesheet {
  id: number | null;
  agencyId: number | null;
  meetingPlaceId: number | null;
  effectiveDate: Date | null;
  startDate: Date | null;
  endDate: Date | null;
  openingHours: OpeningHour[];
}

export interface OpeningHour {
  id: number | null;
  timesheetId: number | null;
  /** From 1, Monday, to 7, Sunday. */
  openingDayId: number | null;
  openingDay: OpeningDay | null;
  /** Times such as "09:00:00". */
  startTime: string | null;
  endTime: string | null;
}

export interface OpeningDay {
  id: number | null;
  label: string | null;
}

/** A closure. */
export interface Unavailability {
  id: number | null;
  label: string | null;
  startDateTime: Date | null;
  endDateTime: Date | null;
  serviceId: number | null;
  siteId: number | null;
}
