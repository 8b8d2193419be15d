import { Component } from '@angular/core';
import { HomeTileSubject } from '@core/model/home-tile/home-tile-subject';
import { CommunicationTemplateComponent } from '@ui/templates/communication/communication-template-component';
import { BaseCommunicationPage } from '../base-communication-page';

@Component({
  selector: 'app-urgent-communication',
  imports: [CommunicationTemplateComponent],
  templateUrl: '../communication-page.html',
})
export class UrgentCommunicationPage extends BaseCommunicationPage {
  constructor() {
    super({
      pageName: 'urgent-communication',
      title: 'URGENT-COMMUNICATION.HEADER',
      pictogram: './assets/icons/icon_info_primary.svg',
      subject: HomeTileSubject.urgentCommunication,
      getKept: currentUserService => currentUserService.getUrgentCommnunication(),
      getFrom: tile => tile.urgentCommunication,
    });
  }
}
