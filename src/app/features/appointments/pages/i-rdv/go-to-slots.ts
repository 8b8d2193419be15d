import { inject } from '@angular/core';
import type { BasePage } from '@shell/page/base-page';
import type { NavBarDetailsData } from '@ui/components/nav-bar-details/nav-bar-details-data';
import { MobileRendezVousService, SLOTS_FAILURE } from '../../data/mobile-rendez-vous-service';

/** Gives a function that reads the free slots for the subject of the draft, and goes on. `header` shows the wait. */
export function injectGoToSlots(page: BasePage, header: NavBarDetailsData): () => void {
  const mobileRendezVousService = inject(MobileRendezVousService);
  return () =>
    page.loadOnTap(() => mobileRendezVousService.getRemoteOrPresentialAvailabilities(), {
      label: SLOTS_FAILURE,
      setLoading: isLoading => (header.serviceIsLoading = isLoading),
      next: availabilities => mobileRendezVousService.goToNextPage(availabilities, page),
      error: failure => page.showFailure(failure),
    });
}
