import { inject } from '@angular/core';
import type { BasePage } from '@shell/page/base-page';
import type { NavBarDetailsData } from '@ui/components/nav-bar-details/nav-bar-details-data';
import { IRdvService } from '../../data/i-rdv-service';
import { MobileRendezVousService, SLOTS_FAILURE } from '../../data/mobile-rendez-vous-service';

/** Gives a function that reads the free slots for the subject of the draft, and goes on. `header` shows the wait. */
export function injectGoToSlots(page: BasePage, header: NavBarDetailsData): () => void {
  const iRdvService = inject(IRdvService);
  const mobileRendezVousService = inject(MobileRendezVousService);
  return () =>
    page.loadOnTap(() => mobileRendezVousService.getRemoteOrPresentialAvailabilities(), {
      label: SLOTS_FAILURE,
      setLoading: isLoading => (header.serviceIsLoading = isLoading),
      next: availabilities => mobileRendezVousService.goToNextPage(availabilities, page),
      error: async failure => {
        await page.showFailure(failure);
        // The slots are those of the member's last agency. Without the list, they could never choose another one.
        if (!iRdvService.isRemoteMeeting()) {
          await page.navigateForward('/i-rdv/select-agency');
        }
      },
    });
}
