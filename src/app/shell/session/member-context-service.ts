import { Injectable, inject } from '@angular/core';
import { NavController } from '@ionic/angular/standalone';
import { Logger } from '@core/logging/logger';
import type { FlowName } from '@core/model/app/flow-name';
import type { MemberData } from '@core/model/member/member-data';
import { firstNameOf } from '@core/rules/full-name';
import type { CurrentUser } from '@core/store/current-user';
import { CurrentUserService } from '@core/store/current-user-service';
import { MemberState } from '@core/store/member-state';
import { NavigationService } from '@core/store/navigation-service';

export interface MemberContext {
  /** Who is signed in. */
  user: CurrentUser;
  /** Whom the screen is about. */
  member: MemberData;
  /** False on a dependant's screens. */
  isSelf: boolean;
  /** The first name of `member` in title case, or the last name if that is all the fund knows. It is not escaped. */
  firstName: string;
}

/** Tells a page whom it is about. A context is a snapshot: ask again after the member's data have changed. */
@Injectable({ providedIn: 'root' })
export class MemberContextService {
  private readonly currentUserService = inject(CurrentUserService);
  private readonly memberState = inject(MemberState);
  private readonly navController = inject(NavController);
  private readonly navigationService = inject(NavigationService);

  /** About the selected member unless another is given, else about the user; null when nobody is signed in. */
  memberContext(about = this.currentUserService.getSelectedMember()): MemberContext | null {
    const user = this.currentUserService.getUser();
    if (!user) {
      return null;
    }
    const member = about ?? user;
    return { user, member, isSelf: member.userId === user.userId, firstName: firstNameOf(member) };
  }

  /**
   * Begins a flow about one member of the family, and gives the route to open: the family chooser, or for a member without
   * dependants, who is selected at once, their own page.
   */
  beginFamilyFlow(flowName: FlowName, chooserRoute: string, ownRoute: string): string {
    const user = this.currentUserService.getUser();
    this.navigationService.setFlowName(flowName);
    if (user?.dependentMembers?.length) {
      return chooserRoute;
    }
    this.currentUserService.setSelectedMember(user);
    return ownRoute;
  }

  /**
   * Before a page opens whose address comes from outside the app's code. Such an address names nobody, so its page is about
   * the signed-in member. What else was chosen on a dependant's pages, such as the state of a medical file, is forgotten.
   */
  selectUser(): void {
    if (this.currentUserService.isAPachView()) {
      this.memberState.subjects.forEach(subject => subject.clear());
      this.currentUserService.setSelectedMember(this.currentUserService.getUser());
    }
  }

  /**
   * For a page that needs a selected member. Without one, it logs under `label` ("DmgDetailsPage - init()"), makes home
   * the root page, which also closes every modal step, and gives null.
   */
  requireMember(label: string, about = this.currentUserService.getSelectedMember()): MemberContext | null {
    const context = about?.userId ? this.memberContext(about) : null;
    if (!context) {
      Logger.error(`${label} - NO selectedMember`);
      void this.navController.navigateRoot('/home');
    }
    return context;
  }
}
