/*
 * Shows the steps of a refund request as a timeline and turns the taps on its buttons into
 * navigation, an order or an explanation. The steps are built from the variant that the parent
 * passes in, together with the federation's address and the right to order envelopes. A button
 * carries its target as a redirection, which is either one of two order markers or a route. The
 * parent learns through two outputs that the explanation was opened and that its link was
 * followed.
 */
import { Component, computed, inject, input, output } from '@angular/core';
import { NavController } from '@ionic/angular/standalone';
import { TranslateService } from '@ngx-translate/core';
import { ButtonAction, type ButtonActionData } from '@core/model/app/button-action';
import { DocumentOrderType } from '@core/model/demand/document-order-type';
import { CurrentUserService } from '@core/store/current-user-service';
import { DemandsService } from '@core/store/demands-service';
import { AppService } from '@shell/page/app-service';
import { TimelineTemplateComponent } from '@ui/templates/timeline/timeline-template-component';
import { MobileDemandsService } from '@features/appointments/data/mobile-demands-service';
import { EATTEST_EXPLANATION } from '../data/explanations';
import { MobileRefundsService } from '../data/mobile-refunds-service';
import { ORDER_ENVELOPES, ORDER_STICKERS, type RefundRequestVariant, buildRefundRequest } from '../data/refund-request';

/** How to get a paper certificate refunded. The refunds area and the e-forms each show it with their own texts. */
@Component({
  selector: 'app-refund-request-steps',
  imports: [TimelineTemplateComponent],
  template: `
    <app-timeline-template
      [timelineTemplateData]="timelineTemplateData()"
      (clickOnAButtonActionEvent)="clickOnAButtonAction($event)"
      (secondaryBottomBtnClicked)="presentEattestModal()"
    />
  `,
  host: { class: 'ion-page' },
})
export class RefundRequestComponent {
  readonly variant = input.required<RefundRequestVariant>();
  readonly eattestOpened = output();
  readonly eattestLinkFollowed = output();

  private readonly demandsService = inject(DemandsService);
  private readonly mobileDemandsService = inject(MobileDemandsService);
  private readonly mobileRefundsService = inject(MobileRefundsService);
  private readonly navController = inject(NavController);
  private readonly translateService = inject(TranslateService);
  /**
   * Read once, when the component is created. It is a plain object, so a later change of address
   * or right does not rebuild the timeline, whereas a new variant does.
   */
  private readonly federation = {
    address: inject(AppService).getFederationUserAddress(),
    canOrderEnvelopes: inject(CurrentUserService).canOrderEnvelopes(),
  };

  protected readonly timelineTemplateData = computed(() =>
    buildRefundRequest(this.variant(), this.federation, this.translateService),
  );

  /**
   * The default lets an event without data fall through to the early return instead of failing in
   * the destructuring.
   */
  protected clickOnAButtonAction({ action, redirection }: ButtonActionData = {}): void {
    if (action !== ButtonAction.REDIRECTION || !redirection) {
      return;
    }
    // The markers are compared before the last branch, which would otherwise navigate to them as
    // if they were routes.
    if (redirection === ORDER_STICKERS) {
      const order = { documentTag: DocumentOrderType.Stickers, selectedMembers: [] };
      this.mobileDemandsService.redirectToMembersSelectionOrAddressSelection(order);
    } else if (redirection === ORDER_ENVELOPES) {
      // The order is stored before the navigation starts, so that it is already there when the
      // address screen opens.
      this.demandsService.setAddressSelectionData({ documentTag: DocumentOrderType.Envelopes, selectedMembers: [] });
      void this.navController.navigateForward('/demands/address-selection');
    } else {
      void this.navController.navigateForward(redirection);
    }
  }

  protected presentEattestModal(): void {
    this.eattestOpened.emit();
    void this.mobileRefundsService.explain(EATTEST_EXPLANATION, () => this.eattestLinkFollowed.emit());
  }
}
