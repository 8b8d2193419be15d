import { Injectable, inject } from '@angular/core';
import { MobileDataService } from '../device/mobile-data-service';
import type { NewCommunicationContent, UrgentCommunicationContent } from '../model/home-tile/communication';
import type { LifeEvent } from '../model/home-tile/life-event';
import type { MemberData } from '../model/member/member-data';
import type { CurrentUser } from './current-user';
import { MemberState } from './member-state';

/** The signed-in member, the member whose data is on screen, and what the home page has opened for them. */
@Injectable({ providedIn: 'root' })
export class CurrentUserService {
  private readonly mobileDataService = inject(MobileDataService);
  private readonly memberState = inject(MemberState);

  private readonly user = this.memberState.value<CurrentUser>('current-user', {
    toStored: user => this.withoutTokensOnDevice(user),
  });
  /** Only the number is kept, so that going back to an earlier page never brings back an older record. */
  private readonly selectedNiss = this.memberState.value<string>('selected-member', { isSubject: true });
  private readonly lifeEvents = this.memberState.value<LifeEvent[]>('life-events');
  private readonly lifeEvent = this.memberState.value<LifeEvent>('life-event', { isSubject: true });
  private readonly urgentCommunication = this.memberState.value<UrgentCommunicationContent>('urgent-communication', {
    isSubject: true,
  });
  private readonly newCommunication = this.memberState.value<NewCommunicationContent>('new-communication', {
    isSubject: true,
  });

  getUser(): CurrentUser | null {
    return this.user.get();
  }

  /** Only `resetValues` can clear the user. */
  setUser(user: CurrentUser | null | undefined): void {
    if (user) {
      this.user.set(user);
    }
  }

  /** The record of the user or of one of their dependants: the same one that `getUser` gives. */
  getSelectedMember(): MemberData | null {
    return this.getMemberByNiss(this.selectedNiss.get() ?? '') ?? null;
  }

  /** Only `resetValues` can clear the selection. */
  setSelectedMember(member: Pick<MemberData, 'userId'> | null | undefined): void {
    if (member) {
      this.selectedNiss.set(member.userId);
    }
  }

  /**
   * Lays what was just read or changed over the record of this member of the family. A late answer never selects another
   * member, but with nobody selected, this one becomes the selection.
   *
   * Every field that `info` names is overwritten, also with undefined. Pass single fields or the whole answer of
   * `getAllMemberInformation`, never that of `getPersonalMemberInformation`, whose `dependentMembers` is empty.
   */
  applyMemberInfo(niss: string, info: Partial<MemberData>): void {
    const user = this.getUser();
    if (user?.userId === niss) {
      this.setUser({ ...user, ...info });
    } else if (user) {
      const dependentMembers = user.dependentMembers.map(member =>
        member.userId === niss ? { ...member, ...info } : member,
      );
      this.setUser({ ...user, dependentMembers });
    }
    if (!this.getSelectedMember()) {
      this.setSelectedMember(this.getMemberByNiss(niss));
    }
  }

  getLifeEvents(): LifeEvent[] {
    return this.lifeEvents.get() ?? [];
  }

  setLifeEvents(lifeEvents: LifeEvent[] | null): void {
    this.lifeEvents.set(lifeEvents);
  }

  getLifeEvent(): LifeEvent | null {
    return this.lifeEvent.get();
  }

  setLifeEvent(lifeEvent: LifeEvent | null): void {
    this.lifeEvent.set(lifeEvent);
  }

  getUrgentCommnunication(): UrgentCommunicationContent | null {
    return this.urgentCommunication.get();
  }

  setUrgentCommnunication(communication: UrgentCommunicationContent | null): void {
    this.urgentCommunication.set(communication);
  }

  getNewCommnunication(): NewCommunicationContent | null {
    return this.newCommunication.get();
  }

  setNewCommnunication(communication: NewCommunicationContent | null): void {
    this.newCommunication.set(communication);
  }

  /** The new communication stays; a sign-off empties it with the rest of `MemberState`. */
  resetValues(): void {
    [this.user, this.selectedNiss, this.lifeEvents, this.lifeEvent, this.urgentCommunication].forEach(value =>
      value.clear(),
    );
  }

  currentUserIsSelfEmployed(): boolean {
    const user = this.getUser();
    return isBetween(user?.ct1, 410, 429) && isBetween(user?.ct2, 460, 469);
  }

  /** For terms that were never accepted the gateway sends 1 January of year 1, in UTC or in local time. */
  hasAcceptedCGU(date: Date | string | null | undefined): boolean {
    if (!date) {
      return false;
    }
    const day = new Date(date);
    const isFirstDay =
      (day.getUTCFullYear() === 1 && day.getUTCMonth() === 0 && day.getUTCDate() === 1) ||
      (day.getFullYear() === 1 && day.getMonth() === 0 && day.getDate() === 1);
    return !isFirstDay;
  }

  /** Whether the member has rights in the compulsory insurance. */
  getAOStatusSelectedMember(member: MemberData): boolean {
    return [member.ct1, member.ct2].some(code => !!code && code !== '000');
  }

  /** The fund offers no envelopes for now: the screens keep that entry hidden. */
  canOrderEnvelopes(): boolean {
    return false;
  }

  /** The user or one of their dependants. */
  getMemberByNiss(niss: string): MemberData | undefined {
    const user = this.getUser();
    return user?.userId === niss ? user : user?.dependentMembers?.find(member => member.userId === niss);
  }

  /** Whether the screen shows a dependant's data. */
  isAPachView(): boolean {
    return this.getUser()?.userId !== this.getSelectedMember()?.userId;
  }

  /**
   * On a phone the tokens are stored only in the key store. A browser needs them in the session storage to survive a
   * reload.
   */
  private withoutTokensOnDevice(user: MemberData): Partial<CurrentUser> {
    return this.mobileDataService.checkIfWeAreOnARealDevice()
      ? { ...user, accessToken: undefined, refreshToken: undefined }
      : user;
  }
}

function isBetween(code: string | null | undefined, lowest: number, highest: number): boolean {
  return !!code && Number(code) >= lowest && Number(code) <= highest;
}
