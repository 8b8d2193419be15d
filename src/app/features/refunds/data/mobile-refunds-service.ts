import { Injectable, inject } from '@angular/core';
import { NavController } from '@ionic/angular/standalone';
import { RefundType } from '@core/model/refund/refund-type';
import { type RefundDetailsNavigationData, RefundsService } from './refunds-service';

/** Opens the detail screens of the refunds area. */
@Injectable({ providedIn: 'root' })
export class MobileRefundsService {
  private readonly navController = inject(NavController);
  private readonly refundsService = inject(RefundsService);

  /** The payment of an indemnity has a screen of its own, in the incapacity area. */
  goToRefundDetails(data: RefundDetailsNavigationData | null | undefined): void {
    if (data) {
      this.refundsService.setRefundDetailsNavigationData(data);
      const isIndemnity = data.refundType === RefundType.BenefitsCash;
      void this.navController.navigateForward(isIndemnity ? '/indemnity/refund-detail' : '/refunds/refund-details');
    }
  }
}
