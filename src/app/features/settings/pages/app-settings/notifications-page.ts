import { Component, inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { MobileDataService } from '@core/device/mobile-data-service';
import { NativeApp } from '@core/device/native-app';
import { NativeAppSettings } from '@core/device/native-app-settings';
import { NativePush } from '@core/device/native-push';
import { ButtonAction, type ButtonActionData } from '@core/model/app/button-action';
import { NotificationService } from '@shell/links/notification-service';
import { BasePage } from '@shell/page/base-page';
import type { RowTableViewData } from '@ui/components/row-table-view/row-table-view-data';
import type { SystemLvlTwoData } from '@ui/templates/system-lvl-two/system-lvl-two-data';
import { SystemLvlTwoTemplateComponent } from '@ui/templates/system-lvl-two/system-lvl-two-template-component';

/** Whether the phone lets the fund notify the member. Only the phone's own settings can change that. */
@Component({
  selector: 'app-notifications',
  imports: [SystemLvlTwoTemplateComponent],
  template: `
    <app-system-lvl-two-template
      [systemLvlTwoData]="systemLvlTwoData"
      (rowTableViewClickedEvent)="rowClicked($event)"
    />
  `,
})
export class NotificationsPage extends BasePage {
  private readonly mobileDataService = inject(MobileDataService);
  private readonly nativeAppSettings = inject(NativeAppSettings);
  private readonly nativePush = inject(NativePush);
  private readonly notificationService = inject(NotificationService);

  private readonly permissionRow: RowTableViewData = {
    content: 'NOTIFICATIONS.ROW-CONTENT',
    buttonActionData: { action: ButtonAction.OPEN_PARAMETERS },
  };
  protected readonly systemLvlTwoData: SystemLvlTwoData = {
    navBarDetailsData: { title: 'NOTIFICATIONS.TITLE', defaultBackUrl: '/app-settings/settings' },
    listsRowsWithArrowGroup: [
      {
        title: 'NOTIFICATIONS.ROWS-TITLE',
        description: 'NOTIFICATIONS.ROWS-LABEL',
        rowsDataWithArrow: [this.permissionRow],
      },
    ],
  };

  constructor() {
    super('app-settings/notifications');
    this.refresh();
    this.notificationService.updatePushNotificationsPreferences();
    // The member comes back from the phone's settings.
    inject(NativeApp)
      .resumes()
      .pipe(takeUntilDestroyed())
      .subscribe(() => this.refresh());
  }

  protected rowClicked({ action }: ButtonActionData = {}): void {
    if (action === ButtonAction.OPEN_PARAMETERS) {
      void this.nativeAppSettings.openAppDetails();
    }
  }

  private refresh(): void {
    if (!this.mobileDataService.checkIfWeAreOnARealDevice()) {
      return;
    }
    this.load(this.nativePush.isAllowed(), {
      label: 'NotificationsPage - refresh() - err',
      next: isAllowed => (this.permissionRow.contentRight = isAllowed ? 'SHARED.ENABLED' : 'SHARED.DISABLED'),
    });
  }
}
