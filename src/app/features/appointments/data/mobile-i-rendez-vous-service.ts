import { Injectable, inject } from '@angular/core';
import { NavController } from '@ionic/angular/standalone';
import { FlowName } from '@core/model/app/flow-name';
import { MeetingContactType } from '@core/model/appointment/meeting';
import { CurrentUserService } from '@core/store/current-user-service';
import { NavigationService } from '@core/store/navigation-service';
import { MemberContextService } from '@shell/session/member-context-service';
import { IRdvService } from './i-rdv-service';

/** The ways into a booking. */
@Injectable({ providedIn: 'root' })
export class MobileIRendezVousService {
  private readonly currentUserService = inject(CurrentUserService);
  private readonly iRdvService = inject(IRdvService);
  private readonly memberContextService = inject(MemberContextService);
  private readonly navController = inject(NavController);
  private readonly navigationService = inject(NavigationService);

  resetAndRedirectToTheRightPage(meetingType: MeetingContactType): void {
    this.iRdvService.resetValues();
    this.redirectToTheRightPage(meetingType);
  }

  /** Keeps the draft, and with it a meeting that is being moved. */
  redirectToTheRightPage(meetingType: MeetingContactType): void {
    this.iRdvService.setMeetingType(meetingType);
    void this.navController.navigateForward(
      this.memberContextService.beginFamilyFlow(FlowName.iRdv, '/me-and-my-family', '/contact-information'),
    );
  }

  /** A booking from an agency's page is for the signed-in member, whoever an earlier flow was about. */
  beginBookingAtPreferredAgency(): void {
    this.iRdvService.resetValues();
    this.iRdvService.setMeetingType(MeetingContactType.presential);
    this.navigationService.setFlowName(FlowName.iRdv);
    this.currentUserService.setSelectedMember(this.currentUserService.getUser());
  }
}
