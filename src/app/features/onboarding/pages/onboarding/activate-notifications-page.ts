import { Component, inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { NEVER, filter, switchMap } from 'rxjs';
import { MobileDataService } from '@core/device/mobile-data-service';
import { NativeApp } from '@core/device/native-app';
import { NativeAppSettings } from '@core/device/native-app-settings';
import { NativePush } from '@core/device/native-push';
import { Logger } from '@core/logging/logger';
import { NotificationService } from '@shell/links/notification-service';
import { BasePage } from '@shell/page/base-page';
import { InfoPictoTemplateComponent } from '@ui/templates/info-picto/info-picto-template-component';
import type { InfoPictoTextData } from '@ui/templates/info-picto/info-picto-text-data';
import { MobileOnboardingService } from '../../data/mobile-onboarding-service';

/** The last question: may the fund notify the member on this phone? The phone itself asks it, above this screen. */
@Component({
  selector: 'app-activate-notifications',
  imports: [InfoPictoTemplateComponent],
  template: `
    <app-info-picto-template
      [infoPictoTextData]="infoPictoTextData"
      (primaryBottomBtnClickedEvent)="next()"
      (secondaryBottomBtnClickedEvent)="openParameters()"
    />
  `,
})
export class ActivateNotificationsPage extends BasePage {
  private readonly mobileDataService = inject(MobileDataService);
  private readonly mobileOnboardingService = inject(MobileOnboardingService);
  private readonly nativeApp = inject(NativeApp);
  private readonly nativeAppSettings = inject(NativeAppSettings);
  private readonly nativePush = inject(NativePush);
  private readonly notificationService = inject(NotificationService);

  protected readonly infoPictoTextData: InfoPictoTextData = {
    navBarDetailsData: { hasToManagedCloseModalInsteadOfBack: true, shouldUpperLeftButtonBeAnArrow: true },
    pictogram: './assets/icons/icon_notif_accent.svg',
    title: 'ONBOARDING.ACTIVATE-NOTIFICATIONS.TITLE',
    subtitle: 'ONBOARDING.ACTIVATE-NOTIFICATIONS.SUBTITLE',
    description: 'ONBOARDING.ACTIVATE-NOTIFICATIONS.DESCRIPTION',
    secondaryBottomBtnContent: 'ONBOARDING.ACTIVATE-NOTIFICATIONS.OPEN-PARAMETERS',
    primaryBottomBtnContent: 'SHARED.NEXT',
  };

  constructor() {
    super('onboarding/activate-notifications');
    this.initPushNotifications();
    this.finishWhenAllowed();
  }

  protected next(): void {
    this.submit(() => this.mobileOnboardingService.finish(this), {
      label: 'ActivateNotificationsPage - next() - err',
      receipt: () => undefined,
    });
  }

  protected openParameters(): void {
    if (this.mobileDataService.checkIfWeAreOnARealDevice()) {
      void this.nativeAppSettings.openNotifications();
    } else {
      Logger.log('ActivateNotificationsPage - openParameters() - NOT_ON_A_REAL_DEVICE');
    }
  }

  private initPushNotifications(): void {
    if (this.mobileDataService.checkIfWeAreOnARealDevice()) {
      this.notificationService.askToReceiveNotification().subscribe();
    }
  }

  /** A member who returns with the permission granted, from the phone's settings or its own question, is taken home. */
  private finishWhenAllowed(): void {
    this.isShown
      .pipe(
        switchMap(isShown => (isShown ? this.nativeApp.resumes() : NEVER)),
        switchMap(() => this.nativePush.isAllowed()),
        filter(Boolean),
        takeUntilDestroyed(),
      )
      .subscribe(() => this.next());
  }
}
