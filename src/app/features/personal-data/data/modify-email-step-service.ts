import { Injectable, inject } from '@angular/core';
import type { MemberData } from '@core/model/member/member-data';
import { MultiModalBaseService } from '@ui/modal/multi-modal-base-service';

/** Lets another feature offer to change a member's e-mail address. */
@Injectable({ providedIn: 'root' })
export class ModifyEmailStepService {
  private readonly multiModalBaseService = inject(MultiModalBaseService);

  /** Ends when the step has left the screen. The step gives no answer: read the member again after it. */
  async open(member: MemberData): Promise<void> {
    const file = await this.multiModalBaseService.unlessPageChanges(import('../pages/personal-data/modify-email-page'));
    if (file) {
      await this.multiModalBaseService.openStepAndWait(
        { component: file.ModifyEmailPage, componentProps: { data: { member } } },
        value => value === undefined,
      );
    }
  }
}
