/*
 * Checks the booking rules at two levels. The first blocks feed handmade values to pure functions
 * that build subjects, slots, comments and rows. The last block runs the injected services in a
 * signed-in test app, whose gateway can be given an answer and asked which requests it received.
 * There the order of calls matters, because a booking made earlier in a test decides how the next
 * one ends.
 */
import { TestBed } from '@angular/core/testing';
import { firstValueFrom } from 'rxjs';
import type { Availability } from '@core/model/appointment/availability';
import type { IrdvAgency } from '@core/model/appointment/irdv-agency';
import type { Meeting } from '@core/model/appointment/meeting';
import type { UserMeeting } from '@core/model/appointment/user-meeting';
import { ContactDataType } from '@core/model/member/contact-data';
import type { MemberData } from '@core/model/member/member-data';
import { CurrentUserService } from '@core/store/current-user-service';
import { MemberState } from '@core/store/member-state';
import { useSignedInApp } from '@testing/test-session';
import { channelItems, meetingOf } from './booking';
import { BookingService } from './booking-service';
import { IRdvService } from './i-rdv-service';
import { IcasService } from './icas-service';
import { emptyDraft } from './irdv-booking-draft';
import { comingMeetingRows, meetingDetailsGroups } from './meeting-records';
import { freeDays, hoursOf } from './slots';
import { offeredSubjects, subjectItem } from './subject-items';

describe('the subjects on offer', () => {
  it('are the active ones but the free text, and then the social service', () => {
    // Subject 60 is active and still has to be absent. Subject 26 has the number 1 as its flag,
    // not `true`, and is dropped too.
    const subjects = [
      { id: 29, name: 'Soins <b>', isActive: true },
      { id: 60, name: 'Autre', isActive: true },
      { id: 26, name: 'BIM', isActive: 1 },
    ];
    // `toMatchObject` also compares the length of an array, so a third subject would fail here.
    // The name with a tag must come out escaped.
    expect(offeredSubjects(subjects, 'Service social').map(subjectItem)).toMatchObject([
      { value: 29, text: 'Soins &lt;b&gt;', picto: expect.stringContaining('help_alt') },
      { value: 900, text: 'Service social', picto: expect.stringContaining('social') },
    ]);
  });
});

describe('free slots', () => {
  // Months count from 0, so 2 is March. The dates are in local time, like the calendar days they
  // are compared with.
  const at = (day: number, hour = 0, minute = 0) => new Date(2030, 2, day, hour, minute);
  const slot = (startDate: Date | null) => ({ startDate, endDate: at(31), meetingPlaceId: 1, availabilitiesIds: [1] });
  // The 12th stands before the 5th to test the sorting, and the 5th has 1:00 as its hour to test
  // that only the day counts. A null date and an invalid date stand for records without a usable
  // day.
  const availabilities: Availability[] = [
    { occurenceDate: at(12), groupedAvailabilities: [] },
    { occurenceDate: null, groupedAvailabilities: [slot(at(1, 8))] },
    { occurenceDate: new Date('?'), groupedAvailabilities: [] },
    { occurenceDate: at(5, 1), groupedAvailabilities: [slot(at(5, 9, 5)), slot(null), slot(at(5, 14))] },
  ];

  it('give the calendar the days that have a date, in order', () => {
    // 5 March 1:00 becomes midnight of that day, and the two records without a usable date vanish.
    expect(freeDays(availabilities)).toEqual([at(5), at(12)]);
  });

  // On the 5th the slot without a start is skipped and 9:05 gets a leading zero. The 12th has no
  // slots, so its single item is the message that there are no hours.
  it.each([
    [5, ['09:05', '14:00']],
    [12, ['RENDEZVOUS.NO-HOURS-AVAILABLE']],
  ])('belong to the calendar day, whatever the hour of its date (%i March)', (day, texts) => {
    expect(hoursOf(at(day), availabilities).selectItemsData!.map(({ text }) => text)).toEqual(texts);
  });
});

