import { Component, inject } from '@angular/core';
import { firstValueFrom } from 'rxjs';
import { MobileDataService } from '@core/device/mobile-data-service';
import { Logger } from '@core/logging/logger';
import { ButtonAction, type ButtonActionData } from '@core/model/app/button-action';
import { GtmToolCategory, GtmToolFunctionality, GtmToolName, injectTracker } from '@shell/analytics/gtm-tracker';
import { NotificationService } from '@shell/links/notification-service';
import { BasePage } from '@shell/page/base-page';
import { DeviceIdentifierAlert } from '@shell/warnings/device-identifier-alert';
import { CopyAlert } from '@ui/components/copy-alert';
import type { SystemLvlTwoData } from '@ui/templates/system-lvl-two/system-lvl-two-data';
import { SystemLvlTwoTemplateComponent } from '@ui/templates/system-lvl-two/system-lvl-two-template-component';
import { SwModeService } from '../../data/sw-mode-service';
import { SwModeComponent } from '../../components/sw-mode-component';

/** The duration of the hidden animation. */
const ANIMATION_MS = 71_500;

const TOOL = {
  ToolName: GtmToolName.SETTINGS,
  ToolFunctionality: GtmToolFunctionality.SW_MODE,
  ToolCategory: GtmToolCategory.OTHER_INFORMATION,
};

/** Shows the helpdesk this phone's identifier and push token, and starts a hidden animation. */
@Component({
  selector: 'app-technical',
  imports: [SwModeComponent, SystemLvlTwoTemplateComponent],
  template: `
    @if (swModeService.getSWMode()) {
      <app-sw-mode
        class="ion-page"
        role="button"
        tabindex="0"
        (click)="swModeService.setSWMode(false)"
        (keydown.enter)="swModeService.setSWMode(false)"
      />
    } @else {
      <app-system-lvl-two-template
        [systemLvlTwoData]="systemLvlTwoData"
        (rowTableViewClickedEvent)="rowClicked($event)"
      />
    }
  `,
})
export class TechnicalPage extends BasePage {
  private readonly copyAlert = inject(CopyAlert);
  private readonly deviceIdentifierAlert = inject(DeviceIdentifierAlert);
  private readonly mobileDataService = inject(MobileDataService);
  private readonly notificationService = inject(NotificationService);
  protected readonly swModeService = inject(SwModeService);
  private readonly track = injectTracker(TOOL);

  /** The action of each row, by the row's translation key. */
  private readonly actions: Readonly<Record<string, () => void>> = {
    'TECHNICAL.UUID': () => void this.deviceIdentifierAlert.open(),
    'TECHNICAL.FIREBASE-TOKEN': () => this.offerPushToken(),
    'TECHNICAL.SW': () => this.startAnimation(),
  };
  protected systemLvlTwoData?: SystemLvlTwoData;

  constructor() {
    super('app-settings/technical');
  }

  override init(): void {
    this.systemLvlTwoData = {
      navBarDetailsData: { title: 'TECHNICAL.HEADER', defaultBackUrl: '/home' },
      listsRowsWithArrowGroup: [
        {
          rowsDataWithArrow: Object.keys(this.actions).map(text => ({
            content: text,
            buttonActionData: { action: ButtonAction.OTHER, args: text },
          })),
        },
      ],
    };
  }

  protected rowClicked({ args }: ButtonActionData = {}): void {
    this.actions[args]?.();
  }

  private offerPushToken(): void {
    if (!this.mobileDataService.checkIfWeAreOnARealDevice()) {
      Logger.log("TechnicalPage - rowClicked() - On n'est pas sur un réel device");
      return;
    }
    void this.copyAlert.open(
      'TECHNICAL.COPY-FIREBASE-TOKEN',
      async () => (await firstValueFrom(this.notificationService.getFirebaseTokenFromStorage())) || 'NO_TOKEN_SAVED',
    );
  }

  /** The timer is never cancelled: a tap only hides the animation early. */
  private startAnimation(): void {
    this.track();
    this.swModeService.setSWMode(!this.swModeService.getSWMode());
    setTimeout(() => this.swModeService.setSWMode(false), ANIMATION_MS);
  }
}
