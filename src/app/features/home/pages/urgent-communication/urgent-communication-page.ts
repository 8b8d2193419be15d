/*
 * Shows the urgent communication with the same template and the same `ShownCommunication` as the
 * new one; only the texts, the subject and the two readers differ.
 */
import { Component } from '@angular/core';
import { HomeTileSubject } from '@core/model/home-tile/home-tile-subject';
import { BasePage } from '@shell/page/base-page';
import { CommunicationTemplateComponent } from '@ui/templates/communication/communication-template-component';
import { ShownCommunication } from '../shown-communication';

@Component({
  selector: 'app-urgent-communication',
  imports: [CommunicationTemplateComponent],
  templateUrl: '../communication-page.html',
})
export class UrgentCommunicationPage extends BasePage {
  protected readonly communication = new ShownCommunication(this, {
    title: 'URGENT-COMMUNICATION.HEADER',
    pictogram: './assets/icons/icon_info_primary.svg',
    subject: HomeTileSubject.urgentCommunication,
    getKept: currentUserService => currentUserService.getUrgentCommnunication(),
    // Called only when `getKept` gives nothing, and only for a tile whose `subjectKey` is
    // `subject`; a result without pages counts as not found.
    getFrom: tile => tile.urgentCommunication,
  });

  constructor() {
    super('urgent-communication');
  }
}
