import { Component } from '@angular/core';
import { InfoPictoTemplateComponent } from '@ui/templates/info-picto/info-picto-template-component';
import type { InfoPictoTextData } from '@ui/templates/info-picto/info-picto-text-data';
import { type SmaPreavisQueryParams, initInfoPictoTextTemplateData } from '../../data/delay-pages';
import { DelayPage } from './delay-page';

/** Explains the notice period of an insurance that ends. */
@Component({
  selector: 'app-preavis',
  imports: [InfoPictoTemplateComponent],
  template: `
    <app-info-picto-template
      [infoPictoTextData]="record"
      (primaryBottomBtnClickedEvent)="understood()"
      (secondaryBottomBtnClickedEvent)="contactVelora('CONTACT.CRM-MESSAGE.SMA-NOTICE-PERIOD')"
    />
  `,
})
export class PreavisPage extends DelayPage<InfoPictoTextData> {
  constructor() {
    super('personal-data/sma/preavis');
  }

  protected build({ endDate }: SmaPreavisQueryParams): InfoPictoTextData | undefined {
    return endDate ? initInfoPictoTextTemplateData(endDate) : undefined;
  }
}
