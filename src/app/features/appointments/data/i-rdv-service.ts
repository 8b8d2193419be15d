/*
 * Reads agencies, subjects, free slots and meetings from the appointment system, books and cancels
 * meetings there, and keeps the draft of the booking in progress. Readings go through `list`,
 * which maps the answer, and orders through `post`, which reduces it to `true`. The draft lives in
 * MemberState; the getters and setters reach it through `getIrdv` and `change`. The requests never
 * read the draft: callers pass in what a request needs, and clear the draft themselves afterwards.
 * Nothing is sent before a caller subscribes, and each subscription sends the request again.
 */
import { HttpClient, HttpContext } from '@angular/common/http';
import { Injectable, inject } from '@angular/core';
import { type Observable, map } from 'rxjs';
import { ConstantsService } from '@core/config/constants-service';
import { buildAddress } from '@core/gateway/build-address';
import { ACCEPT_JSON, JSON_HEADERS } from '@core/gateway/json-headers';
import { IS_SILENT } from '@core/gateway/silence';
import type { Availability } from '@core/model/appointment/availability';
import type { IrdvAgency } from '@core/model/appointment/irdv-agency';
import { IrdvMapper } from '@core/model/appointment/irdv-mapper';
import { type Meeting, MeetingContactType } from '@core/model/appointment/meeting';
import type { SubjectMeeting } from '@core/model/appointment/subject-meeting';
import type { UserMeeting } from '@core/model/appointment/user-meeting';
import { type Dto, mapEach } from '@core/model/readers';
import { momentOf } from '@core/rules/belgian-time';
import { MemberState } from '@core/store/member-state';
import { type IrdvBookingDraft, type MeetingDetails, emptyDraft } from './irdv-booking-draft';

/**
 * Taken from the signature of `buildAddress`, so that the queries built here follow any change to
 * it.
 */
type Query = Parameters<typeof buildAddress>[2];

/** What the appointment system expects in every booking that comes from the app. */
const BOOKED_IN_APP = { contactType: 1, origins: 3 };

/**
 * The appointment system at the gateway, and the booking in progress. Failures reach the caller unchanged.
 *
 * All pages of one booking share its draft, which the setters change in place.
 */
@Injectable({ providedIn: 'root' })
export class IRdvService {
  private readonly http = inject(HttpClient);
  private readonly constantsService = inject(ConstantsService);
  private readonly draft = inject(MemberState).value<IrdvBookingDraft>('irdv', { isSubject: true });

  /**
   * These fields hold functions, not values. Each one looks up the draft when it is called, so it
   * also works after `resetValues` or `openMeeting` has put another draft in place.
   */
  readonly getNiss = this.getter('niss');
  readonly setNiss = this.setter('niss');
  readonly getName = this.getter('name');
  readonly setName = this.setter('name');
  readonly getFirstname = this.getter('firstname');
  readonly setFirstname = this.setter('firstname');
  readonly getMail = this.getter('mail');
  readonly setMail = this.setter('mail');
  readonly getMobile = this.getter('mobile');
  readonly setMobile = this.setter('mobile');
  readonly getFederationId = this.getter('federationId');
  readonly setFederationId = this.setter('federationId');
  readonly getMeetingType = this.getter('meetingType');
  readonly setMeetingType = this.setter('meetingType');
  readonly getSubjectMeetingId = this.getter('subjectMeetingId');
  readonly setSubjectMeetingId = this.setter('subjectMeetingId');
  readonly getComment = this.getter('comment');
  readonly setComment = this.setter('comment');
  readonly getAvailabilities = this.getter('availabilities');
  readonly setAvailabilities = this.setter('availabilities');
  readonly getStartDate = this.getter('startDate');
  readonly setStartDate = this.setter('startDate');
  readonly getEndDate = this.getter('endDate');
  readonly setEndDate = this.setter('endDate');
  readonly getAvailabilitiesIds = this.getter('availabilitiesIds');
  readonly setAvailabilitiesIds = this.setter('availabilitiesIds');
  readonly getMeetingPlaceId = this.getter('meetingPlaceId');
  readonly setMeetingPlaceId = this.setter('meetingPlaceId');
  readonly getMeetingDetails = this.getter('meetingDetails');
  readonly setMeetingDetails = this.setter('meetingDetails');

  getIrdv(): IrdvBookingDraft {
    // An empty draft made here is not stored yet. Changing the returned object directly would then
    // be lost, unless it is handed to `setIrdv`, as `change` does.
    return this.draft.get() ?? emptyDraft();
  }

  setIrdv(draft: IrdvBookingDraft): void {
    this.draft.set(draft);
  }

  resetValues(): void {
    this.setIrdv(emptyDraft());
  }

  /** Begins a new draft, so that a booking in progress on the pages below replaces no other meeting. */
  openMeeting(meetingDetails: MeetingDetails): void {
    // The spread starts from empty fields, so the member's name, contact details and slot from an
    // earlier booking are gone as well.
    this.setIrdv({ ...emptyDraft(), meetingDetails });
  }

  /** For a slot that has been taken, or that belongs to another agency than the chosen one. */
  forgetSlot(): void {
    // The keys must be present with the value undefined: `Object.assign` copies them and so erases
    // the old slot, whereas a key left out would keep its old value. The subject, the meeting type
    // and the list of availabilities stay.
    this.change({ startDate: undefined, endDate: undefined, availabilitiesIds: [], meetingPlaceId: undefined });
  }

