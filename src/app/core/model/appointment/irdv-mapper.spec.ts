/*
 * Checks IrdvMapper on agencies, free slots and booked appointments, using small records that
 * leave fields out.
 */
import { mapEach } from '../readers';
import { IrdvMapper } from './irdv-mapper';

describe('IrdvMapper', () => {
  // Only the number 1 means active here; true does not, unlike the appointment flag in
  // IcasAgencyMapper.
  it.each([
    [1, true],
    [true, false],
    ['1', false],
  ])('reads an agency that is active (%j)', (isActive, expected) => {
    // The postcode arrives as text and must come out as a number. `toEqual` ignores properties
    // that are undefined, so the fields not sent need no mention.
    expect(IrdvMapper.irdvAgencyDtoToAgency({ id: 7, zipcode: '4000', phone: '042', isActive })).toEqual({
      id: 7,
      zipcode: 4000,
      phoneNumber: '042',
      isActive: expected,
    });
  });

  it('reads the free slots of a day', () => {
    const slot = { startDateTime: '2026-03-02T09:00:00', endDateTime: '2026-03-02T09:30:00', meetingPlacesId: 3 };
    // The second slot has no `availabilitiesIds` and must get an empty list.
    const day = { occurenceDate: '2026-03-02', groupedAvailabilities: [{ ...slot, availabilitiesIds: [1, 2] }, slot] };
    // Times without an offset are local, which is why these dates are built from local parts.
    const mapped = { startDate: new Date(2026, 2, 2, 9), endDate: new Date(2026, 2, 2, 9, 30), meetingPlaceId: 3 };

    expect(IrdvMapper.availabilityDtoToAvailability(day)).toEqual({
      occurenceDate: new Date('2026-03-02'),
      groupedAvailabilities: [
        { ...mapped, availabilitiesIds: [1, 2] },
        { ...mapped, availabilitiesIds: [] },
      ],
    });
    expect(IrdvMapper.availabilityDtoToAvailability({})).toEqual({ occurenceDate: null, groupedAvailabilities: [] });
  });

  it('reads booked appointments and leaves out one without status', () => {
    const meeting = {
      id: 1,
      startDateTime: '2026-03-02T09:00:00',
      subjectMeetingsId: 23,
      meetingPlacesId: 3,
      agenciesId: 7,
    };

    // The first meeting has no status and is dropped without losing the second, whose
    // `meetingStatus` is the identifier inside `status`.
    expect(mapEach([meeting, { ...meeting, status: { id: 3 } }], IrdvMapper.IMeetingDtoToUserMeeting, 'test')).toEqual([
      { id: 1, date: new Date('2026-03-02T09:00:00'), subjectId: 23, meetingPlaceId: 3, agenceId: 7, meetingStatus: 3 },
    ]);
  });
});
