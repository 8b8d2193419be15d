import { HttpClient } from '@angular/common/http';
import { Injectable, inject } from '@angular/core';
import { type Observable, filter, forkJoin, map, switchMap, takeUntil, tap } from 'rxjs';
import { ConstantsService } from '@core/config/constants-service';
import { CachingService, MEMBERS_URLS } from '@core/gateway/caching-service';
import { ACCEPT_JSON, JSON_REQUEST } from '@core/gateway/json-headers';
import { type ContactData, ContactDataType } from '@core/model/member/contact-data';
import { ContactDataMapper } from '@core/model/member/contact-data-mapper';
import type { EuropeanCard } from '@core/model/member/european-card';
import type { MemberData } from '@core/model/member/member-data';
import { MemberMapper } from '@core/model/member/member-mapper';
import { type Dto, dateOrAbsent, mapEach, unwrap } from '@core/model/readers';
import { buildAddress } from '@core/gateway/build-address';
import { belgianNow, momentOf } from '@core/rules/belgian-time';
import { CurrentUserService } from '@core/store/current-user-service';
import { MemberState } from '@core/store/member-state';
import { ACCESS_PERSISTANT_MEMORY_SHARED_SERVICE } from '@core/store/access-persistant-memory-shared-service';
import { type AgreementAnswer, KeloAccountService } from './kelo-account-service';

type Query = Parameters<typeof buildAddress>[2];

type MemberContacts = Partial<Record<'email' | 'mobile' | 'phone', ContactData>>;

/** The member file at the gateway. Failures reach the caller unchanged. */
@Injectable({ providedIn: 'root' })
export class MembersService {
  private readonly http = inject(HttpClient);
  private readonly constantsService = inject(ConstantsService);
  private readonly cachingService = inject(CachingService);
  private readonly keloAccountService = inject(KeloAccountService);
  private readonly accessPersistantMemoryService = inject(ACCESS_PERSISTANT_MEMORY_SHARED_SERVICE);
  private readonly currentUserService = inject(CurrentUserService);
  private readonly memberState = inject(MemberState);

  /** A member with their family. */
  getAllMemberInformation(niss: string): Observable<MemberData> {
    return forkJoin([this.getPersonalMemberInformation(niss), this.retrieveAllMembers()]).pipe(
      map(([member, family]) => {
        if (!member) {
          throw 'Error getting user information - getMember()';
        }
        if (family.length === 0) {
          throw 'Error no members - retrieveAllMembers()';
        }
        return withFamily(member, family);
      }),
    );
  }

  /** The same, but the family is asked only after the member has answered, and neither answer is required. */
  getMemberWithPACH(niss: string): Observable<MemberData | undefined> {
    return this.getPersonalMemberInformation(niss).pipe(
      switchMap(member => this.retrieveAllMembers().pipe(map(family => member && withFamily(member, family)))),
    );
  }

  getPersonalMemberInformation(niss: string): Observable<MemberData | undefined> {
    return this.readMember(['v2', 'members', niss]);
  }

  /** The signed-in member. */
  getMemberDetails(): Observable<MemberData | undefined> {
    return this.readMember(['v2', 'members-details']);
  }

  /** The family as the gateway sends it. */
  getAllMembers(): Observable<unknown> {
    return this.http.get(this.address(['v2', 'members']), JSON_REQUEST);
  }

  /** The signed-in member first. */
  retrieveAllMembers(): Observable<MemberData[]> {
    return this.getAllMembers().pipe(
      map(answer => mapEach(unwrap(answer, 'members', 'member'), MemberMapper.memberDtoToMemberData, 'MembersService')),
    );
  }

  /** The end is an instant, not a day: a card that ends today at midnight has expired. */
  isCeamCardActive({ ceamExpirationDate }: MemberData): boolean {
    return !!ceamExpirationDate && ceamExpirationDate >= belgianNow();
  }

  /** The member's European health-insurance cards. */
  getCeamCardByNiss(niss: string): Observable<EuropeanCard[]> {
    return this.http.get(this.address(['v2', 'members', niss, 'europeancards']), { headers: ACCEPT_JSON }).pipe(
      map(answer => unwrap(answer, 'europeanCards', 'europeanCard')),
      map(cards => mapEach(cards, MemberMapper.getEuropeanCardDtoResponseToEuropeanCard, 'MembersService')),
    );
  }

  /** With a type, that contact if the answer holds it alone. Without one, the last contact of each type. */
  getContactData(niss: string, type?: ContactDataType): Observable<ContactData | MemberContacts | undefined> {
    return this.http.get(this.contacts(niss, { type }), { headers: ACCEPT_JSON }).pipe(
      map(answer => unwrap(answer, 'contacts', 'contact')),
      map(list => mapEach(list, ContactDataMapper.contactDataDtoToContactData, 'MembersService')),
      map(contacts => (type ? onlyContact(contacts, type) : contactsByType(contacts))),
    );
  }

