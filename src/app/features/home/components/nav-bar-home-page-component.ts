/*
 * Lays out Ionic's header and scrolling content around whatever the parent projects. The data
 * input decides what the header shows: the title only when it is set, and one kind of button on
 * the right. The pictogram button opens the settings through the nav controller. The host element
 * has the class ion-page, which Ionic's styles use to stack header and content over the full
 * screen.
 */
import { Component, inject, input } from '@angular/core';
import {
  IonButton,
  IonButtons,
  IonContent,
  IonHeader,
  IonTitle,
  IonToolbar,
  NavController,
} from '@ionic/angular/standalone';
import { LogoComponent } from '@ui/components/logo-component';
import { TextPipe } from '@ui/components/text-pipe';
import type { NavBarHomePageData } from './nav-bar-home-page-data';

/** The frame of the home page: a header with the logo and the settings button, above the projected content. */
@Component({
  selector: 'app-nav-bar-home-page',
  imports: [IonButton, IonButtons, IonContent, IonHeader, IonTitle, IonToolbar, LogoComponent, TextPipe],
  template: `
    @let data = navBarHomePageData();
    <ion-header>
      <ion-toolbar>
        <h1 slot="start"><app-logo text="Velora" /></h1>
        @if (data.title) {
          <ion-title>{{ data.title | text }}</ion-title>
        }
        <ion-buttons slot="end">
          @if (data.rightBtnPicto && !data.rightBtnText) {
            <ion-button [attr.aria-label]="'SHARED.SETTINGS' | text" (click)="rightNavBarHomeButtonClicked()">
              <img slot="icon-only" alt="" [src]="data.rightBtnPicto" />
            </ion-button>
          } @else if (data.rightBtnText && !data.rightBtnPicto) {
            <ion-button>{{ data.rightBtnText | text }}</ion-button>
          }
        </ion-buttons>
      </ion-toolbar>
    </ion-header>
    <ion-content><ng-content /></ion-content>
  `,
  styles: `
    ion-toolbar {
      --background: var(--vl-light-accent);
    }
    ion-content {
      --background: linear-gradient(var(--vl-light-accent), var(--vl-page) 24rem);
      border-image-source: var(--background);
    }
    h1 {
      margin: 0 0 0 0.75rem;
    }
    app-logo {
      --height: calc(3.5 * var(--vl-rem));
    }
    ion-buttons img {
      width: 1.5rem;
    }
  `,
  host: { class: 'ion-page' },
})
export class NavBarHomePageComponent {
  private readonly navController = inject(NavController);
  /**
   * Required, so the template can read its fields without a null check; an empty title leaves out
   * the title element.
   */
  readonly navBarHomePageData = input.required<NavBarHomePageData>();

  /**
   * The target is fixed here and doesn't come from the data, so another pictogram would still open
   * the settings, as the button's label says.
   */
  protected rightNavBarHomeButtonClicked(): void {
    void this.navController.navigateForward('/app-settings/settings');
  }
}
