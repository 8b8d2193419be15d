import { Injectable, inject } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';
import { type Observable, Subject, defer, map, of, takeUntil } from 'rxjs';
import type { MemberData } from '@core/model/member/member-data';
import { fullName } from '@core/rules/full-name';
import { titleCase } from '@core/rules/title-case';
import { CurrentUserService } from '@core/store/current-user-service';
import { MemberState } from '@core/store/member-state';
import { MembersService } from './members-service';

/** One member whose data a list may show. */
export interface MemberSelection {
  value: MemberData;
  isChecked: boolean;
}

/** Whose data the signed-in member may see, and how a list names them. */
@Injectable({ providedIn: 'root' })
export class MobileMembersService {
  private readonly currentUserService = inject(CurrentUserService);
  private readonly membersService = inject(MembersService);
  private readonly memberState = inject(MemberState);
  private readonly translateService = inject(TranslateService);

  private readonly selectedMembers = this.memberState.inMemory<MemberSelection[]>();
  private readonly membersAreRefreshedSubscription = new Subject<void>();

  /** The whole family for a titular, otherwise only the member. A failure is not kept, so the next call may succeed. */
  initSelectedMembers(): Observable<MemberSelection[]> {
    return defer(() => {
      const user = this.currentUserService.getUser();
      return user?.isTitular ? this.membersService.retrieveAllMembers() : of(user ? [user] : []);
    }).pipe(
      map((members: MemberData[]) => members.map(value => ({ value, isChecked: true }))),
      takeUntil(this.memberState.sessionEnd),
    );
  }

  /** What the filters sheet offers from now on. */
  setSelectedMembers(selectedMembers: MemberSelection[]): void {
    this.selectedMembers.set(selectedMembers);
    this.membersAreRefreshedSubscription.next();
  }

  getSelectedMembers(): MemberSelection[] {
    return this.selectedMembers.get() ?? [];
  }

  getMembersAreRefreshedSubscription(): Subject<void> {
    return this.membersAreRefreshedSubscription;
  }

  /** "moi", or the name of the member whom a refund or a document is for. `name` helps with those who left the family. */
  getConcernedAffiliateName(niss?: string | null, name?: string | null): string {
    if (niss && niss === this.currentUserService.getUser()?.userId) {
      return (this.translateService.instant('SHARED.ME') as string).toLowerCase();
    }
    return (niss && this.getAffiliateName(niss)) || titleCase(name);
  }

  getAffiliateName(niss: string): string {
    const member = this.currentUserService.getUser()?.dependentMembers?.find(({ userId }) => userId === niss);
    return member ? fullName(member) : '';
  }
}
