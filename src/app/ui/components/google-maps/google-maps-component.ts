/*
 * Draws one map from a single record and sends marker taps back to the parent. Nothing but a
 * possible spinner appears until the record has both a centre and a zoom, so a zoom of 0 counts as
 * missing. Markers are tracked by object identity: replacing a marker object rebuilds its pin,
 * while keeping the object keeps the pin.
 */
import { Component, booleanAttribute, input, output } from '@angular/core';
import { GoogleMap, MapMarker } from '@angular/google-maps';
import { IonSpinner } from '@ionic/angular/standalone';
import type { GoogleMapsData, GoogleMapsMarker } from './google-maps-data';

/** A map with tappable markers. Show it only once the maps script is loaded: see `MapsScriptService`. */
@Component({
  selector: 'app-google-maps',
  imports: [GoogleMap, IonSpinner, MapMarker],
  template: `
    @if (isLoading()) {
      <ion-spinner class="global" role="status" aria-label="Chargement" />
    }
    @let data = googleMapsData() ?? {};
    @if (data.center && data.zoom) {
      <google-map
        width="100%"
        height="100%"
        [class.loading]="isLoading()"
        [center]="data.center"
        [zoom]="data.zoom"
        [options]="data.options ?? {}"
      >
        @for (marker of data.markers; track marker) {
          <map-marker
            [position]="marker.position"
            [options]="marker.options ?? {}"
            (mapClick)="clickMarkerEvent.emit(marker)"
          />
        }
      </google-map>
    }
  `,
  styles: `
    google-map {
      display: block;
      height: calc(100vh - 10rem);
      margin-top: var(--vl-gap);
    }
    .loading {
      opacity: 0.6;
    }
  `,
})
export class GoogleMapsComponent {
  readonly googleMapsData = input<GoogleMapsData | null>();
  /**
   * Independent of the record: a map that is already drawn stays in place at reduced opacity under
   * the spinner.
   */
  readonly isLoading = input(false, { transform: booleanAttribute });
  /**
   * Emits the very object from the markers list, so the parent can read back the args it put
   * there.
   */
  readonly clickMarkerEvent = output<GoogleMapsMarker>();
}
