import { Directive, inject } from '@angular/core';
import { BasePage } from '@shell/page/base-page';
import { MemberContextService } from '@shell/session/member-context-service';
import type { NavBarDetailsData } from '@ui/components/nav-bar-details/nav-bar-details-data';
import { IRdvService } from '../../data/i-rdv-service';
import { MobileRendezVousService, SLOTS_FAILURE } from '../../data/mobile-rendez-vous-service';

/** A screen on which the member says why they come. The free slots depend on that reason. */
@Directive()
export abstract class BaseSubjectPage extends BasePage {
  protected readonly iRdvService = inject(IRdvService);
  protected readonly isSelf = inject(MemberContextService).memberContext()?.isSelf ?? true;
  private readonly mobileRendezVousService = inject(MobileRendezVousService);

  protected goToSlots(header: NavBarDetailsData): void {
    this.load(this.mobileRendezVousService.getRemoteOrPresentialAvailabilities(), {
      label: SLOTS_FAILURE,
      setLoading: isLoading => (header.serviceIsLoading = isLoading),
      next: availabilities => this.mobileRendezVousService.goToNextPage(availabilities, this),
      error: failure => this.showFailure(failure),
    });
  }
}
