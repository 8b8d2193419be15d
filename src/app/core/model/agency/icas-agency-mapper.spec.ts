/*
 * Feeds raw directory records to IcasAgencyMapper and checks the flags, defaults, nested lists and
 * dates that come out. The large sample omits many fields and gives some an unusable value, so the
 * expected result shows what each kind of field falls back to.
 */
import { IcasAgencyMapper } from './icas-agency-mapper';

describe('IcasAgencyMapper', () => {
  // The comparison is strict: the number 1 and the boolean true count, the text "1" does not.
  it.each([
    [1, true],
    [true, true],
    ['1', false],
    [0, false],
    [undefined, false],
  ])('tells from %j whether an agency takes appointments', (estDansIRDV, expected) => {
    expect(IcasAgencyMapper.iIcasAgenciesDtoToIIcasAgency({ estDansIRDV }).isInIRdv).toBe(expected);
  });

  it('reads an agency with its services, opening hours and closures', () => {
    const timesheets = [
      {
        id: 5,
        agenciesId: 7,
        effectiveDate: '2026-01-01',
        endDate: null,
        openingHours: [{ openingDaysId: 1, openingDays: { id: 1, label: 'Lundi' }, startTime: '09:00:00' }],
      },
    ];
    // The null name becomes an empty string, latitude 0 becomes null, and the object given as
    // `timesheets` becomes an empty list because it is not an array.
    const agency = IcasAgencyMapper.iIcasAgenciesDtoToIIcasAgency({
      id: 7,
      name: null,
      zipcode: '4000',
      latitude: 0,
      longitude: 5.57,
      hasAvailabilityInFuture: true,
      sitesOrServices: 'services',
      servicesLinked: [{ assignmentTypes: { id: 1 }, phone: '042', timesheets }],
      timesheets: {},
      unavailabilities: [{ label: 'Congé', startDateTime: '2026-07-21T00:00:00', servicesId: 3 }],
    });

    expect(agency).toMatchObject({
      id: 7,
      parentID: null,
      name: '',
      zipcode: '4000',
      latitude: null,
      longitude: 5.57,
      hasAvailabilityInFuture: true,
      sitesOrServices: 'services',
      timesheets: [],
    });
    // The assignment type comes out as it went in, without a null label, whereas the other nested
    // records get null for each missing field.
    expect(agency.servicesLinked).toEqual([
      {
        assignmentType: { id: 1 },
        id: null,
        name: null,
        email: null,
        phone: '042',
        timesheets: [
          {
            id: 5,
            agencyId: 7,
            meetingPlaceId: null,
            effectiveDate: new Date('2026-01-01'),
            startDate: null,
            endDate: null,
            openingHours: [
              {
                id: null,
                timesheetId: null,
                openingDayId: 1,
                openingDay: { id: 1, label: 'Lundi' },
                startTime: '09:00:00',
                endTime: null,
              },
            ],
          },
        ],
      },
    ]);
    // A date with a time but no offset is read as local time, hence the local constructor, in
    // which month 6 is July. A date alone, such as "2026-01-01", is read as midnight UTC.
    expect(agency.unavailabilities).toEqual([
      { id: null, label: 'Congé', startDateTime: new Date(2026, 6, 21), endDateTime: null, serviceId: 3, siteId: null },
    ]);
  });

  it('recognises the kind of an entry only in lower case', () => {
    // The value of the enum member is compared, not its name, so "SITES" gives null.
    expect(['sites', 'SITES'].map(kind => IcasAgencyMapper.getSitesOrServicesEnum(kind))).toEqual(['sites', null]);
  });
});
