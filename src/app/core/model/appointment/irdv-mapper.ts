/*
 * Turns raw agency, availability, meeting and subject objects into typed records. The mappers hold
 * no state. Only availabilities nest: their groups go through a second mapper of the same class.
 */
import { dateOrInvalid, dateOrNull, mapEach, recordMapper } from '../readers';
import type { Availability, GroupedAvailability } from './availability';
import type { IrdvAgency } from './irdv-agency';
import type { SubjectMeeting } from './subject-meeting';
import type { UserMeeting } from './user-meeting';

/** Answers of the appointment system. */
export class IrdvMapper {
  /**
   * `isActive` needs the number 1: `true` or '1' gives false. A `zipcode` of '1000' becomes 1000,
   * and text that isn't a number becomes NaN.
   */
  static readonly irdvAgencyDtoToAgency = recordMapper((dto): IrdvAgency => ({
    id: dto.id,
    name: dto.name,
    address: dto.address,
    zipcode: Number(dto.zipcode),
    locality: dto.locality,
    email: dto.email,
    phoneNumber: dto.phone,
    longitude: dto.longitude,
    latitude: dto.latitude,
    isActive: dto.isActive === 1,
  }));

  /**
   * The group mapper is declared further down. This works because the arrow function looks it up
   * when called, not while the class is being initialised.
   */
  static readonly availabilityDtoToAvailability = recordMapper((dto): Availability => ({
    occurenceDate: dateOrNull(dto.occurenceDate),
    groupedAvailabilities: mapEach(
      dto.groupedAvailabilities,
      IrdvMapper.groupedAvailabilitiesDtoToGroupedAvailabilities,
      'GroupedAvailability',
    ),
  }));

  /**
   * Ids that don't come as an array become an empty list, so callers can loop without a check.
   */
  static readonly groupedAvailabilitiesDtoToGroupedAvailabilities = recordMapper((dto): GroupedAvailability => ({
    startDate: dateOrNull(dto.startDateTime),
    endDate: dateOrNull(dto.endDateTime),
    meetingPlaceId: dto.meetingPlacesId,
    availabilitiesIds: Array.isArray(dto.availabilitiesIds) ? dto.availabilitiesIds : [],
  }));

  /** Throws for a meeting without a status, so map lists with `mapEach`. */
  static readonly IMeetingDtoToUserMeeting = recordMapper((dto): UserMeeting => ({
    id: dto.id,
    date: dateOrInvalid(dto.startDateTime),
    subjectId: dto.subjectMeetingsId,
    meetingPlaceId: dto.meetingPlacesId,
    agenceId: dto.agenciesId,
    meetingStatus: dto.status.id,
  }));

  /**
   * `isActive` passes unconverted, unlike an agency's: 1 stays 1.
   */
  static readonly subjectMeetingsDtoToSubjectMeetings = recordMapper((dto): SubjectMeeting => ({
    id: dto.id,
    name: dto.name,
    isActive: dto.isActive,
  }));
}
