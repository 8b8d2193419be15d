import { inject } from '@angular/core';
import { CurrentUserService } from '@core/store/current-user-service';
import type { BasePage } from './base-page';
import { injectVisits } from './page-visits';

/**
 * Keeps the selection in step with a page that stays alive under others. A notification can select somebody else at any
 * moment, and the page would then download or change that person's data in place of the ones it seems to be about.
 *
 * | the member arrives on the page                      | what happens                              |
 * | by going back                                       | the page's own member is selected again   |
 * | by a tap or a link that has just chosen another one | `showChosen` runs: the page is now theirs |
 *
 * Call it in the constructor. A page that reads the selection each time it is shown needs no `showChosen`.
 */
export function keepMember(page: BasePage, showChosen?: () => void): void {
  const currentUserService = inject(CurrentUserService);
  const { arrivals, departures } = injectVisits(page);
  const selectedNiss = () => currentUserService.getSelectedMember()?.userId;
  let ownMember = currentUserService.getSelectedMember();
  let nissOfLastPage = selectedNiss();

  departures.subscribe(() => (nissOfLastPage = selectedNiss()));
  arrivals.subscribe(() => {
    const isAnother = selectedNiss() !== ownMember?.userId;
    if (isAnother && selectedNiss() === nissOfLastPage) {
      currentUserService.setSelectedMember(ownMember);
    } else if (isAnother) {
      showChosen?.();
    }
    ownMember = currentUserService.getSelectedMember();
    nissOfLastPage = selectedNiss();
  });
}
