import { inject } from '@angular/core';
import type { BasePage } from '@shell/page/base-page';
import { MultiModalBaseService } from '@ui/modal/multi-modal-base-service';

/**
 * For a screen that is usually a modal step but also has a route. The function closes the step, or all steps, and goes
 * back one page when there is no modal. It does nothing once the member has left the screen.
 */
export function injectStepExit(page: BasePage, closes: 'step' | 'all-steps'): () => Promise<void> {
  const multiModalBaseService = inject(MultiModalBaseService);
  return async () => {
    if (!multiModalBaseService.getModalContainer()) {
      await page.navigateBack();
    } else if (page.isOnScreen) {
      multiModalBaseService[closes === 'step' ? 'goBack' : 'closeAllModals']();
    }
  };
}
