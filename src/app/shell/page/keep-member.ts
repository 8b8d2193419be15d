import { inject } from '@angular/core';
import { CurrentUserService } from '@core/store/current-user-service';
import type { BasePage } from './base-page';
import { keepChoice } from './keep-choice';

/**
 * Keeps the selection in step with a page that stays alive under others. A notification can select somebody else at any
 * moment, and the page would then download or change that person's data in place of the ones it seems to be about.
 *
 * Going back selects the page's own member again. `showChosen` runs when a tap or a link leads to the page for another
 * one; a page that reads the selection each time it is shown needs none. Call this in the constructor.
 */
export function keepMember(page: BasePage, showChosen?: () => void): void {
  const currentUserService = inject(CurrentUserService);
  keepChoice(
    page,
    {
      get: () => currentUserService.getSelectedMember(),
      set: member => currentUserService.setSelectedMember(member),
      identify: member => member?.userId,
    },
    showChosen,
  );
}
