import { Injectable, inject } from '@angular/core';
import { firstValueFrom } from 'rxjs';
import type { Availability } from '@core/model/appointment/availability';
import type { BasePage } from '@shell/page/base-page';
import { MemberContextService } from '@shell/session/member-context-service';
import { MultiModalBaseService } from '@ui/modal/multi-modal-base-service';
import { IRdvService } from './i-rdv-service';
import { PreferredAgencyStore, agencyIdOf } from './preferred-agency-store';

/** The log line of a page whose slots could not be read. */
export const SLOTS_FAILURE = 'MobileRendezVousService - getRemoteOrPresentialAvailabilities() - err';

/** Finds the free slots of the booking in progress, and the screen that follows from them. */
@Injectable({ providedIn: 'root' })
export class MobileRendezVousService {
  private readonly iRdvService = inject(IRdvService);
  private readonly memberContextService = inject(MemberContextService);
  private readonly multiModalBaseService = inject(MultiModalBaseService);
  private readonly preferredAgencyStore = inject(PreferredAgencyStore);

  /** Empty when no agency has been chosen yet. A failure reaches the caller, because it does not mean "no free day". */
  async getRemoteOrPresentialAvailabilities(): Promise<Availability[]> {
    const { meetingType, subjectMeetingId } = this.iRdvService.getIrdv();
    if (this.iRdvService.isRemoteMeeting()) {
      const { federation } = this.memberContextService.memberContext()!.member;
      return firstValueFrom(this.iRdvService.getRemoteAvailabilities(federation, meetingType!, subjectMeetingId));
    }
    const agencyId = agencyIdOf(await this.preferredAgencyStore.read());
    return agencyId ? firstValueFrom(this.iRdvService.getPresentialAvailabilities(agencyId, subjectMeetingId)) : [];
  }

  /** Does nothing when the member has left `page` while the slots were read. */
  async goToNextPage(availabilities: Availability[], page: BasePage): Promise<void> {
    if (!page.isOnScreen) {
      return;
    }
    this.iRdvService.setAvailabilities(availabilities);
    if (availabilities.length > 0) {
      await page.navigateForward('/i-rdv/rendezvous');
    } else if (this.iRdvService.isRemoteMeeting() || (await this.preferredAgencyStore.read())) {
      await this.showNoSlot(page);
    } else {
      await page.navigateForward('/i-rdv/select-agency');
    }
  }

  /** Resolves once the step is shown over `page`. */
  async showNoSlot(page: BasePage, { isFromListAgencies = false } = {}): Promise<void> {
    const step = this.iRdvService.isRemoteMeeting()
      ? { component: (await import('../pages/i-rdv/no-remote-availabilities-page')).NoRemoteAvailabilitiesPage }
      : {
          component: (await import('../pages/i-rdv/no-availabilities-page')).NoAvailabilitiesPage,
          componentProps: { isFromListAgencies },
        };
    if (page.isOnScreen) {
      await this.multiModalBaseService.openModalStep(step);
    }
  }
}
