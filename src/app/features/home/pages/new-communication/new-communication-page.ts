import { Component } from '@angular/core';
import { HomeTileSubject } from '@core/model/home-tile/home-tile-subject';
import { CommunicationTemplateComponent } from '@ui/templates/communication/communication-template-component';
import { BaseCommunicationPage } from '../base-communication-page';

@Component({
  selector: 'app-new-communication',
  imports: [CommunicationTemplateComponent],
  templateUrl: '../communication-page.html',
})
export class NewCommunicationPage extends BaseCommunicationPage {
  constructor() {
    super({
      pageName: 'new-communication',
      title: 'NEW-COMMUNICATION.HEADER',
      pictogram: './assets/icons/icon_info_accent.svg',
      subject: HomeTileSubject.newCommunication,
      getKept: currentUserService => currentUserService.getNewCommnunication(),
      getFrom: tile => tile.newCommunication,
    });
  }
}
