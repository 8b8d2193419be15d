import { inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import type { BasePage } from '@shell/page/base-page';
import { LateWrites } from '@shell/page/late-writes';
import { MultiModalBaseService } from '@ui/modal/multi-modal-base-service';

/**
 * Gives a function that opens the member's contact data as a modal step over the summary of a booking or a declaration.
 * `refresh` shows the summary anew once the step has closed, and again when the fund takes a change only after that.
 */
export function injectContactStep(page: BasePage, refresh: () => void): () => void {
  const multiModalBaseService = inject(MultiModalBaseService);
  inject(LateWrites)
    .takenAfterLeave.pipe(takeUntilDestroyed())
    // A summary that is being sent shows what was sent.
    .subscribe(() => page.isOnScreen && !page.isSubmitting && refresh());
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
