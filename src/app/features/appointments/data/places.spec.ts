import { TestBed } from '@angular/core/testing';
import { TranslateService, provideTranslateService } from '@ngx-translate/core';
import { AgencyType } from '@core/model/agency/agency-type';
import type { IcasAgency, Timesheet, Unavailability } from '@core/model/agency/icas-agency';
import texts from '../../../../../public/assets/translation/fr.json' with { type: 'json' };
import { MobileICasService } from './mobile-i-cas-service';
import {
  completeInformationTemplateDataIfFilterIsAgency,
  placeInformationRows,
  iCasAgenciesToRowLargeData,
} from './place-records';
import { PlaceSearch, withoutRelatedPlaces } from './place-search';

const place = (fields: Partial<IcasAgency>) =>
  ({ name: '', address: '', zipcode: '', locality: '', timesheets: [], unavailabilities: [], ...fields }) as IcasAgency;

describe('opening hours', () => {
  /** A day of the week in which 23 December is a Monday. */
  const december = (day: number, time: string) => new Date(`2024-12-${day}T${time}`);
  /** Each slot reads "1 09:00-12:00". */
  const sheet = (slots: string[], period: Partial<Timesheet> = {}) =>
    ({
      ...period,
      openingHours: slots.map(slot => {
        const [day, start, end] = slot.split(/[ -]/);
        return { openingDayId: Number(day), startTime: `${start}:00`, endTime: end && `${end}:00` };
      }),
    }) as Timesheet;
  const closure = (label: string, startDateTime: Date | null, endDateTime: Date | null) =>
    ({ label, startDateTime, endDateTime }) as Unavailability;
  let service: MobileICasService;

  beforeEach(() => {
    vi.useFakeTimers({ toFake: ['Date'], now: december(23, '15:00') });
    TestBed.configureTestingModule({ providers: [provideTranslateService({ lang: 'fr' })] });
    TestBed.inject(TranslateService).setTranslation('fr', texts);
    service = TestBed.inject(MobileICasService);
  });
  afterEach(() => vi.useRealTimers());

  it.each([
    ['the afternoon first', [sheet(['2 13:00-16:30', '2 09:00-12:00'])], ['09h00 - 12h00', '13h00 - 16h30']],
    ['three slots', [sheet(['2 08:00-10:00', '2 11:00-12:00', '2 14:00-16:00'])], ['08h00 - 10h00', '14h00 - 16h00']],
    ['two timesheets', [sheet(['1 09:00-12:00']), sheet(['2 09:00-12:00'])], ['09h00 - 12h00', undefined]],
    ['the same slot twice', [sheet(['2 09:00-12:00']), sheet(['2 09:00-12:00'])], ['09h00 - 12h00', undefined]],
    ['a slot without an end', [sheet(['1 09:00-12:00', '2 09:00'])], ['AGENCY-INFORMATION.CLOSED', undefined]],
  ])('give a whole week, with the right Tuesday for %s', (_, timesheets, tuesday) => {
    const { days } = service.initSchedule(timesheets);
    expect(days.map(({ id }) => id)).toEqual([1, 2, 3, 4, 5, 6, 7]);
    expect([days[1].startTime, days[1].endTime]).toEqual(tuesday);
  });

  it.each([{ effectiveDate: december(24, '00:00') }, { endDate: december(23, '00:00') }])(
    'give no day outside their period: %j',
    period => expect(service.initSchedule([sheet(['1 09:00-17:00'], period)]).days).toEqual([]),
  );

  it.each([
    [23, '12:00:00.900', true],
    [23, '12:00:01', false],
    [23, '13:00:00', true],
    [23, '14:30:00', false],
    [24, '10:00:00', false],
    [29, '10:00:00', true],
  ])('tell whether a place is open on %i December at %s', (day, time, isOpen) => {
    const timesheets = [sheet(['1 09:00-12:00', '1 13:00-16:30', '7 09:00-12:00'])];
    const unavailabilities = [closure('Réunion', december(23, '14:00'), december(23, '15:00'))];
    expect(service.isAgencyOpen(place({ timesheets, unavailabilities }), december(day, time))).toBe(isOpen);
  });

  it('show the first closure that has not ended before today, and unfold to all of them', () => {
    const closures = [
      closure('Noël <3', december(25, '00:00'), december(26, '09:00')),
      closure('Passée', december(20, '09:00'), december(22, '23:59')),
      closure('Sans fin', december(20, '09:00'), null),
      closure('Ce matin', december(22, '12:00'), december(23, '09:00')),
    ];
    const first = { text: 'Ce matin', description: 'Du Dimanche 22/12/2024 à 12:00 au Lundi 23/12/2024 à 09:00' };
    const timetable = service.initTimetable('Horaires', [], closures);
    expect(timetable).toMatchObject({ subtitle: 'AGENCY-INFORMATION.CLOSURES', informationComponents: [first] });
    service.toggleClosures(timetable, closures);
    expect(timetable.informationComponents).toMatchObject([first, { text: 'Noël &lt;3' }]);
    service.toggleClosures(timetable, closures);
    expect(timetable.informationComponents).toEqual([first]);
  });
});

