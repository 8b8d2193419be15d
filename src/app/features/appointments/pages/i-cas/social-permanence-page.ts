import { Component, inject } from '@angular/core';
import { openExternal, phoneAddress } from '@core/device/open-external';
import { BasePage } from '@shell/page/base-page';
import { InformationTemplateComponent } from '@ui/templates/information/information-template-component';
import type { InformationTemplateData } from '@ui/templates/information/information-template-data';
import { IcasService, socialPermanenceOf } from '../../data/icas-service';
import { MobileICasService } from '../../data/mobile-i-cas-service';
import { phoneRow } from '../../data/place-records';

/** The social permanence of an agency. It has its own phone and hours, and closes when the agency does. */
@Component({
  selector: 'app-social-permanence',
  imports: [InformationTemplateComponent],
  template: `
    <app-information-template
      [informationTemplateData]="informationTemplateData"
      (rightBtnClickedEvent)="rightBtnClicked()"
      (rowLargeDataClickedEvent)="rowLargeDataClicked()"
      (subtitleClickedEvent)="subtitleClicked()"
    />
  `,
})
export class SocialPermanencePage extends BasePage {
  private readonly mobileICasService = inject(MobileICasService);

  protected informationTemplateData?: InformationTemplateData;
  private readonly selectedAgency = inject(IcasService).getAgency();
  private readonly permanence = socialPermanenceOf(this.selectedAgency);

  constructor() {
    super('i-cas/social-permanence');
  }

  override init(): void {
    if (!this.selectedAgency || !this.permanence) {
      // A link may have opened this page, and there is then no earlier one in the history.
      void this.navigateBack(this.selectedAgency ? '/i-cas/agency-info' : '/i-cas/velora-agencies');
      return;
    }
    const { phone, timesheets } = this.permanence;
    const { unavailabilities } = this.selectedAgency;
    this.informationTemplateData = {
      navBarDetailsData: {
        title: 'AGENCY-INFORMATION.SOCIAL-PERMANENCE',
        defaultBackUrl: '/i-cas/velora-agencies',
        rightBtnText: 'SHARED.SHUT',
      },
      title: 'AGENCY-INFORMATION.SOCIAL-PERMANENCE',
      greyBackground: true,
      rowsLargeData: [phoneRow(phone)],
      timetable: this.mobileICasService.initTimetable('AGENCY-INFORMATION.SCHEDULE', timesheets, unavailabilities),
    };
  }

  protected rightBtnClicked(): void {
    void this.navigateRoot('/i-rdv/contact-velora');
  }

  protected rowLargeDataClicked(): void {
    if (this.permanence?.phone) {
      openExternal(phoneAddress(this.permanence.phone));
    }
  }

  protected subtitleClicked(): void {
    this.mobileICasService.toggleClosures(
      this.informationTemplateData?.timetable,
      this.selectedAgency?.unavailabilities,
    );
  }
}
