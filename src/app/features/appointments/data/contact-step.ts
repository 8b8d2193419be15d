import { inject } from '@angular/core';
import type { BasePage } from '@shell/page/base-page';
import { MultiModalBaseService } from '@ui/modal/multi-modal-base-service';

/**
 * Gives a function that opens the member's contact data as a modal step over the summary of a booking or a declaration.
 * `refresh` shows the summary anew once the step has closed.
 */
export function injectContactStep(page: BasePage, refresh: () => void): () => void {
  const multiModalBaseService = inject(MultiModalBaseService);
  const openStep = async () => {
    const loading = import('../pages/contact-information/contact-information-page');
    const loaded = await multiModalBaseService.unlessPageChanges(loading);
    if (loaded) {
      const step = { component: loaded.ContactInformationPage };
      await multiModalBaseService.openStepAndWait(step, value => value === undefined);
    }
  };
  return () => page.loadOnTap(openStep, { label: 'ContactStep - openStep() - err', next: refresh });
}
