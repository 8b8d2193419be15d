/*
 * Turns the directory's loosely typed records into IcasAgency objects. The agency mapper hands its
 * nested lists to the mappers for linked services, timesheets and closures, and a timesheet goes
 * on to its opening hours and their days. The mappers look each other up inside their arrow
 * functions, when a record is mapped, so a field may refer to one declared further down.
 */
import { dateOrNull, mapEach, memberOf, nullableRecordMapper, recordMapper, textOrNull } from '../readers';
import {
  AgencyEntryKind,
  type AssignmentType,
  type IcasAgency,
  type OpeningDay,
  type OpeningHour,
  type ServiceLinked,
  type Timesheet,
  type Unavailability,
} from './icas-agency';

/** Maps the answers of the agency directory. An identifier or a coordinate of 0 means that it is unknown. */
export class IcasAgencyMapper {
  /**
   * Most missing texts become an empty string, but `areasName` stays null, as the types in
   * IcasAgency require. The appointment flag is accepted as 1 or true.
   */
  static readonly iIcasAgenciesDtoToIIcasAgency = recordMapper((dto): IcasAgency => ({
    id: dto.id || null,
    parentID: dto.parentID || null,
    parentName: textOrNull(dto.parentName) ?? '',
    name: textOrNull(dto.name) ?? '',
    address: textOrNull(dto.address) ?? '',
    zipcode: textOrNull(dto.zipcode) ?? '',
    locality: textOrNull(dto.locality) ?? '',
    areasName: textOrNull(dto.areasName),
    latitude: dto.latitude || null,
    longitude: dto.longitude || null,
    email: textOrNull(dto.email) ?? '',
    phone: textOrNull(dto.phone) ?? '',
    isInIRdv: dto.estDansIRDV === 1 || dto.estDansIRDV === true,
    hasAvailabilityInFuture: dto.hasAvailabilityInFuture,
    sitesOrServices: IcasAgencyMapper.getSitesOrServicesEnum(dto.sitesOrServices),
    servicesLinked: mapEach(dto.servicesLinked, IcasAgencyMapper.serviceLinkedDtoToServiceLinked, 'ServiceLinked'),
    timesheets: mapEach(dto.timesheets, IcasAgencyMapper.timesheetDtoToTimesheet, 'Timesheet'),
    unavailabilities: mapEach(
      dto.unavailabilities,
      IcasAgencyMapper.unavailabilitiesDtoToUnavailabilities,
      'Unavailability',
    ),
  }));

  static readonly assignmentTypeDtoToAssignmentType = recordMapper((dto): AssignmentType => ({
    id: dto.id || null,
    label: textOrNull(dto.label),
  }));

  /**
   * Missing texts stay null here, unlike those of the agency itself. The timesheets go through the
   * same mapper as the agency's own.
   */
  static readonly serviceLinkedDtoToServiceLinked = recordMapper((dto): ServiceLinked => ({
    assignmentType: dto.assignmentTypes || null,
    id: dto.id || null,
    name: textOrNull(dto.name),
    email: textOrNull(dto.email),
    phone: textOrNull(dto.phone),
    timesheets: mapEach(dto.timesheets, IcasAgencyMapper.timesheetDtoToTimesheet, 'Timesheet'),
  }));

  /**
   * The incoming keys are plural and the mapped ones singular: `agenciesId` 7 becomes `agencyId`
   * 7. An absent date gives null.
   */
  static readonly timesheetDtoToTimesheet = recordMapper((dto): Timesheet => ({
    id: dto.id || null,
    agencyId: dto.agenciesId || null,
    meetingPlaceId: dto.meetingPlacesId || null,
    effectiveDate: dateOrNull(dto.effectiveDate),
    startDate: dateOrNull(dto.startDate),
    endDate: dateOrNull(dto.endDate),
    openingHours: mapEach(dto.openingHours, IcasAgencyMapper.openingHourDtoToOpeningHour, 'OpeningHour'),
  }));

  /**
   * Start and end stay text, such as "09:00:00", because they carry no date. The identifier of the
   * day is read separately from the day record, so it does not depend on that record being there.
   */
  static readonly openingHourDtoToOpeningHour = recordMapper((dto): OpeningHour => ({
    id: dto.id || null,
    timesheetId: dto.timesheetsId || null,
    openingDayId: dto.openingDaysId || null,
    openingDay: IcasAgencyMapper.openingDayDtoToOpeningDay(dto.openingDays),
    startTime: textOrNull(dto.startTime),
    endTime: textOrNull(dto.endTime),
  }));

  /**
   * Uses the nullable variant because `openingDay` may be null in an OpeningHour.
   */
  static readonly openingDayDtoToOpeningDay = nullableRecordMapper((dto): OpeningDay => ({
    id: dto.id || null,
    label: textOrNull(dto.label),
  }));

  /**
   * A closure can name a service, a site or both; whichever identifier is absent or 0 becomes
   * null.
   */
  static readonly unavailabilitiesDtoToUnavailabilities = recordMapper((dto): Unavailability => ({
    id: dto.id || null,
    label: textOrNull(dto.label),
    startDateTime: dateOrNull(dto.startDateTime),
    endDateTime: dateOrNull(dto.endDateTime),
    serviceId: dto.servicesId || null,
    siteId: dto.sitesId || null,
  }));

  /**
   * Matches the enum's values: "sites" is recognised, while "SITES" or an unknown text gives null.
   */
  static getSitesOrServicesEnum(text: unknown): AgencyEntryKind | null {
    return memberOf(AgencyEntryKind, text) ?? null;
  }
}
