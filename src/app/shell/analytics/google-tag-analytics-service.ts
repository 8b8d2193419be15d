import { Injectable, inject } from '@angular/core';
import { environment } from '@core/config/environment';
import { MobileDataService } from '@core/device/mobile-data-service';
import { maskPersonalData } from '@core/logging/mask-personal-data';
import { CurrentUserService } from '@core/store/current-user-service';
import { MemberState } from '@core/store/member-state';
import { addGtmToDom, dataLayer, removeGtmFromDom } from './add-gtm-to-dom';
import type { GtmAnalyticsItem } from './gtm-analytics-item';
import { GtmAnalyticsType } from './gtm-analytics-type';
import { categorizeAge, memberDimensions } from './member-dimensions';

type GtmAnalytics = Record<GtmAnalyticsType, string | number>;

const EVENT = 'page_init';
const UNKNOWN = 'NA';

/** These dimensions are reset after each event. The others keep their value until it changes or the member signs off. */
const EVENT_DIMENSIONS = [
  GtmAnalyticsType.PageURL,
  GtmAnalyticsType.OriginURL,
  GtmAnalyticsType.ToolCategory,
  GtmAnalyticsType.ToolName,
  GtmAnalyticsType.ToolStep,
  GtmAnalyticsType.ToolStepName,
  GtmAnalyticsType.ToolFunctionality,
  GtmAnalyticsType.ToolSubstepName,
  GtmAnalyticsType.ToolValidation,
  GtmAnalyticsType.eFormsID,
];

/** Hands each event, one flat record of all dimensions, to the tag manager; `MobileAnalyticsService` alone calls it. */
@Injectable({ providedIn: 'root' })
export class GoogleTagAnalyticsService {
  private readonly currentUserService = inject(CurrentUserService);
  private readonly mobileDataService = inject(MobileDataService);

  private readonly gtmAnalytics = unknown(Object.values(GtmAnalyticsType));
  private agreedToSendAnalytics = false;

  constructor() {
    inject(MemberState).onClear(() => this.forgetMember());
  }

  sendEvent(items: GtmAnalyticsItem[]): void {
    if (!this.agreedToSendAnalytics || items.length === 0) {
      return;
    }
    items.forEach(item => this.apply(item));
    this.fillFromMember();
    dataLayer().push({ event: EVENT, ...this.gtmAnalytics });
    this.resetSomeProperties();
  }

  agreeToSendAnalytics(containerId: string): void {
    this.agreedToSendAnalytics = true;
    addGtmToDom(environment.googleTagManagerUrl, containerId);
  }

  refuseToSendAnalytics(): void {
    this.agreedToSendAnalytics = false;
    removeGtmFromDom();
  }

  setOriginClick(origin: string): void {
    this.gtmAnalytics[GtmAnalyticsType.OriginClick] = origin;
  }

  private resetSomeProperties(): void {
    Object.assign(this.gtmAnalytics, unknown(EVENT_DIMENSIONS));
  }

  private apply({ gtmAnalyticsType, value }: GtmAnalyticsItem): void {
    if (!value) {
      return;
    }
    const text = gtmAnalyticsType === GtmAnalyticsType.AgeCategory ? categorizeAge(value) : value;
    this.gtmAnalytics[gtmAnalyticsType] = typeof text === 'string' ? maskPersonalData(text) : text;
  }

  private fillFromMember(): void {
    const user = this.currentUserService.getUser();
    if (!user?.userId) {
      return; // between the arrival of the tokens and the answer about the member, nothing is known yet
    }
    for (const [name, value] of Object.entries(memberDimensions(user))) {
      const dimension = name as GtmAnalyticsType;
      if (this.gtmAnalytics[dimension] === UNKNOWN && value !== null) {
        this.gtmAnalytics[dimension] = value;
      }
    }
  }

  /** The consent ends with the member's session. In a browser the app starts with consent, without asking. */
  private forgetMember(): void {
    Object.assign(this.gtmAnalytics, unknown(Object.values(GtmAnalyticsType)));
    if (this.mobileDataService.checkIfWeAreOnARealDevice()) {
      this.refuseToSendAnalytics();
      return;
    }
    this.agreedToSendAnalytics = true;
    // The container may still have to read its own start record.
    const others = window.dataLayer?.filter(({ event }) => event !== EVENT) ?? [];
    window.dataLayer?.splice(0, Infinity, ...others);
  }
}

function unknown(dimensions: GtmAnalyticsType[]): GtmAnalytics {
  return Object.fromEntries(dimensions.map(dimension => [dimension, UNKNOWN])) as GtmAnalytics;
}
