import { Component, inject } from '@angular/core';
import { ThemeMode } from '@core/model/app/theme-mode';
import { BasePage } from '@shell/page/base-page';
import { ThemeService } from '@shell/page/theme-service';
import type { SystemFormRadioData } from '@ui/templates/system-form-radio/system-form-radio-data';
import { SystemFormRadioTemplateComponent } from '@ui/templates/system-form-radio/system-form-radio-template-component';

/** Always dark or always light. A choice shows at once. */
@Component({
  selector: 'app-appearance',
  imports: [SystemFormRadioTemplateComponent],
  template: `
    <app-system-form-radio-template
      [systemFormRadioData]="systemFormRadioData"
      (firstRadioGroupChangeEvent)="choose($event)"
    />
  `,
})
export class AppearancePage extends BasePage {
  private readonly themeService = inject(ThemeService);

  protected readonly systemFormRadioData: SystemFormRadioData = {
    navBarDetailsData: { title: 'APPEARANCE.TITLE', defaultBackUrl: '/home' },
  };

  constructor() {
    super('app-settings/appearance');
    void this.showChoices();
  }

  protected choose(mode: unknown): void {
    void this.themeService.choose(mode as ThemeMode);
  }

  private async showChoices(): Promise<void> {
    const isDark = this.themeService.isDark(await this.themeService.getMode());
    this.systemFormRadioData.firstRadioData = {
      selectItemsData: [
        { text: 'APPEARANCE.DARK', value: ThemeMode.DARK, isChecked: isDark },
        { text: 'APPEARANCE.LIGHT', value: ThemeMode.LIGHT, isChecked: !isDark },
      ],
    };
  }
}
