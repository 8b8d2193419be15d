import { Component, computed, inject } from '@angular/core';
import { NavController } from '@ionic/angular/standalone';
import { MobileDataService } from '@core/device/mobile-data-service';
import { NativeApp } from '@core/device/native-app';
import { Logger } from '@core/logging/logger';
import type { MaintenanceWarning } from '@core/model/warning/maintenance-warning';
import { belgianNow } from '@core/rules/belgian-time';
import { CurrentUserService } from '@core/store/current-user-service';
import { CommunicationTemplateComponent } from '@ui/templates/communication/communication-template-component';
import type {
  CommunicationTemplateButton,
  CommunicationTemplateData,
} from '@ui/templates/communication/communication-template-data';
import { AppService } from '../page/app-service';
import { StartRouteService } from '../page/start-route-service';
import { CommunicationTemplateService } from './communication-template-service';
import { DeviceIdentifierAlert } from './device-identifier-alert';
import { MobileWarningService } from './mobile-warning-service';
import { WarningService } from './warning-service';

const TAPS_FOR_IDENTIFIER = 10;

/**
 * A maintenance that closes the app or a page, or that is announced. No warning may close this page itself, so it does
 * not extend `BasePage`.
 */
@Component({
  selector: 'app-warnings',
  imports: [CommunicationTemplateComponent],
  template: `
    <app-communication-template
      [communicationData]="communicationData()"
      (buttonTappedEvent)="buttonTapped($event)"
      (primaryBottomBtnContentTappedEvent)="understood()"
      (pictogramTappedEvent)="pictogramTapped()"
    />
  `,
})
export class WarningsPage {
  private readonly appService = inject(AppService);
  private readonly communicationTemplateService = inject(CommunicationTemplateService);
  private readonly currentUserService = inject(CurrentUserService);
  private readonly deviceIdentifierAlert = inject(DeviceIdentifierAlert);
  private readonly mobileDataService = inject(MobileDataService);
  private readonly mobileWarningService = inject(MobileWarningService);
  private readonly nativeApp = inject(NativeApp);
  private readonly navController = inject(NavController);
  private readonly startRouteService = inject(StartRouteService);
  private readonly warningService = inject(WarningService);

  /**
   * The address is still that of the previous page. Coming from a sign-in page or a reload, the member must not get past
   * the PIN. A browser has none.
   */
  private readonly isMemberInside =
    !!this.currentUserService.getUser()?.userId &&
    (this.appService.currentPageIsNotALoginPage() || !this.mobileDataService.checkIfWeAreOnARealDevice());
  private counterPictogramTapped = 0;

  protected readonly communicationData = computed(
    () => this.actualWarning && this.initCommunicationTemplateData(this.actualWarning),
  );

  constructor() {
    if (!this.actualWarning) {
      Logger.error('WarningsPage - constructor() - NO actualWarning');
      void this.leave();
    }
  }

  private get actualWarning(): MaintenanceWarning | undefined {
    return this.warningService.getWarning();
  }

  protected buttonTapped(button: CommunicationTemplateButton): void {
    void this.communicationTemplateService.action(button);
  }

  /**
   * While the whole app is closed, this page is all there is. Only Android lets an app close itself. The maintenance may
   * be over by now, so the database is asked again.
   */
  protected async understood(): Promise<void> {
    const isAppClosed =
      this.actualWarning &&
      this.warningService.checkIfWarningIsGeneralAndInProgress(this.actualWarning) &&
      (await this.mobileWarningService.findWarningOfApp());
    if (!isAppClosed) {
      await this.leave();
    } else if (this.mobileDataService.checkIfWeAreOnARealDevice() && this.mobileDataService.platformIsAndroid()) {
      await this.nativeApp.exit();
    }
  }

  /** Ten taps on the pictogram show the device identifier. Nothing on the screen hints at this. */
  protected pictogramTapped(): void {
    this.counterPictogramTapped++;
    if (this.counterPictogramTapped >= TAPS_FOR_IDENTIFIER) {
      void this.deviceIdentifierAlert.open();
    }
  }

  private initCommunicationTemplateData(warning: MaintenanceWarning): CommunicationTemplateData {
    const { isDisabled, customTitle, description, features, actions, startMaintenance } = warning;
    const state = startMaintenance < belgianNow() ? 'ACTIVE' : 'SCHEDULED';
    return {
      navBarDetailsData: isDisabled
        ? { defaultBackUrl: '/its-me-login', hideBackButtons: true, hideNavBar: true }
        : { defaultBackUrl: '/home', title: 'WARNING.MAINTENANCE', hideBackButtons: !this.isMemberInside },
      pictogram: './assets/icons/icon_info_primary.svg',
      pages: [
        {
          title: customTitle || `WARNING.${state}-WARNINGS-CARD.TITLE`,
          text: [
            description && `<p>${description}</p>`,
            ...features.filter(Boolean).map(feature => `<span>${feature}</span><br>`),
          ].join(''),
          buttons: actions,
        },
      ],
      primaryBottomBtnContent: 'SHARED.UNDERSTOOD',
    };
  }

  private async leave(): Promise<void> {
    if (this.isMemberInside) {
      await this.navController.navigateRoot('/home');
    } else {
      await this.startRouteService.redirectToUnlockOrItsMeLoginPage();
    }
  }
}
