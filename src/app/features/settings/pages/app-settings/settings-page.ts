import { Component, inject } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';
import { environment } from '@core/config/environment';
import { MobileDataService } from '@core/device/mobile-data-service';
import { ButtonAction, type ButtonActionData } from '@core/model/app/button-action';
import { FlowName } from '@core/model/app/flow-name';
import { ThemeMode } from '@core/model/app/theme-mode';
import { fullName } from '@core/rules/full-name';
import { CurrentUserService } from '@core/store/current-user-service';
import { DialogService } from '@shell/modal-pages/dialog-service';
import { MobileUserService } from '@shell/session/mobile-user-service';
import { MemberContextService } from '@shell/session/member-context-service';
import { BasePage } from '@shell/page/base-page';
import { ThemeService } from '@shell/page/theme-service';
import type { RowCallToActionData } from '@ui/components/row-call-to-action/row-call-to-action-data';
import type { RowTableViewData } from '@ui/components/row-table-view/row-table-view-data';
import type { InfoPictoTextData } from '@ui/templates/info-picto/info-picto-text-data';
import type { SystemLvlTwoData } from '@ui/templates/system-lvl-two/system-lvl-two-data';
import { SystemLvlTwoTemplateComponent } from '@ui/templates/system-lvl-two/system-lvl-two-template-component';

const TAPS_FOR_TECHNICAL_PAGE = 10;

const THEME_LABELS: Readonly<Record<ThemeMode, string>> = {
  [ThemeMode.LIGHT]: 'SETTINGS.LIGHT',
  [ThemeMode.DARK]: 'SETTINGS.DARK',
  [ThemeMode.AUTOMATIC]: 'SHARED.AUTOMATIC',
};

const SIGN_OFF_QUESTION: InfoPictoTextData = {
  navBarDetailsData: { hasToManagedCloseModalInsteadOfBack: true },
  pictogram: './assets/icons/icon_logout.svg',
  iconIsError: true,
  title: 'SETTINGS.DISCONNECT',
  subtitle: 'SETTINGS.POPUP-LOGOFF-MESSAGE',
  primaryBottomBtnContent: 'SHARED.YES',
  primaryBottombtnActionData: { action: ButtonAction.DISCONNECT },
  secondaryBottomBtnContent: 'SHARED.NO',
  secondaryBottombtnActionData: { action: ButtonAction.OTHER },
};

/** The member's settings and the sign-off button. */
@Component({
  selector: 'app-settings',
  imports: [SystemLvlTwoTemplateComponent],
  template: `
    <app-system-lvl-two-template
      [systemLvlTwoData]="systemLvlTwoData"
      (rowTableViewClickedEvent)="rowClicked($event)"
      (rowCallToActionClickedEvent)="rowClicked($event)"
      (footerTextTappedEvent)="footerTextTapped()"
    />
  `,
})
export class SettingsPage extends BasePage {
  private readonly currentUserService = inject(CurrentUserService);
  private readonly dialogService = inject(DialogService);
  private readonly memberContextService = inject(MemberContextService);
  private readonly mobileDataService = inject(MobileDataService);
  private readonly mobileUserService = inject(MobileUserService);
  private readonly themeService = inject(ThemeService);
  private readonly translateService = inject(TranslateService);

  private numberOfTimesFooterTextHaveBeenTapped = 0;

  private readonly appearanceRow: RowTableViewData = {
    content: 'SETTINGS.APPEARANCE',
    buttonActionData: { action: ButtonAction.REDIRECTION, redirection: '/app-settings/appearance' },
  };
  private readonly signOffRow: RowCallToActionData = {
    text: this.getMemberName(),
    button: 'SETTINGS.DISCONNECT',
    buttonAction: { action: ButtonAction.DISCONNECT },
  };
  protected readonly systemLvlTwoData: SystemLvlTwoData = {
    navBarDetailsData: { title: 'SHARED.SETTINGS', defaultBackUrl: '/home' },
    listsRowsWithArrowGroup: [
      {
        rowsDataWithArrow: [
          {
            content: 'SETTINGS.NOTIFICATIONS',
            buttonActionData: { action: ButtonAction.REDIRECTION, redirection: '/app-settings/notifications' },
          },
          {
            content: 'PERSONAL-DATA.COMMUNICATION-PREFERENCES.MENU-SETTINGS-TITLE',
            buttonActionData: { action: ButtonAction.OTHER },
          },
          this.appearanceRow,
        ],
      },
    ],
    rowsCallToActionDataLabel: 'SETTINGS.CONNECTED-AS',
    rowsCallToActionData: [this.signOffRow],
  };

  constructor() {
    super('app-settings/settings');
    void this.showVersion();
  }

  /** The member may come back from the choice of the appearance. */
  ionViewWillEnter(): void {
    void this.showTheme();
  }

  protected rowClicked({ action, redirection }: ButtonActionData = {}): void {
    if (this.isSubmitting) {
      return; // The member is being signed off.
    }
    if (action === ButtonAction.DISCONNECT) {
      void this.openDisconnectionModal();
    } else if (action === ButtonAction.OTHER) {
      this.openCommunicationPreferences();
    } else if (redirection) {
      void this.navigateForward(redirection);
    }
  }

  /** Ten taps on the version open the hidden technical page. */
  protected footerTextTapped(): void {
    this.numberOfTimesFooterTextHaveBeenTapped++;
    if (this.numberOfTimesFooterTextHaveBeenTapped >= TAPS_FOR_TECHNICAL_PAGE) {
      void this.navigateForward('/app-settings/technical');
    }
  }

  private getMemberName(): string {
    const user = this.currentUserService.getUser();
    return fullName(user ?? {});
  }

  private async showTheme(): Promise<void> {
    const deviceMode = this.themeService.checkIfDarkModeIsActiveOnDevice() ? ThemeMode.DARK : ThemeMode.LIGHT;
    const mode = (await this.themeService.getMode()) ?? deviceMode;
    this.appearanceRow.contentRight = THEME_LABELS[mode] ?? this.appearanceRow.contentRight;
  }

  private async showVersion(): Promise<void> {
    const isOnDevice = this.mobileDataService.checkIfWeAreOnARealDevice();
    const version = isOnDevice ? await this.phoneService.getAppVersion() : 'Not on a real device';
    const prefix = environment.production ? '' : `${this.translateService.instant('SHARED.ACC-VERSION')} - `;
    this.systemLvlTwoData.footerText = prefix + version;
  }

  private openCommunicationPreferences(): void {
    const route = this.memberContextService.beginFamilyFlow(
      FlowName.communicationPreferences,
      '/me-and-my-family',
      '/personal-data/communication-preferences',
    );
    void this.navigateForward(route);
  }

  private async openDisconnectionModal(): Promise<void> {
    const answer = await this.dialogService.openInfoPictoTextModal(SIGN_OFF_QUESTION);
    if (answer?.action === ButtonAction.DISCONNECT) {
      this.removeAllDataOnDevice();
    }
  }

  private removeAllDataOnDevice(): void {
    const label = 'SettingsPage - removeAllDataOnDevice() - logOffUserAndRemoveDeviceData() - err';
    this.submit(() => this.mobileUserService.signOffAndGoToSignIn(label), {
      label,
      setLoading: isLoading => (this.systemLvlTwoData.isLoading = this.signOffRow.buttonIsLoading = isLoading),
    });
  }
}
