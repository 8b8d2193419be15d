import { Component } from '@angular/core';
import {
  IonApp,
  IonBackButton,
  IonButton,
  IonButtons,
  IonContent,
  IonFooter,
  IonHeader,
  IonInput,
  IonRouterOutlet,
  IonSpinner,
  IonTitle,
  IonToolbar,
  ModalController,
} from '@ionic/angular/standalone';

/** What the first screen of the app cannot do without: the same elements, theme and font, and nothing behind them. */
@Component({
  selector: 'app-root',
  imports: [
    IonApp,
    IonBackButton,
    IonButton,
    IonButtons,
    IonContent,
    IonFooter,
    IonHeader,
    IonInput,
    IonRouterOutlet,
    IonSpinner,
    IonTitle,
    IonToolbar,
  ],
  providers: [ModalController],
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
      </ion-content>
      <ion-footer class="grey"><ion-button expand="block" class="C08A">OK</ion-button></ion-footer>
      @if (hasPages) {
        <ion-router-outlet />
      }
    </ion-app>
  `,
})
export class BarePage {
  protected readonly hasPages: boolean = false;
}
