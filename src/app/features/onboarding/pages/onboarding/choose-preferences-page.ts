import { Component } from '@angular/core';
import { LogLevel } from '@core/logging/log-level';
import { Logger } from '@core/logging/logger';
import { BasePage } from '@shell/page/base-page';
import type { RowIonToggleData } from '@ui/components/row-ion-toggle/row-ion-toggle-data';
import type { SystemLvlTwoData } from '@ui/templates/system-lvl-two/system-lvl-two-data';
import { SystemLvlTwoTemplateComponent } from '@ui/templates/system-lvl-two/system-lvl-two-template-component';

const TOPICS = ['COMMUNICATION', 'ADVICES', 'REFUNDS', 'NEWS'];

/** The fund saves none of these choices yet. */
@Component({
  selector: 'app-choose-preferences',
  imports: [SystemLvlTwoTemplateComponent],
  template: `
    <app-system-lvl-two-template
      [systemLvlTwoData]="systemLvlTwoData"
      (rowIonToggleChangedEvent)="rowIonToggleChanged($event)"
      (primaryBtnClickedEvent)="primaryBtnClicked()"
    />
  `,
})
export class ChoosePreferencesPage extends BasePage {
  protected readonly systemLvlTwoData: SystemLvlTwoData = {
    navBarDetailsData: { hasToManagedCloseModalInsteadOfBack: true },
    pictogram: './assets/icons/icon_chat_accent.svg',
    title: 'ONBOARDING.CHOOSE-PREFERENCES.TITLE',
    titleIsCentered: true,
    subtitle: 'ONBOARDING.CHOOSE-PREFERENCES.SUBTITLE',
    subtitleIsCentered: true,
    rowsIonToggle: TOPICS.map(topic => ({
      text: `ONBOARDING.CHOOSE-PREFERENCES.NOTIFICATIONS.${topic}.TITLE`,
      subText: `ONBOARDING.CHOOSE-PREFERENCES.NOTIFICATIONS.${topic}.SUBTITLE`,
      isChecked: false,
    })),
    primaryButtonText: 'SHARED.NEXT',
  };

  constructor() {
    super('onboarding/choose-preferences');
  }

  protected rowIonToggleChanged(event: RowIonToggleData): void {
    Logger.write(LogLevel.TRACE, 'ChoosePreferencesPage - rowIonToggleChanged()', event);
  }

  protected primaryBtnClicked(): void {
    void this.navigateForward('/onboarding/activate-notifications');
  }
}