describe('the meeting to book', () => {
  const draft = { ...emptyDraft(), startDate: new Date(), endDate: new Date() };

  // An unknown part disappears together with its label and separator. An empty address counts as
  // unknown, both in the comment and among the channels. The comment puts the mail first, the
  // channels put the mobile first.
  it.each([
    [
      { email: 'a@b.be', mobile: '0470' },
      'Dos',
      'Mail : a@b.be - Mobile : 0470 - Commentaire : Dos',
      ['mobile', 'email'],
    ],
    [{ mobile: '0470' }, '', 'Mobile : 0470', ['mobile']],
    [{ email: '' }, 'Dos', 'Commentaire : Dos', []],
  ])('passes on what is known of %j', (contactData, comment, expected, channels) => {
    // The cast lets a case hold just the contact fields that matter to it.
    const member = contactData as MemberData;
    expect(meetingOf({ ...draft, comment }, member, ContactDataType.email)!.comment).toBe(expected);
    expect(channelItems(member).map(({ value }) => value)).toEqual(channels);
  });
});

describe('the rows of the hub', () => {
  it('list only scheduled meetings that are still to come, also at an unknown agency', () => {
    // Meeting 1 is past, 2 has another status and 5 has an invalid date, so 3 and 4 remain. The
    // far year keeps them in the future whenever the test runs.
    const meetings = [
      { id: 1, date: new Date('2001-03-05T09:05:00'), meetingStatus: 1, agenceId: 7 },
      { id: 2, date: new Date('2099-03-05T09:05:00'), meetingStatus: 3, agenceId: 7 },
      { id: 3, date: new Date('2099-03-05T09:05:00'), meetingStatus: 1, agenceId: 7 },
      { id: 4, date: new Date('2099-03-02T14:00:00'), meetingStatus: 1, agenceId: 8 },
      { id: 5, date: new Date('bientôt'), meetingStatus: 1, agenceId: 7 },
    ] as UserMeeting[];
    // The rows keep the order of the input: 5 March stays before 2 March. Agency 8 is not in the
    // list, which empties the description but does not remove the row.
    expect(comingMeetingRows(meetings, [{ id: 7, name: 'A & B', address: 'Rue 1' } as IrdvAgency])).toMatchObject([
      { text: 'Jeudi 5 mars 2099', rightInfo: '9:05', description: 'A &amp; B Rue 1' },
      { text: 'Lundi 2 mars 2099', rightInfo: '14:00', description: '' },
    ]);
  });
});

it.each([
  ['an agency', 'Namur', ['IRDV.RDV-DETAILS.DIVIDER-1', 'IRDV.RDV-DETAILS.DIVIDER-3']],
  ['an unknown agency', '', ['IRDV.RDV-DETAILS.DIVIDER-3']],
])('the details of a meeting at %s have no empty group', (_, agency, titles) => {
  // `agencyDescription` is empty in both cases, so the name of the agency alone decides whether
  // the first group appears.
  const details = { id: 1, agency, agencyDescription: '', subjectMeetingId: 4, date: new Date() };
  const groups = meetingDetailsGroups(details, { text: '' });
  expect(groups.map(({ dividerTitle }) => dividerTitle)).toEqual(titles);
});

