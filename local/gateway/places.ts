/*
 * Finds places by type or by id in a data file that these handlers do not change. `listed` builds
 * the fields that both kinds of answer share and leaves the timesheets, linked services and
 * closures empty; `detailed` starts from it and fills those three. Whether a place has a parent
 * decides if it is a service or a site, and so under which of the two detail addresses it is
 * found. Opening times and closures are worked out from the current day at each request.
 */
import type { FastifyInstance } from 'fastify';
import { MAIN } from '../bases';
import { atBelgianTime, dayAfter } from '../belgian-time';
import placesFile from '../data/places.json' with { type: 'json' };
import { GatewayFailure } from './failures';

interface Place {
  id: number;
  type: number;
  /** Only a service has one: the site at which it is offered. */
  parentID?: number;
  name: string;
  address: string;
  zipcode: string;
  locality: string;
  latitude: number;
  longitude: number;
  phone?: string;
  /** A name in `HOURS`. */
  hours?: string;
  /** "open" or "full", for an agency that takes appointments. */
  bookings?: string;
  /** Each end is a number of days after today and a time. */
  closures?: { label: string; start: (number | string)[]; end: (number | string)[] }[];
}

const TYPES: Record<number, string> = {
  1: 'Agences',
  3: 'Relais',
  4: 'Boîtes aux lettres',
  5: 'Agences mobiles',
  6: 'Permanences sociales',
};
const DAYS = ['Lundi', 'Mardi', 'Mercredi', 'Jeudi', 'Vendredi', 'Samedi', 'Dimanche'];
const [MORNING, AFTERNOON] = ['09:00-12:00', '13:00-16:30'];
/** The slots of each day, from Monday on. */
const HOURS: Record<string, string[][]> = {
  fullTime: [...Array<string[]>(4).fill([MORNING, AFTERNOON]), [MORNING]],
  mornings: [[MORNING], [], [MORNING], [MORNING]],
  tuesdays: [[], [AFTERNOON]],
};

/** An agency has the same id here and in the appointment system. */
export const PLACES: readonly Place[] = placesFile;

/** The directory of agencies, relays, letter boxes and permanences. Only the answer about one place has its hours. */
export async function places(app: FastifyInstance): Promise<void> {
  // A missing or unreadable type becomes NaN, which equals no type, so the answer is an empty list
  // and not a failure.
  app.get<{ Querystring: { 'assignment-types-id': string } }>(`${MAIN}v2/icas/sites-or-services`, async ({ query }) =>
    PLACES.filter(({ type }) => type === Number(query['assignment-types-id'])).map(listed),
  );

  // `Object.keys` gives the numbers as text, so they compare directly with the query. Without an
  // id each key is compared with itself and passes; an id of 2 has no entry and gives an empty
  // list.
  app.get<{ Querystring: { id?: string } }>(`${MAIN}v1/icas/assignment-types`, async ({ query }) =>
    Object.keys(TYPES)
      .filter(id => id === (query.id ?? id))
      .map(id => assignmentType(Number(id))),
  );

  for (const kind of ['sites', 'services']) {
    app.get<{ Params: { id: string } }>(`${MAIN}v1/icas/${kind}/:id`, async ({ params }) => {
      // The kind must fit as well: a service asked for under `sites` is not found.
      const place = PLACES.find(one => one.id === Number(params.id) && kindOf(one) === kind);
      if (!place) {
        throw new GatewayFailure(404, 'NOT_FOUND', 'No such place', 'id');
      }
      return detailed(place);
    });
  }
}

const kindOf = ({ parentID }: Place) => (parentID ? 'services' : 'sites');
const assignmentType = (id: number) => ({ id, label: TYPES[id] });

function listed(place: Place) {
  // The defaults turn missing fields into null, so that the keys stay in the JSON. A null parent
  // matches no place, which makes `parentName` null too.
  const { id, parentID = null, name, address, zipcode, locality, phone = null, latitude, longitude, bookings } = place;
  // An agency whose bookings are "full" still has `estDansIRDV` 1, but no availability; one
  // without bookings has 0 and false.
  return {
    ...{ id, parentID, name, address, zipcode, locality, phone, latitude, longitude },
    parentName: PLACES.find(site => site.id === parentID)?.name ?? null,
    areasName: 'Wallonie-Bruxelles',
    email: null,
    isActive: 1,
    estDansIRDV: bookings ? 1 : 0,
    hasAvailabilityInFuture: bookings === 'open',
    sitesOrServices: kindOf(place),
    servicesLinked: [],
    timesheets: [],
    unavailabilities: [],
  };
}

function detailed(place: Place) {
  // Turns a pair such as [2, "09:00"] into nine o'clock Belgian time, two days after today.
  const moment = ([days, time]: (number | string)[]) => atBelgianTime(dayAfter(Number(days)), String(time));
  // `listed` must be spread first, because the keys after it replace its empty lists. A closure's
  // id is made from the place and its position: the second closure of place 12 gets 12 * 10 + 1 =
  // 121, which stays unique up to ten closures a place.
  return {
    ...listed(place),
    timesheets: timesheetsOf(place),
    servicesLinked: PLACES.filter(({ parentID }) => parentID === place.id).map(service => ({
      id: service.id,
      name: service.name,
      email: null,
      phone: service.phone,
      assignmentTypes: assignmentType(service.type),
      timesheets: timesheetsOf(service),
    })),
    unavailabilities: (place.closures ?? []).map(({ label, start, end }, index) => ({
      id: place.id * 10 + index,
      label,
      startDateTime: moment(start),
      endDateTime: moment(end),
      servicesId: null,
      sitesId: place.id,
    })),
  };
}

function timesheetsOf({ id, hours }: Place) {
  if (!hours) {
    return [];
  }
  // `hours` must be a key of `HOURS`, or there is nothing to map. A day with no slots adds no
  // entry. For place 12 the first slot on a Tuesday gets the id 12 * 100 + 1 * 10 + 0 = 1210,
  // while the day itself is numbered from 1 and so has the id 2.
  const openingHours = HOURS[hours].flatMap((slots, weekday) =>
    slots.map((slot, index) => {
      // "09:00-12:00" becomes "09:00:00" and "12:00:00".
      const [startTime, endTime] = slot.split('-').map(time => `${time}:00`);
      const openingDays = { id: weekday + 1, label: DAYS[weekday] };
      const hourId = id * 100 + weekday * 10 + index;
      return { id: hourId, timesheetsId: id, openingDaysId: openingDays.id, openingDays, startTime, endTime };
    }),
  );
  // The start moves along with today and there is no end date, so the timesheet is in force at
  // whatever time it is read.
  const since = atBelgianTime(dayAfter(-365), '00:00');
  return [
    { id, agenciesId: id, meetingPlacesId: null, effectiveDate: since, startDate: since, endDate: null, openingHours },
  ];
}
