import { inject } from '@angular/core';
import { ErrorCardsService } from '@shell/modal-pages/error-cards-service';
import type { BasePage } from '@shell/page/base-page';

/**
 * Gives a function that explains a failure which nothing else has announced, unless the member has left the page. It
 * ends when the card is closed: await it before leaving, because a page change would close the card.
 */
export function injectFailureCard(page: BasePage): (failure: unknown) => Promise<void> {
  const errorCardsService = inject(ErrorCardsService);
  return async failure => {
    if (page.isOnScreen) {
      await errorCardsService.showUnannouncedFailure(failure);
    }
  };
}
