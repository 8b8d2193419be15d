/*
 * Draws a fixed page from translation keys, with a single button whose tap runs goHome. The class
 * loads no data and adds no state of its own, so the same page can serve any number of routes.
 */
import { Component, inject } from '@angular/core';
import { NavController } from '@ionic/angular/standalone';
import { ButtonComponent } from '../../../ui/components/button';
import { PageComponent } from '../../../ui/components/page';
import { PictoComponent } from '../../../ui/components/picto';
import { TextPipe } from '../../../ui/components/text-pipe';
import { BasePage } from '../base-page';

/** Stands at every address whose own screen does not exist yet, with a way back home. */
@Component({
  selector: 'app-not-yet',
  imports: [ButtonComponent, PageComponent, PictoComponent, TextPipe],
  template: `
    <app-page isGrey hasLeaves [header]="{ title: 'NOT-YET.TITLE' }">
      <div class="empty">
        <app-picto disc="C04A" isBig icon="./assets/icons/icon_travaux_primary.svg" />
        <p class="C05AD">{{ 'NOT-YET.MESSAGE' | text }}</p>
        <p class="C05AF">{{ 'NOT-YET.DESCRIPTION' | text }}</p>
      </div>
      <div footer><app-button text="NOT-YET.HOME" (tapped)="goHome()" /></div>
    </app-page>
  `,
  host: { class: 'ion-page' },
  styles: `
    .empty {
      display: grid;
      justify-items: center;
      gap: 0.75rem;
      padding: 3rem 2rem;
      text-align: center;
    }
  `,
})
export class NotYetPage extends BasePage {
  private readonly navController = inject(NavController);

  /**
   * The base constructor gets no page name here, whereas SplashPage passes 'splash'.
   */
  constructor() {
    super();
  }

  /**
   * Home becomes the new root of Ionic's page stack, so a swipe back from there does not return to
   * this page.
   */
  protected goHome(): void {
    void this.navController.navigateRoot('/home');
  }
}
