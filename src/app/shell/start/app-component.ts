import { Component, inject } from '@angular/core';
import { IonApp, IonRouterOutlet, IonSpinner, Platform } from '@ionic/angular/standalone';
import { environment } from '../../core/config/environment';
import { MobileDataService } from '../../core/device/mobile-data-service';
import { PhoneService } from '../../core/device/phone-service';
import { Logger } from '../../core/logging/logger';
import { MonitoringService } from '../../core/logging/monitoring-service';
import { MultiModalBaseService } from '../../ui/modal/multi-modal-base-service';
import { AppRouting } from './app-routing';
import { ThemeService } from './theme-service';

/** Above every handler of the UI kit. */
const BACK_BUTTON_PRIORITY = 9999;

@Component({
  selector: 'app-root',
  imports: [IonApp, IonRouterOutlet, IonSpinner],
  template: `
    <ion-app class="ion-app">
      @if (mobileDataService.getGlobalSpinner()) {
        <ion-spinner class="global" role="status" aria-label="Chargement" />
      }
      <ion-router-outlet id="ion-router-outlet-content" #outlet />
    </ion-app>
  `,
})
export class AppComponent {
  protected readonly mobileDataService = inject(MobileDataService);
  private readonly platform = inject(Platform);
  private readonly phoneService = inject(PhoneService);
  private readonly monitoringService = inject(MonitoringService);
  private readonly multiModalBaseService = inject(MultiModalBaseService);
  private readonly themeService = inject(ThemeService);

  constructor() {
    inject(AppRouting).listen();
    void this.initializeApp();
  }

  private async initializeApp(): Promise<void> {
    await this.platform.ready();
    const deviceId = await this.phoneService.getDeviceUUID();
    void this.monitoringService.init(environment.appInsightsConnectionString);
    this.monitoringService.setDeviceId(deviceId);
    Logger.setMonitoringService(this.monitoringService);
    void this.themeService.setDarkMode();
    this.followBackButton();
  }

  private followBackButton(): void {
    this.platform.backButton.subscribeWithPriority(BACK_BUTTON_PRIORITY, processNextHandler => {
      if (this.multiModalBaseService.getIsModalContainerOpened()) {
        this.multiModalBaseService.goBack();
      } else {
        processNextHandler();
      }
    });
  }
}
