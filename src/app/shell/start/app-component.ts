import { type AfterViewInit, Component, inject, viewChild } from '@angular/core';
import { IonApp, IonRouterOutlet, IonSpinner, Platform } from '@ionic/angular/standalone';
import { environment } from '@core/config/environment';
import { MobileDataService } from '@core/device/mobile-data-service';
import { NativeApp } from '@core/device/native-app';
import { PhoneService } from '@core/device/phone-service';
import { CommunicationService } from '@core/gateway/communication-service';
import { ErrorHandlerService } from '@core/logging/error-handler-service';
import { Logger } from '@core/logging/logger';
import { MonitoringService } from '@core/logging/monitoring-service';
import { StorageKey } from '@core/model/app/storage-key';
import { StorageService } from '@core/store/storage-service';
import { LockState } from '@core/store/lock-state';
import { hasOverlayToDismiss } from '@ui/modal/has-overlay-to-dismiss';
import { MultiModalBaseService } from '@ui/modal/multi-modal-base-service';
import { MobileAnalyticsService } from '../analytics/mobile-analytics-service';
import { NotificationService } from '../links/notification-service';
import { BackgroundLock } from '../lock/background-lock';
import { OverlayLock } from '../lock/overlay-lock';
import { MobileUserService } from '../session/mobile-user-service';
import { MobileWarningService } from '../warnings/mobile-warning-service';
import { AppRouting } from './app-routing';
import { GatewayMessages } from '../modal-pages/gateway-messages';
import { PageSubjects } from '../page/page-subjects';
import { ThemeService } from '../page/theme-service';

/** This back-button priority is higher than that of every Ionic handler. */
const BACK_BUTTON_PRIORITY = 9999;

/** The root screen: what no single page owns begins here, in this order, once the phone is ready. */
@Component({
  selector: 'app-root',
  imports: [IonApp, IonRouterOutlet, IonSpinner],
  template: `
    <ion-app class="ion-app" [class.locked]="lockState.coversScreen()">
      @if (mobileDataService.getGlobalSpinner()) {
        <ion-spinner class="global" role="status" aria-label="Chargement" />
      }
      <ion-router-outlet id="ion-router-outlet-content" />
    </ion-app>
  `,
  styles: `
    /* The member's pages are gone only once the unlock or sign-in page has loaded, so they are hidden until then. */
    ion-app
      ::ng-deep
      :is(.locked ion-router-outlet > *, .left-by-lock):not(
        app-splash,
        app-its-me-login,
        app-login,
        app-unlock,
        app-warnings,
        app-contact
      ) {
      display: none;
    }
  `,
})
export class AppComponent implements AfterViewInit {
  protected readonly lockState = inject(LockState);
  protected readonly mobileDataService = inject(MobileDataService);
  private readonly platform = inject(Platform);
  private readonly phoneService = inject(PhoneService);
  private readonly nativeApp = inject(NativeApp);
  private readonly storageService = inject(StorageService);
  private readonly monitoringService = inject(MonitoringService);
  private readonly communicationService = inject(CommunicationService);
  private readonly errorHandlerService = inject(ErrorHandlerService);
  private readonly gatewayMessages = inject(GatewayMessages);
  private readonly backgroundLock = inject(BackgroundLock);
  private readonly notificationService = inject(NotificationService);
  private readonly multiModalBaseService = inject(MultiModalBaseService);
  private readonly mobileAnalyticsService = inject(MobileAnalyticsService);
  private readonly mobileUserService = inject(MobileUserService);
  private readonly mobileWarningService = inject(MobileWarningService);
  private readonly themeService = inject(ThemeService);
  private readonly pageSubjects = inject(PageSubjects);
  private readonly routerOutlet = viewChild.required(IonRouterOutlet);

  constructor() {
    inject(AppRouting).listen();
    inject(OverlayLock).listen();
    this.hidePagesLeftByLock();
    void this.initializeApp();
  }

  ngAfterViewInit(): void {
    this.pageSubjects.follow(this.routerOutlet());
  }

  private async initializeApp(): Promise<void> {
    await this.platform.ready();
    const deviceId = await this.phoneService.getDeviceUUID();
    this.monitoringService.init(environment.appInsightsConnectionString);
    this.monitoringService.setDeviceId(deviceId);
    Logger.setMonitoringService(this.monitoringService);

    void this.themeService.setDarkMode();
    this.gatewayMessages.listen();
    this.limitSwipeBack();
    this.logUnexpectedErrors();
    if (this.mobileDataService.checkIfWeAreOnARealDevice()) {
      this.notificationService.listenForDeeplinks();
      this.notificationService.listenForNotifications();
      this.backgroundLock.listen();
    }
    this.followBackButton();
    void this.hasAgreedToSendAnalytics();
    this.mobileUserService.refreshTokenAutomatically();
    await this.listenIfAppIsDisabled();
  }

  /** A sign-off ends the lock before the sign-in page has replaced the member's pages. They must not show meanwhile. */
  private hidePagesLeftByLock(): void {
    this.lockState.locking.subscribe(() =>
      document.querySelectorAll('ion-router-outlet > *').forEach(page => page.classList.add('left-by-lock')),
    );
  }

  /**
   * Going back by a swipe would leave a screen that is still sending something. On Android the phone's own back gesture
   * begins with the same swipe, and the member would go back two pages.
   */
  private limitSwipeBack(): void {
    this.communicationService.getToggleLoadingSpinner().subscribe(isLoading => {
      this.routerOutlet().swipeGesture = !isLoading && !this.mobileDataService.platformIsAndroid();
    });
  }

  private logUnexpectedErrors(): void {
    this.errorHandlerService.getNewUnexpectedErrorNotifier().subscribe(error => {
      if (error) {
        Logger.failure('AppComponent - initializeApp() - error', error);
      }
    });
  }

  private followBackButton(): void {
    this.platform.backButton.subscribeWithPriority(BACK_BUTTON_PRIORITY, processNextHandler => {
      if (hasOverlayToDismiss()) {
        processNextHandler();
      } else if (this.multiModalBaseService.getIsModalContainerOpened()) {
        this.multiModalBaseService.goBack();
      } else if (this.routerOutlet().canGoBack()) {
        processNextHandler();
      } else {
        void this.nativeApp.exit();
      }
    });
  }

  /** In a browser, which is only used for development, analytics starts without asking for consent. */
  private async hasAgreedToSendAnalytics(): Promise<void> {
    const isDevice = this.mobileDataService.checkIfWeAreOnARealDevice();
    if (!isDevice || (await this.storageService.getKey(StorageKey.analytics)) === 'SEND_ANALYTICS') {
      this.mobileAnalyticsService.agreeToSendAnalytics(environment.googleTagManagerID);
    }
  }

  private async listenIfAppIsDisabled(): Promise<void> {
    try {
      const warning = await this.mobileWarningService.findWarningOfApp();
      if (warning) {
        await this.mobileWarningService.navigateRootToWarningPage(warning);
      }
    } catch (failure) {
      Logger.failure('AppComponent - listenIfAppIsDisabled() - err', failure);
    }
  }
}
