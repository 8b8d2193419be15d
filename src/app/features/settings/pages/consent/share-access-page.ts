import { Component, inject } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';
import { belgianNow } from '@core/rules/belgian-time';
import { DateUtils } from '@core/rules/date-utils';
import { BasePage } from '@shell/page/base-page';
import type { ContentTextData } from '@ui/templates/content-text/content-text-data';
import { ContentTextTemplateComponent } from '@ui/templates/content-text/content-text-template-component';
import { ConsentService } from '../../data/consent-service';

/** Confirms whether the titular goes on seeing the member's health data. */
@Component({
  selector: 'app-share-access',
  imports: [ContentTextTemplateComponent],
  template: `
    <app-content-text-template
      [contentTextData]="contentTextData"
      (primaryButtonclickedEvent)="understood()"
      (tertiaryButtonclickedEvent)="changeMyMind()"
    />
  `,
})
export class ShareAccessPage extends BasePage {
  private readonly consentService = inject(ConsentService);
  private readonly translateService = inject(TranslateService);

  protected contentTextData?: ContentTextData;

  constructor() {
    super('consent/share-access');
  }

  override init(): void {
    const isShared = this.consentService.getShareAccessWithTitular();
    const texts = `SHARE-ACCESS.${isShared ? 'CONTINUE' : 'STOP'}-GIVING-ACCESS`;
    const date = DateUtils.toNumericDate(DateUtils.addOrRemoveDaysToADate(belgianNow(), 1));
    this.contentTextData = {
      navBarDetailsData: { title: `${texts}.HEADER`, defaultBackUrl: '/consent/authorize-access' },
      title: this.consentService.translateForTitular(`${texts}.TITLE`),
      contacts: [
        {
          pictogram: './assets/icons/icon_help_accent.svg',
          pictoStyle: 'C04A',
          text: this.translateService.instant(`${texts}.CONTACT-MESSAGE`, { date }) as string,
          description: 'SHARE-ACCESS.YOU-CAN-CHANGE-YOUR-MIND',
        },
      ],
      contentIsGrey: true,
      primaryButton: 'SHARED.UNDERSTOOD',
      tertiaryButton: 'SHARE-ACCESS.CHANGE-MY-MIND',
    };
  }

  protected understood(): void {
    void this.navigateRoot('/home');
  }

  /** Back to the choice. */
  protected changeMyMind(): void {
    void this.navigateBack('/consent/authorize-access');
  }
}
