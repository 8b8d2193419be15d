import { Injectable, inject } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';
import { type Observable, Subject } from 'rxjs';
import { ConstantsService } from '@core/config/constants-service';
import { NativeApp } from '@core/device/native-app';
import { NativePush } from '@core/device/native-push';
import { Logger } from '@core/logging/logger';
import { gtmItems } from '../analytics/gtm-analytics-item';
import { GtmToolCategory } from '../analytics/gtm-tool-category';
import type { GtmToolFunctionality } from '../analytics/gtm-tool-functionality';
import { GtmToolName } from '../analytics/gtm-tool-name';
import { MobileAnalyticsService } from '../analytics/mobile-analytics-service';
import { ItsmeLoginBusinessService } from '../session/itsme-login-business-service';
import { AppService } from '../page/app-service';
import { DeepLinkOpener } from './deep-link-opener';
import { itsmeErrorCard } from './itsme-error-card';
import { PushRegistration } from './push-registration';
import { SignInByLink } from './sign-in-by-link';
import { splitDeepLink } from './split-deep-link';

enum DeepLinkOrigin {
  Deeplink = 'Deeplink',
  Notification = 'Notification',
}

/** How a received link is dealt with. */
interface LinkCase {
  /** The name to log, because the link itself may hold secrets. */
  name: string;
  fits(link: string): boolean;
  handle(link: string): unknown;
}

/**
 * Links that open the app, and push notifications.
 *
 * What belongs to a sign-in is dealt with at once. Every other link waits until a signed-in member can be shown its
 * screen: `BackgroundLock` opens it in an open app, and the home page after a sign-in or the unlock.
 */
@Injectable({ providedIn: 'root' })
export class NotificationService {
  private readonly appService = inject(AppService);
  private readonly constantsService = inject(ConstantsService);
  private readonly deepLinkOpener = inject(DeepLinkOpener);
  private readonly itsmeLoginBusinessService = inject(ItsmeLoginBusinessService);
  private readonly mobileAnalyticsService = inject(MobileAnalyticsService);
  private readonly nativeApp = inject(NativeApp);
  private readonly nativePush = inject(NativePush);
  private readonly pushRegistration = inject(PushRegistration);
  private readonly signInByLink = inject(SignInByLink);
  private readonly translateService = inject(TranslateService);

  private readonly linksToOpen = new Subject<void>();
  /** Emits when a link has come that waits to be opened. */
  readonly waitingLinks = this.linksToOpen.asObservable();

  /** The pending link survives a sign-off, and is opened after the next sign-in. */
  private notificationOrDeeplinkRoute: string | null = null;
  private originNotificationOrDeeplinkRoute?: DeepLinkOrigin;

  /** The first case that fits a link counts. */
  private readonly cases: readonly LinkCase[] = [
    {
      name: 'error of itsme',
      fits: link => link.includes('error') && (link.includes('its-me-login') || /logon/i.test(link)),
      handle: link => this.showItsmeErrorModal(link),
    },
    {
      name: 'error',
      fits: link => link.includes('error'),
      handle: link => this.appService.showGenericErrorLinkModal(link),
    },
    {
      name: 'return from the federal service',
      fits: link => this.checkIfFASDeeplink(link),
      handle: link => this.signInByLink.openFASDeeplink(link),
    },
    {
      name: 'return from itsme',
      fits: link => this.checkIfIsItsmeDeeplink(link),
      handle: link => this.signInByLink.openItsMeDeeplink(link),
    },
    {
      name: 'test login',
      fits: link => link.includes('qrlogin'),
      handle: link => this.signInByLink.openQRDeeplink(link),
    },
    {
      name: 'link that waits',
      fits: () => true,
      handle: link => {
        this.setNotificationOrDeeplinkRoute(link);
        this.linksToOpen.next();
      },
    },
  ];

  /** Call this once at the start, on a phone only. */
  listenForDeeplinks(): void {
    this.nativeApp.openedUrls().subscribe(link => this.receive(link, DeepLinkOrigin.Deeplink));
  }

  /** Call this once at the start, on a phone only. */
  listenForNotifications(): void {
    this.nativePush
      .tappedNotifications()
      .subscribe(({ notification }) => this.receive(notification.data?.link, DeepLinkOrigin.Notification));
  }

  manageDeeplinkOrNotification(link: string): void {
    const { name, handle } = this.cases.find(({ fits }) => fits(link))!;
    Logger.log(`NotificationService - manageDeeplinkOrNotification() - ${name}`);
    handle(link);
  }

  getNotificationOrDeeplinkRoute(): string | null {
    return this.notificationOrDeeplinkRoute;
  }

  setNotificationOrDeeplinkRoute(link: string | null): void {
    this.notificationOrDeeplinkRoute = link;
  }

  /** For a signed-in member: opens the screen that the link names. */
  async redirectDeeplinkOrNotificationLink(link: string): Promise<void> {
    this.setNotificationOrDeeplinkRoute(null);
    this.appService.savePageOnPause(null);
    try {
      const target = await this.deepLinkOpener.prepare(link);
      if (target.step) {
        this.sendDeeplinkOrNotificationEvent(target.step);
      }
      await target.open();
    } catch (failure) {
      Logger.failure('NotificationService - redirectDeeplinkOrNotificationLink() - err', failure);
    }
  }

  sendDeeplinkOrNotificationEvent(step: GtmToolFunctionality): void {
    this.mobileAnalyticsService.sendEvent(
      gtmItems({
        ToolName: GtmToolName.NOTIFICATION_AND_DEEPLINKS,
        ToolFunctionality: this.originNotificationOrDeeplinkRoute,
        ToolCategory: GtmToolCategory.CONSULT,
        ToolStepName: step,
      }),
    );
  }

  updatePushNotificationsPreferences(): void {
    this.pushRegistration.updatePushNotificationsPreferences();
  }

  askToReceiveNotification(): Observable<void> {
    return this.pushRegistration.askToReceiveNotification();
  }

  getFirebaseTokenFromStorage(): Observable<string | null> {
    return this.pushRegistration.getFirebaseTokenFromStorage();
  }

  private receive(link: string | undefined, origin: DeepLinkOrigin): void {
    if (link) {
      this.manageDeeplinkOrNotification(link);
      this.originNotificationOrDeeplinkRoute = origin;
    }
  }

  private checkIfFASDeeplink(link: string): boolean {
    return link.includes('its-me-login') && new URLSearchParams(link.split('?')[1]).has('refreshtoken');
  }

  private checkIfIsItsmeDeeplink(link: string): boolean {
    const [first = '', second = ''] = splitDeepLink(link, this.constantsService.configuration);
    return (first === 'Account' && /logon/i.test(second)) || first.includes('its-me-login?code=');
  }

  private showItsmeErrorModal(link: string): void {
    // The `state` that the app has sent along comes back behind the code, and is no part of it.
    const code = this.itsmeLoginBusinessService.getItsMeErrorCodeFromDeepLink(link.replace(/&state=[^&]*/, ''));
    const translate = (key: string) => this.translateService.instant(key) as string;
    void this.appService.openErrorTagsDataModal(itsmeErrorCard(code, translate));
  }
}
