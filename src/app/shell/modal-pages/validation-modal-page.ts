import { Component, inject, input } from '@angular/core';
import { NavController } from '@ionic/angular/standalone';
import { firstValueFrom } from 'rxjs';
import { Logger } from '@core/logging/logger';
import { ButtonAction, type ButtonActionData } from '@core/model/app/button-action';
import { MultiModalBaseService } from '@ui/modal/multi-modal-base-service';
import type { ValidationData } from '@ui/templates/validation/validation-data';
import { ValidationTemplateComponent } from '@ui/templates/validation/validation-template-component';
import { BasePage } from '../page/base-page';

/**
 * Shows the result of an operation. The record's actions decide what its buttons do:
 *
 * | action of the button                                          | what a tap does                              |
 * | GO_BACK                                                       | leaves this step                             |
 * | REDIRECTION                                                   | opens the route as the next step             |
 * | CLOSE_MODAL_AND_NAVIGATE, CLOSE_MODAL_AND_NAVIGATE_ROOT       | closes all steps, then goes to the route     |
 * | any other, none, or a route that already lies under the modal | closes all steps; the action is their answer |
 */
@Component({
  selector: 'app-validation-modal',
  imports: [ValidationTemplateComponent],
  template: `
    <app-validation-template
      [validationData]="validationData()"
      (primaryBottomButtonClickedEvent)="buttonClicked(validationData()?.btnActionData)"
      (secondaryBottomButtonClickedEvent)="buttonClicked(validationData()?.secondarybtnActionData)"
    />
  `,
})
export class ValidationModalPage extends BasePage {
  readonly validationData = input<ValidationData>();
  private readonly multiModalBaseService = inject(MultiModalBaseService);
  private readonly navController = inject(NavController);

  constructor() {
    super();
  }

  protected buttonClicked(button?: ButtonActionData): void {
    const { action, redirection = '' } = button ?? {};
    if (action === ButtonAction.GO_BACK) {
      this.multiModalBaseService.goBack();
    } else if (action === ButtonAction.REDIRECTION) {
      void this.navController.navigateForward(redirection, { queryParams: { asModal: true } });
    } else if (button && leadsAway(button) && this.router.url !== redirection) {
      void this.closeAndNavigate(button);
    } else {
      this.multiModalBaseService.closeAllModals(button);
    }
  }

  private async closeAndNavigate({ action, redirection = '', args }: ButtonActionData): Promise<void> {
    this.multiModalBaseService.closeAllModals();
    try {
      // The container publishes a value of its own as it closes.
      await firstValueFrom(this.multiModalBaseService.modalLeaveSubscription);
      const options = { queryParams: { asModal: !!args?.asModal, ...(args?.data && { data: args.data }) } };
      await (action === ButtonAction.CLOSE_MODAL_AND_NAVIGATE
        ? this.navController.navigateForward(redirection, options)
        : this.navController.navigateRoot(redirection, options));
    } catch (failure) {
      Logger.failure('ValidationModalPage - buttonClicked() - err', failure);
    }
  }
}

function leadsAway({ action }: ButtonActionData): boolean {
  return action === ButtonAction.CLOSE_MODAL_AND_NAVIGATE || action === ButtonAction.CLOSE_MODAL_AND_NAVIGATE_ROOT;
}
