/*
 * Offers free slots, books them, and lists or cancels meetings. Slots are not stored: they are
 * computed from fixed days and hours, minus those that scheduled meetings occupy. Meetings keep
 * their day as a number of working days rather than a date, and startOf turns it into a moment
 * each time it is read.
 */
import { addMinutes } from 'date-fns';
import type { FastifyInstance } from 'fastify';
import { MAIN } from '../bases';
import { atBelgianTime, workingDayAfter } from '../belgian-time';
import meetingsFile from '../data/meetings.json' with { type: 'json' };
import { memberOfFamily } from './callers';
import { GatewayFailure } from './failures';
import { PLACES } from './places';

interface Booking {
  niss: string;
  /** The agency, or 0 for a call. */
  meetingPlacesId: number;
  startDateTime: string;
  subjectMeetings: number;
}

const [SCHEDULED, CANCELLED] = [1, 3];
const NO_AGENCY = 0;
const HOURS = ['09:00', '09:30', '10:15', '11:00', '13:30', '14:00', '15:15', '16:00'];
const SLOT_MINUTES = 30;
/** Working days after today. */
const FREE_DAYS = [2, 3, 4, 5, 7, 8, 9, 10, 11, 14];

/** The appointment system. A scheduled meeting takes its slot away, and a second booking of that slot is refused. */
export async function meetings(app: FastifyInstance): Promise<void> {
  const address = `${MAIN}v1/irdv`;
  // Fetched anew on each call, so that freeSlots sees the bookings and cancellations made since.
  const booked = () => app.data.of(meetingsFile).meetings;
  const freeSlots = (agency: number) =>
    slotsOf(agency).filter(
      ({ inWorkingDays, time }) =>
        !booked().some(
          one =>
            one.status === SCHEDULED &&
            one.agency === agency &&
            one.inWorkingDays === inWorkingDays &&
            one.time === time,
        ),
    );

  app.get(`${address}/agencies`, async () =>
    PLACES.filter(({ bookings }) => bookings).map(
      ({ id, name, address, zipcode, locality, phone, longitude, latitude }) => ({
        ...{ id, name, address, zipcode, locality, phone, longitude, latitude },
        email: null,
        isActive: 1,
      }),
    ),
  );

  app.get(`${address}/subject-meetings`, async () => meetingsFile.subjects);

  app.get<{ Querystring: { 'agencies-id'?: string } }>(`${address}/availabilities`, async ({ query }) => {
    const agency = Number(query['agencies-id'] ?? NO_AGENCY);
    const slots = freeSlots(agency);
    // The set keeps the order of FREE_DAYS, and a fully booked day does not appear. The
    // availability id packs three values: agency 12, day 3 and 10:15, at index 2, give 120000 +
    // 300 + 2 = 120302.
    return [...new Set(slots.map(slot => slot.inWorkingDays))].map(day => ({
      occurenceDate: atBelgianTime(workingDayAfter(day), '00:00'),
      groupedAvailabilities: slots
        .filter(slot => slot.inWorkingDays === day)
        .map(slot => ({
          startDateTime: startOf(slot),
          endDateTime: addMinutes(startOf(slot), SLOT_MINUTES).toISOString(),
          meetingPlacesId: deskOf(agency),
          availabilitiesIds: [agency * 10_000 + day * 100 + HOURS.indexOf(slot.time)],
        })),
    }));
  });

  app.get(`${address}/meetings`, async ({ session }) =>
    booked()
      .filter(({ bookedBy }) => bookedBy === session.niss)
      .map(meeting => ({
        id: meeting.id,
        startDateTime: startOf(meeting),
        subjectMeetingsId: meeting.subject,
        meetingPlacesId: deskOf(meeting.agency),
        agenciesId: meeting.agency,
        status: { id: meeting.status },
      }))
      .sort((a, b) => Date.parse(a.startDateTime) - Date.parse(b.startDateTime)),
  );

  app.post<{ Body: Booking }>(`${address}/meetings`, async request => {
    // In a booking meetingPlacesId is the id of the agency, unlike in the answers, where it is the
    // desk from deskOf.
    const { niss, meetingPlacesId: agency, startDateTime, subjectMeetings: subject } = request.body;
    memberOfFamily(request, niss);
    // Moments are compared, not texts, so the same time written with another offset still matches.
    // A time outside the offered slots is refused just like a taken one.
    const slot = freeSlots(agency).find(one => Date.parse(startOf(one)) === Date.parse(startDateTime));
    if (!slot) {
      throw new GatewayFailure(410, 'SLOT_GONE', 'This slot is no longer available', 'availabilitiesIds');
    }
    // Needs at least one meeting in the list, as the maximum of nothing is -Infinity. Cancelled
    // meetings stay in it, so their ids are not given out again.
    const id = Math.max(...booked().map(meeting => meeting.id)) + 1;
    booked().push({ id, bookedBy: request.session.niss, ...slot, subject, agency, status: SCHEDULED });
    return { id };
  });

  app.post<{ Body: { id: number } }>(`${address}/meetings/cancel`, async ({ body, session }) => {
    const meeting = booked().find(({ id, bookedBy }) => id === body.id && bookedBy === session.niss);
    if (!meeting) {
      throw new GatewayFailure(404, 'NOT_FOUND', 'No such meeting', 'id');
    }
    // The meeting remains listed with its new status, and since freeSlots looks only at scheduled
    // ones, its slot is free again.
    meeting.status = CANCELLED;
    return {};
  });
}

function slotsOf(agency: number) {
  // The agencies route lists a place with any value in bookings, but only "open" yields slots, so
  // a listed agency may have none.
  const isOpen = agency === NO_AGENCY || PLACES.some(({ id, bookings }) => id === agency && bookings === 'open');
  return isOpen ? FREE_DAYS.flatMap(inWorkingDays => HOURS.map(time => ({ inWorkingDays, time }))) : [];
}

function startOf({ inWorkingDays, time }: { inWorkingDays: number; time: string }): string {
  return atBelgianTime(workingDayAfter(inWorkingDays), time);
}

/** A meeting place is a desk inside an agency, and has an id of its own. */
function deskOf(agency: number): number {
  // Agency 12 has desk 9012, and a call, with agency 0, gets 9000.
  return 9000 + agency;
}
