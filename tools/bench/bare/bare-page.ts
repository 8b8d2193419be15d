import { Component, inject } from '@angular/core';
import * as kit from '@ionic/angular/standalone';

/** Every Ionic element that the app uses, imported the usual way. The app itself loads a few large ones later. */
const ELEMENTS = [
  kit.IonApp,
  kit.IonBackButton,
  kit.IonButton,
  kit.IonButtons,
  kit.IonContent,
  kit.IonDatetime,
  kit.IonFooter,
  kit.IonHeader,
  kit.IonIcon,
  kit.IonInfiniteScroll,
  kit.IonInput,
  kit.IonItem,
  kit.IonItemDivider,
  kit.IonLabel,
  kit.IonList,
  kit.IonModal,
  kit.IonNav,
  kit.IonNote,
  kit.IonProgressBar,
  kit.IonRouterOutlet,
  kit.IonSkeletonText,
  kit.IonSpinner,
  kit.IonTextarea,
  kit.IonTitle,
  kit.IonToggle,
  kit.IonToolbar,
] as const;

/** A baseline to compare with: the app's Ionic elements, theme and font, without its own code. */
@Component({
  selector: 'app-root',
  imports: [ELEMENTS],
  template: `
    <ion-app>
      <ion-header>
        <ion-toolbar>
          <ion-buttons slot="start"><ion-back-button defaultHref="/" /></ion-buttons>
          <ion-title>Velora</ion-title>
        </ion-toolbar>
      </ion-header>
      <ion-content class="grey">
        <ion-spinner />
        <ion-input label="Numéro national" labelPlacement="stacked" />
        @if (hasMore) {
          <ion-list>
            <ion-item-divider><ion-label /></ion-item-divider>
            <ion-item><ion-icon /><ion-note /><ion-toggle /><ion-skeleton-text /></ion-item>
          </ion-list>
          <ion-textarea /><ion-datetime /><ion-progress-bar /><ion-infinite-scroll />
          <ion-modal><ion-nav /></ion-modal>
          <ion-router-outlet />
        }
      </ion-content>
      <ion-footer class="grey"><ion-button expand="block" class="C08A">OK</ion-button></ion-footer>
    </ion-app>
  `,
})
export class BarePage {
  protected readonly hasMore: boolean = false;
  protected readonly layers = [inject(kit.AlertController), inject(kit.ActionSheetController)];
}
