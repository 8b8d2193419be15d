import { Injectable, inject } from '@angular/core';
import { MultiModalBaseService } from '@ui/modal/multi-modal-base-service';

/** Lets another feature offer to change the selected member's e-mail address. */
@Injectable({ providedIn: 'root' })
export class ModifyEmailStepService {
  private readonly multiModalBaseService = inject(MultiModalBaseService);

  /** Ends when the step has left the screen. The step gives no answer: read the member again after it. */
  async open(): Promise<void> {
    const file = await this.multiModalBaseService.unlessPageChanges(import('../pages/personal-data/modify-email-page'));
    if (file) {
      await this.multiModalBaseService.openStepAndWait(
        { component: file.ModifyEmailPage },
        value => value === undefined,
      );
    }
  }
}