describe('the search for places', () => {
  const places = [
    place({ name: 'Sud', locality: 'LIEGE', zipcode: '4000', latitude: 50.6, longitude: 5.6 }),
    place({ name: 'Église', address: 'Rue de Liège', zipcode: '5000', latitude: 50.4, longitude: 4.9 }),
    place({ name: 'Liège mobile', locality: 'Spa', latitude: null, longitude: null }),
  ];
  const search = new PlaceSearch();
  const names = () => search.filteredAgencies().map(({ name }) => name);
  beforeEach(() => search.setAgencies(places));

  it.each([
    ['', ['Église', 'Liège mobile', 'Sud']],
    ['Liège', ['Église', 'Sud']],
    ['5000, Belgique', ['Église']],
    [', Belgique', []],
  ])('reads the address and not the name: "%s"', (text, expected) => {
    search.setText(text);
    expect(names()).toEqual(expected);
  });

  it('keeps the nearest places until the text changes', () => {
    search.setText('Spa');
    search.searchAround(50.6, 5.5);
    search.setText('Spa');
    expect(names()).toEqual(['Sud', 'Église', 'Liège mobile']);
    search.setText('Sp');
    expect(names()).toEqual(['Liège mobile']);
  });

  it('keeps one marker for each place that has coordinates', () => {
    const markers = search.markersOf(places);
    expect(markers.map(({ options }) => options?.title)).toEqual(['Sud', 'Église']);
    expect(search.markersOf([places[1]])[0]).toBe(markers[1]);
  });
});

describe('sites and their services', () => {
  const places = [[1], [20, 2], [21, 2], [2], [10, 1], [3]].map(([id, parentID = null]) => place({ id, parentID }));

  it('are listed on the side that comes first', () => {
    expect(withoutRelatedPlaces(places).map(({ id }) => id)).toEqual([1, 20, 21, 3]);
  });

  it('all move to the top when the site is the preferred agency', () => {
    const rows = iCasAgenciesToRowLargeData(places, AgencyType.AGENCES, 2);
    expect(rows.map(row => `${row.args.id}${row.rightButtonText ? '*' : ''}`).join()).toBe('2*,21*,20*,1,10,3');
  });

  it.each([
    [AgencyType.AGENCES, [{}], [true, false, true]],
    [AgencyType.AGENCES, [], [true, false, false]],
    [AgencyType.RELAIS_VELORA, [{}], [true, false]],
  ])('offer a permanence only at an agency, and only when it has hours (%i, %j)', (type, timesheets, arrows) => {
    const servicesLinked = [{ timesheets: [{}] }, { assignmentType: { id: 6 }, timesheets }] as never;
    const agency = place({ locality: 'Namur', servicesLinked });
    const data = completeInformationTemplateDataIfFilterIsAgency(
      { rowsLargeData: placeInformationRows(agency) },
      agency,
      type,
    );
    expect(data.rowsLargeData?.map(row => !!row.rightButtonPictogram)).toEqual(arrows);
  });

  it.each([
    [AgencyType.AGENCES, true, true, true],
    [AgencyType.AGENCES, true, false, false],
    [AgencyType.AGENCES, false, true, false],
    [AgencyType.RELAIS_VELORA, true, true, false],
  ])(
    'offer a booking only at an agency with free slots (%i, %s, %s)',
    (type, isInIRdv, hasAvailabilityInFuture, canBook) => {
      const data = completeInformationTemplateDataIfFilterIsAgency(
        {},
        place({ isInIRdv, hasAvailabilityInFuture }),
        type,
      );
      expect(!!data.primaryButton).toBe(canBook);
    },
  );
});