describe('at the gateway', () => {
  const gateway = useSignedInApp();

  // Takes the first slot of the first day on offer, so the gateway must offer at least one. The
  // meeting is built for the signed-in user, as the booking needs a real member.
  async function freeMeeting(): Promise<Meeting> {
    const [day] = await firstValueFrom(TestBed.inject(IRdvService).getPresentialAvailabilities(101, 28));
    const { startDate, endDate } = day.groupedAvailabilities[0];
    const draft = {
      ...emptyDraft(),
      startDate: startDate!,
      endDate: endDate!,
      meetingPlaceId: 101,
      subjectMeetingId: 28,
    };
    return meetingOf(draft, TestBed.inject(CurrentUserService).getUser()!, ContactDataType.email)!;
  }

  // In the "late" case the list read as `before` already holds the meeting, so it does not count
  // as newly arrived. In the "unread" case `before` is null, and without a list to compare with
  // nothing can be called new.
  it.each([
    ['was there before', 'late'],
    ['cannot be told from an older one', 'unread'],
  ])('a refused booking stays refused when the same meeting %s', async (_, reading) => {
    const [service, meeting] = [TestBed.inject(BookingService), await freeMeeting()];
    // This first booking takes the slot, which is why the same meeting is refused when `book`
    // sends it again.
    await firstValueFrom(TestBed.inject(IRdvService).createMeeting(meeting));
    // Must come after the first booking, or the meeting would look new and the refusal would be
    // taken for a success. The promise is not awaited here, because `book` awaits it itself.
    const before = reading === 'late' ? service.readScheduledMeetings() : Promise.resolve(null);
    // The original refusal has to come through unchanged, not an error from the second reading.
    await expect(firstValueFrom(service.book(meeting, before, 7003))).rejects.toMatchObject({
      moreInformation: { httpCode: '410' },
    });
    // 7003 is the meeting to be replaced. A failed booking must leave it alone, or the member
    // would end up with neither.
    expect(await gateway.requests(/cancel/)).toEqual([]);
  });

  it('only places whose flag is the number 1 are listed', async () => {
    // The ids follow the index: 1 has the flag 1, 2 has 0, 3 has `true` and 4 has none. Only the
    // first may remain.
    const body = [1, 0, true, undefined].map((isActive, index) => ({ id: index + 1, isActive }));
    // The added null checks that an empty record in the answer does not break the filter.
    await gateway.answer({ match: 'sites-or-services', body: [...body, null] });
    expect(await firstValueFrom(TestBed.inject(IcasService).getSitesOrServices(1))).toMatchObject([{ id: 1 }]);
  });

  it('the types of places are listed all together, or one by its id', async () => {
    // Without an argument the id is undefined, which asks for the whole list. With an id the
    // result is still a list, of one entry.
    const ids = async (id?: number) =>
      (await firstValueFrom(TestBed.inject(IcasService).getAssignmentTypes(id))).map(type => type.id);
    expect([await ids(), await ids(4)]).toEqual([[1, 3, 4, 5, 6], [4]]);
  });

  it("an area's name cannot add a parameter to the query", async () => {
    await firstValueFrom(TestBed.inject(IRdvService).getAgencies('Namur&x=1'));
    await firstValueFrom(TestBed.inject(IcasService).getSitesOrServices(1, 'Namur&x=1'));
    // Only the query is compared. Unencoded, the name would end at "Namur" and `x=1` would become
    // a parameter of its own.
    expect((await gateway.requests(/areas-name/)).map(({ address }) => address.split('?')[1])).toEqual([
      'areas-name=Namur%26x%3D1&is-active=true&not-for-physical-rdv=false',
      'assignment-types-id=1&areas-name=Namur%26x%3D1',
    ]);
  });

  it("the draft keeps the member's data until it is reset", () => {
    const draft = TestBed.inject(IRdvService);
    // A function, so that each call reads the draft again and the second check does not see old
    // values.
    const read = () => [
      draft.getNiss(),
      draft.getName(),
      draft.getFirstname(),
      draft.getMail(),
      draft.getMobile(),
      draft.getFederationId(),
    ];
    draft.setNiss('1');
    draft.setName('Dupont');
    draft.setFirstname('Anne');
    draft.setMail('a@b.be');
    draft.setMobile('0470');
    draft.setFederationId(319);
    expect(read()).toEqual(['1', 'Dupont', 'Anne', 'a@b.be', '0470', 319]);
    draft.resetValues();
    // The texts go back to empty strings, but the federation goes back to undefined.
    expect(read()).toEqual(['', '', '', '', '', undefined]);
  });

  it('the sign-off forgets the booking and the opened place', () => {
    const [iRdvService, icasService] = [TestBed.inject(IRdvService), TestBed.inject(IcasService)];
    iRdvService.setComment('Mon dos');
    icasService.setAssignmentType(4);
    // Neither service is reset directly: clearing the member's state has to reach both of them.
    TestBed.inject(MemberState).clearAll();
    expect([iRdvService.getIrdv(), icasService.getAssignmentType()]).toEqual([emptyDraft(), null]);
  });
});
