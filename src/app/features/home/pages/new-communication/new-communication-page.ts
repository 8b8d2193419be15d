/*
 * Binds the shared communication template to the new communication: the class supplies the texts
 * and two readers, and `ShownCommunication` does the looking up and the showing.
 */
import { Component } from '@angular/core';
import { HomeTileSubject } from '@core/model/home-tile/home-tile-subject';
import { BasePage } from '@shell/page/base-page';
import { CommunicationTemplateComponent } from '@ui/templates/communication/communication-template-component';
import { ShownCommunication } from '../shown-communication';

@Component({
  selector: 'app-new-communication',
  imports: [CommunicationTemplateComponent],
  templateUrl: '../communication-page.html',
})
export class NewCommunicationPage extends BasePage {
  /**
   * `ShownCommunication` calls `inject()`, which works in a field initialiser. Fields are set
   * after `super()` returns, so it can use the page at once.
   */
  protected readonly communication = new ShownCommunication(this, {
    title: 'NEW-COMMUNICATION.HEADER',
    pictogram: './assets/icons/icon_info_accent.svg',
    subject: HomeTileSubject.newCommunication,
    getKept: currentUserService => currentUserService.getNewCommnunication(),
    getFrom: tile => tile.newCommunication,
  });

  constructor() {
    super('new-communication');
  }
}
