import { Component } from '@angular/core';
import { ButtonComponent } from '@ui/components/button-component';
import { MessageComponent } from '@ui/components/message-component';
import { PageComponent } from '@ui/components/page-component';
import { PictoComponent } from '@ui/components/picto-component';
import { TextPipe } from '@ui/components/text-pipe';
import { BasePage } from './base-page';

/** Stands at every address whose own screen does not exist yet, with a way back home. */
@Component({
  selector: 'app-not-yet',
  imports: [ButtonComponent, MessageComponent, PageComponent, PictoComponent, TextPipe],
  template: `
    <app-page isGrey hasLeaves [header]="{ title: 'NOT-YET.TITLE' }">
      <app-message>
        <app-picto disc="C04A" isBig icon="./assets/icons/icon_travaux_primary.svg" />
        <p class="C05AD">{{ 'NOT-YET.MESSAGE' | text }}</p>
        <p class="C05AF">{{ 'NOT-YET.DESCRIPTION' | text }}</p>
      </app-message>
      <app-button footer text="NOT-YET.HOME" (tapped)="goHome()" />
    </app-page>
  `,
})
export class NotYetPage extends BasePage {
  constructor() {
    super();
  }

  protected goHome(): void {
    void this.navigateRoot('/home');
  }
}
