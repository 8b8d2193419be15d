/*
 * Links the lists of the refunds area to the screens behind them. The row methods add the
 * concerned person's name and the translations to an entry and leave the layout to the functions
 * of refund-rows. The methods that open details first put their data into RefundsService and then
 * navigate, since the route itself carries none. Forms and personal data go through the family
 * flow, and explanations through a modal that may end on the website.
 */
import { Injectable, inject } from '@angular/core';
import { NavController } from '@ionic/angular/standalone';
import { TranslateService } from '@ngx-translate/core';
import { openExternal } from '@core/device/open-external';
import { ButtonAction } from '@core/model/app/button-action';
import { FlowName } from '@core/model/app/flow-name';
import type { ClaimInvoiceDetailNissData } from '@core/model/policy/claim-invoice';
import { textOrNull } from '@core/model/readers';
import type { MyMutInvoice } from '@core/model/refund/my-mut-invoice';
import type { RefundData } from '@core/model/refund/refund-data';
import { RefundType } from '@core/model/refund/refund-type';
import { DialogService } from '@shell/modal-pages/dialog-service';
import { MemberContextService } from '@shell/session/member-context-service';
import { MobileMembersService } from '@shell/session/mobile-members-service';
import type { RowAmountData } from '@ui/components/row-amount/row-amount-data';
import type { InfoPictoTextData } from '@ui/templates/info-picto/info-picto-text-data';
import { THIRD_PARTY_PAYMENT_EXPLANATION } from './explanations';
import { isAwaited } from './refund-rules';
import { type RowContext, claimRow, refundRow, statementRow } from './refund-rows';
import {
  type MyMutDetailsNavigationData,
  type MyMutExtraDetailsNavigationData,
  type RefundDetailsNavigationData,
  RefundsService,
  type SinisterDetailsNavigationData,
} from './refunds-service';

/**
 * Lets callers pass on an entry that may be missing: the row methods then return undefined, and
 * the details methods do nothing.
 */
type Maybe<T> = T | null | undefined;

/** Makes the rows of the refunds list, and opens the screens and explanations of the refunds area. */
@Injectable({ providedIn: 'root' })
export class MobileRefundsService {
  private readonly dialogService = inject(DialogService);
  private readonly memberContextService = inject(MemberContextService);
  private readonly mobileMembersService = inject(MobileMembersService);
  private readonly navController = inject(NavController);
  private readonly refundsService = inject(RefundsService);
  private readonly translateService = inject(TranslateService);

  formatRefundsToAmount(refund: Maybe<RefundData>, inProgress: boolean): RowAmountData | undefined {
    // A refund brings a name of its own, which is passed on beside the number; claims and
    // statements give only the number.
    return refund ? refundRow(refund, inProgress, this.about(refund.affiliateNiss, refund.affiliateName)) : undefined;
  }

  formatSiniserToRowAmount(
    claim: Maybe<ClaimInvoiceDetailNissData>,
    inProgress: boolean,
    paidForYou = false,
  ): RowAmountData | undefined {
    return claim ? claimRow(claim, inProgress, paidForYou, this.about(claim.niss)) : undefined;
  }

  myMutToRowAmount(statement: Maybe<MyMutInvoice>): RowAmountData | undefined {
    return statement ? statementRow(statement, this.about(statement.niss)) : undefined;
  }

  /** An indemnity that has been paid has a screen of its own, in the incapacity area. */
  goToRefundDetails(data: Maybe<RefundDetailsNavigationData>): void {
    if (data) {
      // Stored before the navigation starts, so that the data is in place by the time the next
      // screen is created. The other details methods keep the same order.
      this.refundsService.setRefundDetailsNavigationData(data);
      // Both conditions are needed: an indemnity that is still awaited opens the general refund
      // screen, as does a refund of any other type.
      const isIndemnity = data.refundType === RefundType.BenefitsCash && !isAwaited(data.refundDetails);
      void this.navController.navigateForward(isIndemnity ? '/indemnity/refund-detail' : '/refunds/refund-details');
    }
  }

  goToSinisterDetails(data: Maybe<SinisterDetailsNavigationData>): void {
    if (data) {
      this.refundsService.setSinisterDetailsNavigationData(data);
      void this.navController.navigateForward('/refunds/sinister-details');
    }
  }

  goToMyMutDetails(data: Maybe<MyMutDetailsNavigationData>): void {
    if (data) {
      this.refundsService.setMyMutDetailsNavigationData(data);
      void this.navController.navigateForward('/refunds/my-mut-details');
    }
  }

  /**
   * Takes the data that a row of a statement carries as the arguments of its button action: the
   * line, the name and the processing date.
   */
  goToMyMutExtraDetails(data: Maybe<MyMutExtraDetailsNavigationData>): void {
    if (data) {
      this.refundsService.setMyMutExtraDetailsNavigationData(data);
      void this.navController.navigateForward('/refunds/my-mut-extra-details');
    }
  }

  /** `chooserRoute` is one of the routes of the family chooser. */
  goToRefundForms(chooserRoute: string): void {
    this.goThroughFamily(FlowName.eFormsRefunds, chooserRoute, '/e-forms/refund-forms-list');
  }

  goToPersonalData(): void {
    // The second argument is the route of the chooser, the third the one for going straight to the
    // details; swapping them would still compile, as both are strings.
    this.goThroughFamily(FlowName.personalData, '/me-and-my-family', '/personal-data/details');
  }

  goToThirdPartyPayment(): void {
    void this.explain(THIRD_PARTY_PAYMENT_EXPLANATION);
  }

  /** Shows an explanation. If the member follows its link, `onLink` runs just before the fund's site opens. */
  async explain(explanation: InfoPictoTextData, onLink?: () => void): Promise<void> {
    // Waits for the modal's answer. No answer, another action or a link without an address all end
    // here without effect.
    const answer = await this.dialogService.openInfoModal(explanation);
    if (answer?.action === ButtonAction.WEBSITE && answer.redirection) {
      // Runs synchronously. If it throws, the site is not opened, and a promise that it returns is
      // not waited for.
      onLink?.();
      openExternal(answer.redirection, '_blank');
    }
  }

  /**
   * beginFamilyFlow receives both routes and returns the one to open, so the choice between them
   * is made in MemberContextService, not here.
   */
  private goThroughFamily(flowName: FlowName, chooserRoute: string, ownRoute: string): void {
    void this.navController.navigateForward(
      this.memberContextService.beginFamilyFlow(flowName, chooserRoute, ownRoute),
    );
  }

  private about(niss: string | null, name?: string): RowContext {
    // The number and the name both pass through textOrNull, so a name left out by the caller needs
    // no case of its own here.
    const affiliateName = this.mobileMembersService.getConcernedAffiliateName(textOrNull(niss), textOrNull(name));
    return { texts: this.translateService, affiliateName };
  }
}