  /** Records the member's consent to the electronic exchange of health data. */
  eConsent(niss: string, giveConsent: boolean, date: Date): Observable<unknown> {
    const address = this.address(['v1', 'members', niss, 'econsent']);
    return this.http.put(address, { eConsent: { giveConsent, date: momentOf(date) } }, JSON_REQUEST);
  }

  addContactData(niss: string, type: ContactDataType, value: string): Observable<true> {
    return this.changeContactData(this.http.post(this.contacts(niss), { contact: { type, value } }, JSON_REQUEST));
  }

  updateContactData(niss: string, type: ContactDataType, value: string): Observable<true> {
    return this.changeContactData(this.http.put(this.contacts(niss), { contact: { type, value } }, JSON_REQUEST));
  }

  /** A telephone number; an e-mail address is only ever replaced. */
  deleteContactData(niss: string, type: ContactDataType.mobile | ContactDataType.phone): Observable<true> {
    return this.changeContactData(this.http.delete(this.contacts(niss, { type }), JSON_REQUEST));
  }

  /** The home tiles of the signed-in member and of their family, or of the members named. */
  homeTilesMobile(nissNumbers?: string): Observable<unknown> {
    return this.homeTiles(this.constantsService.configuration.DATA_POWER_URL, nissNumbers);
  }

  /** The same for the web portal. */
  homeTilesPortal(nissNumbers?: string): Observable<unknown> {
    return this.homeTiles(this.constantsService.configuration.DATA_POWER_URL_WAL, nissNumbers);
  }

  /** The gateway answers with a new access token. If the token or the date is missing, nothing is stored or emitted. */
  acceptTermsAndConditions(niss: string): Observable<AgreementAnswer> {
    return this.keloAccountService.putAgreementDate(niss).pipe(
      filter(answer => !!answer?.token && !!agreementDateOf(answer)),
      switchMap(answer =>
        // The refresh token stays the one that is stored.
        this.accessPersistantMemoryService
          .saveTokensInMemory({ accessToken: answer.token!, refreshToken: null })
          .pipe(map(() => answer)),
      ),
      tap(answer => {
        const agreementDate = dateOrAbsent(agreementDateOf(answer));
        this.currentUserService.setUser(Object.assign(this.currentUserService.getUser()!, { agreementDate }));
      }),
      takeUntil(this.memberState.sessionEnd),
    );
  }

  private readMember(segments: string[]): Observable<MemberData | undefined> {
    return this.http
      .get<Dto | null>(this.address(segments), JSON_REQUEST)
      .pipe(map(answer => MemberMapper.memberDtoToMemberData(answer?.member)));
  }

  private homeTiles(base: string, nissNumbers?: string): Observable<unknown> {
    return this.http.get(buildAddress(base, ['v1', 'hometiles'], { 'niss-numbers': nissNumbers }), {
      headers: ACCEPT_JSON,
    });
  }

  private changeContactData(change: Observable<unknown>): Observable<true> {
    return change.pipe(
      this.cachingService.invalidateAround(MEMBERS_URLS),
      map(() => true),
    );
  }

  private contacts(niss: string, query?: Query): string {
    return this.address(['v3', 'members', niss, 'contacts'], query);
  }

  private address(segments: string[], query?: Query): string {
    return buildAddress(this.constantsService.configuration.DATA_POWER_URL, segments, query);
  }
}

/**
 * The family list begins with the signed-in account's own entry. Only the entries of that list are sure to have the end
 * of the European card and the employment status.
 */
function withFamily(member: MemberData, family: MemberData[]): MemberData {
  const { ceamExpirationDate, employmentStatus } = family.find(({ userId }) => userId === member.userId) ?? member;
  const dependentMembers = family.slice(1).filter(({ userId }) => userId !== member.userId);
  return { ...member, ceamExpirationDate, employmentStatus, dependentMembers };
}

function onlyContact(contacts: ContactData[], type: ContactDataType): ContactData | undefined {
  return contacts.length === 1 && contacts[0].type === type ? contacts[0] : undefined;
}

function contactsByType(contacts: ContactData[]): MemberContacts | undefined {
  const last = (wanted: ContactDataType) => contacts.filter(({ type }) => type === wanted).at(-1);
  return contacts.length > 0
    ? { email: last(ContactDataType.email), mobile: last(ContactDataType.mobile), phone: last(ContactDataType.phone) }
    : undefined;
}

function agreementDateOf({ agreementdate, agreementDate }: AgreementAnswer): string | undefined {
  return agreementdate || agreementDate;
}