  /** The slots of a call or a video meeting belong to the member's federation, not to an agency. */
  isRemoteMeeting(): boolean {
    // A draft without a meeting type counts as not remote.
    const type = this.getMeetingType();
    return type === MeetingContactType.callback || type === MeetingContactType.video;
  }

  getAgencies(areaName?: string): Observable<IrdvAgency[]> {
    // An empty area name counts as none, so a cleared search field asks for the same agencies as
    // no search at all.
    const query = { 'areas-name': areaName || undefined, 'is-active': true, 'not-for-physical-rdv': false };
    return this.list('agencies', query, IrdvMapper.irdvAgencyDtoToAgency);
  }

  getPresentialAvailabilities(agencyId: number, subjectId: number | undefined): Observable<Availability[]> {
    // Slots at an agency are looked up by the agency's id, and the type is fixed to a meeting in
    // person.
    return this.availabilities({ 'agencies-id': agencyId }, MeetingContactType.presential, subjectId);
  }

  getRemoteAvailabilities(
    federation: number | null,
    meetingType: MeetingContactType,
    subjectId: number | undefined,
  ): Observable<Availability[]> {
    // Here the federation takes the place of the agency as owner of the slots. The caller chooses
    // between a call and a video meeting.
    return this.availabilities({ oa: federation }, meetingType, subjectId);
  }

  /** The failure of a silent reading opens no error card. */
  getMeetings({ isSilent = false } = {}): Observable<UserMeeting[]> {
    // The context travels with the request inside the app and is not sent to the gateway. It is
    // created for each call, so one silent reading cannot silence another.
    return this.list('meetings', {}, IrdvMapper.IMeetingDtoToUserMeeting, new HttpContext().set(IS_SILENT, isSilent));
  }

  getSubjectMeetings(): Observable<SubjectMeeting[]> {
    return this.list('subject-meetings', { 'is-member-subject': 1 }, IrdvMapper.subjectMeetingsDtoToSubjectMeetings);
  }

  /**
   * Translates the app's field names into those of the gateway, such as `rdvType` into `typeRdv`
   * and `federationNumber` into `oa`. When a meeting is being moved, this books the new one only;
   * the old one remains until `cancelMeeting` is called with its id.
   */
  createMeeting(meeting: Meeting): Observable<true> {
    return this.post(['meetings'], {
      ...BOOKED_IN_APP,
      niss: meeting.niss,
      name: meeting.name,
      firstname: meeting.firstname,
      meetingPlacesId: meeting.meetingPlaceId,
      contactReference: meeting.contactReference,
      contactMail: meeting.contactMail,
      contactPhone: meeting.contactPhone,
      startDateTime: momentOf(meeting.startDate).toISOString(),
      endDateTime: momentOf(meeting.endDate).toISOString(),
      comment: meeting.comment,
      typeRdv: meeting.rdvType,
      oa: meeting.federationNumber,
      subjectMeetings: meeting.subjectMeetings,
      availabilitiesIds: meeting.availabilitiesIds,
    });
  }

  cancelMeeting(id: number): Observable<true> {
    return this.post(['meetings', 'cancel'], { id });
  }

  private availabilities(owner: Query, type: MeetingContactType, subjectId?: number): Observable<Availability[]> {
    // The owner is either an agency or a federation; the type and the subject are added to both in
    // the same way.
    const query = { ...owner, 'type-rdv': type, 'subject-meetings-id': subjectId };
    return this.list('availabilities', query, IrdvMapper.availabilityDtoToAvailability);
  }

  private list<T>(path: string, query: Query, mapper: (dto: Dto) => T | undefined, context?: HttpContext) {
    return this.http
      .get(this.address([path], query), { headers: ACCEPT_JSON, context })
      .pipe(map(answer => mapEach<T>(answer, mapper, 'IRdvService')));
  }

  private post(segments: string[], body: object): Observable<true> {
    // The content of the answer is dropped: `true` means that the request succeeded. A failure
    // passes by the `map` and reaches the subscriber as an error.
    return this.http.post(this.address(segments), body, { headers: JSON_HEADERS }).pipe(map(() => true));
  }

  private address(segments: string[], query?: Query): string {
    return buildAddress(this.constantsService.configuration.DATA_POWER_URL, ['v1', 'irdv', ...segments], query);
  }

  /**
   * The type parameter ties each getter to its own field, so `getStartDate` returns a date or
   * undefined and not a union of all field types.
   */
  private getter<Field extends keyof IrdvBookingDraft>(field: Field) {
    return () => this.getIrdv()[field];
  }

  private setter<Field extends keyof IrdvBookingDraft>(field: Field) {
    return (value: IrdvBookingDraft[Field]) => this.change({ [field]: value });
  }

  private change(values: Partial<IrdvBookingDraft>): void {
    // The same object is changed and stored again, so a page that holds the draft sees the new
    // values at once. Storing is needed too: when there was no draft, `getIrdv` has just made one
    // that nobody else holds.
    this.setIrdv(Object.assign(this.getIrdv(), values));
  }
}
