import { Injectable, inject } from '@angular/core';
import { LockState } from '@core/store/lock-state';
import { AppService } from '../page/app-service';
import { GoogleTagAnalyticsService } from './google-tag-analytics-service';
import { type GtmAnalyticsItem, gtmItems } from './gtm-analytics-item';
import type { GtmOriginClick } from './gtm-origin-click';

/** How screens report what the member does. Before the member's consent, and while the app is locked, nothing is recorded. */
@Injectable({ providedIn: 'root' })
export class MobileAnalyticsService {
  private readonly googleTagAnalyticsService = inject(GoogleTagAnalyticsService);
  private readonly lockState = inject(LockState);
  private readonly appService = inject(AppService);

  /** An item of the screen's own wins over the page and the origin added here. */
  sendEvent(items: GtmAnalyticsItem[]): void {
    if (!this.lockState.isLocked()) {
      this.googleTagAnalyticsService.sendEvent([...this.getPaths(), ...items]);
    }
  }

  agreeToSendAnalytics(containerId: string): void {
    this.googleTagAnalyticsService.agreeToSendAnalytics(containerId);
  }

  refuseToSendAnalytics(): void {
    this.googleTagAnalyticsService.refuseToSendAnalytics();
  }

  /** Every later event carries this origin, until the next one or the sign-off. */
  setOriginClick(origin: GtmOriginClick): void {
    this.googleTagAnalyticsService.setOriginClick(origin);
  }

  private getPaths(): GtmAnalyticsItem[] {
    const [PageURL, OriginURL] = [this.appService.getCurrentPage(), this.appService.getPreviousPage()].map(
      page => page.split('?')[0], // a query may hold what concerns nobody else
    );
    return gtmItems({ ...(PageURL && { PageURL }), ...(OriginURL && { OriginURL }) });
  }
}
