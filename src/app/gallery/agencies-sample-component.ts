/*
 * Shows three places through the large-list template, once as rows and once as map markers, both
 * derived from the same constant. The template gets one mutable record: events coming back from it
 * write new values into that record instead of replacing it. Only the flag that says whether the
 * map script has loaded is a signal, and it changes when the promise from the script service
 * resolves.
 */
import { Component, inject, signal } from '@angular/core';
import type { ButtonActionData } from '@core/model/app/button-action';
import { MapsScriptService } from '@ui/components/google-maps/maps-script-service';
import type { ListLargeData } from '@ui/templates/list-large/list-large-data';
import { ListLargeTemplateComponent } from '@ui/templates/list-large/list-large-template-component';

/**
 * The name becomes the row label, the marker title and the marker args, so a choice on the map and
 * one in the list report the same text.
 */
const AGENCIES = [
  { name: 'Namur, rue des Tanneurs', address: '5000 Namur', lat: 50.467, lng: 4.867 },
  { name: 'Bruxelles, boulevard Anspach', address: '1000 Bruxelles', lat: 50.85, lng: 4.352 },
  { name: 'Liège, place du Marché', address: '4000 Liège', lat: 50.645, lng: 5.575 },
];

/** Places in a list and on the map. The record is changed in place, as pages do. */
@Component({
  selector: 'app-agencies-sample',
  imports: [ListLargeTemplateComponent],
  template: `
    <app-list-large-template
      [listLargeData]="list"
      [mapIsLoaded]="mapIsLoaded()"
      (clickOnSwitchButtonEvent)="show($event)"
      (inputEvent)="say('Texte', $event)"
      (placeFoundEvent)="say('Lieu', $event.name)"
      (clickMarkerEvent)="say('Sur la carte', $event.args)"
      (rowClickedEvent)="say('Ligne', $event.label)"
      (rowPictoClickedEvent)="say('Flèche', $event.label)"
    />
  `,
  host: { class: 'ion-page' },
})
export class AgenciesSampleComponent {
  /**
   * Grows by one line per reported event and is not emptied while the component lives.
   */
  private readonly events: string[] = [];
  protected readonly mapIsLoaded = signal(false);
  /**
   * readonly fixes the reference only: show and say assign to properties of this object, and the
   * template keeps the same reference throughout.
   */
  protected readonly list: ListLargeData = {
    navBarDetailsData: { title: 'Agences Velora', collapsable: true, defaultBackUrl: '/gallery' },
    showGoogleAutoCompletePlacesInputData: true,
    googleAutoCompletePlacesInputData: {
      icon: './assets/icons/icon_search_dark.svg',
      placeholder: 'Ville, rue, code postal',
    },
    switchButtons: [
      { text: 'Liste', isActive: true, buttonAction: { redirection: 'LIST' } },
      { text: 'Plan', buttonAction: { redirection: 'MAP' } },
    ],
    googleMapsData: {
      center: { lat: 50.5, lng: 4.5 },
      zoom: 7,
      markers: AGENCIES.map(({ name, lat, lng }) => ({ position: { lat, lng }, options: { title: name }, args: name })),
    },
    listLargeGroupItem: [
      {
        dividerTitle: 'Agences proches de vous',
        rowsLargeData: AGENCIES.map(({ name, address }) => ({
          leftPictogram: './assets/icons/icon_hospital_accent.svg',
          label: name,
          description: address,
          rightButtonPictogram: './assets/icons/icon_arrow-right_light.svg',
        })),
      },
    ],
    smallText: 'Touchez une agence pour la choisir.',
  };

  /**
   * inject needs an injection context, which the constructor provides. If the promise resolves to
   * false, the flag simply keeps its initial value.
   */
  constructor() {
    void inject(MapsScriptService)
      .load()
      .then(isLoaded => this.mapIsLoaded.set(isLoaded));
  }

  /**
   * One comparison sets both flags, so list and map swap together: 'MAP' gives true for both,
   * while 'LIST' or a missing action gives false for both.
   */
  protected show(action?: ButtonActionData): void {
    this.list.showGoogleMaps = this.list.hideListLarge = action?.redirection === 'MAP';
  }

  /**
   * A null or undefined text leaves the part after the colon blank. The whole history is joined
   * again each time, so after 'Texte : Na' and 'Ligne : Namur' smallText holds both, separated by
   * a break tag.
   */
  protected say(what: string, text?: string | null): void {
    this.events.push(`${what} : ${text ?? ''}`);
    this.list.smallText = this.events.join('<br />');
  }
}
