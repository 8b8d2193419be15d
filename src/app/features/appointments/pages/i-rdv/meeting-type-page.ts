import { Component, inject } from '@angular/core';
import { MeetingContactType } from '@core/model/appointment/meeting';
import { BasePage } from '@shell/page/base-page';
import type { ListRegularData } from '@ui/templates/list-regular/list-regular-data';
import { ListRegularTemplateComponent } from '@ui/templates/list-regular/list-regular-template-component';
import { flowHeader } from '../../data/flow-header';
import { IRdvService } from '../../data/i-rdv-service';
import { MobileIRendezVousService } from '../../data/mobile-i-rendez-vous-service';

/** Starts a new booking: in an agency, or as a call from an adviser. */
@Component({
  selector: 'app-meeting-type',
  imports: [ListRegularTemplateComponent],
  template: `<app-list-regular-template [listRegularData]="listRegularData" (rowClickedEvent)="rowClicked($event)" />`,
})
export class MeetingTypePage extends BasePage {
  private readonly iRdvService = inject(IRdvService);
  private readonly mobileIRendezVousService = inject(MobileIRendezVousService);

  protected listRegularData?: ListRegularData;

  constructor() {
    super('i-rdv/meeting-type');
  }

  override init(): void {
    this.iRdvService.resetValues();
    const rowsRegularData = [
      {
        rowId: MeetingContactType.presential,
        text: 'IRDV.MEETING-TYPE.ROW-1.TEXT',
        description: 'IRDV.MEETING-TYPE.ROW-1.DESCRIPTION',
        leftPictogram: './assets/icons/icon_me_accent.svg',
      },
      {
        rowId: MeetingContactType.callback,
        text: 'IRDV.MEETING-TYPE.ROW-2.TEXT',
        description: 'IRDV.MEETING-TYPE.ROW-2.DESCRIPTION',
        leftPictogram: './assets/icons/icon_phone_accent.svg',
      },
    ];
    this.listRegularData = {
      navBarDetailsData: flowHeader('IRDV.MEETING-TYPE.TITLE'),
      title: 'IRDV.MEETING-TYPE.TITLE',
      listRegularGroups: [{ dividerTitle: 'IRDV.MEETING-TYPE.DIVIDER', rowsRegularData }],
    };
  }

  protected rowClicked(meetingType: string | number): void {
    this.mobileIRendezVousService.redirectToTheRightPage(meetingType as MeetingContactType);
  }
}
