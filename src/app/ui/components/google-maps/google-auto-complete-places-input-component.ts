import { type AfterViewInit, Component, DestroyRef, NgZone, inject, input, output, viewChild } from '@angular/core';
import { PictoComponent } from '../picto-component';
import { SearchFieldComponent } from '../search-field-component';
import type { GoogleAutoCompletePlacesInputData } from './google-auto-complete-places-input-data';

const autoCompleteOptions = { componentRestrictions: { country: ['be', 'fr', 'de', 'lu', 'nl'] } };

/**
 * An address field with Google Maps suggestions. The maps script must be loaded first: see `MapsScriptService`.
 *
 * | the member                     | who finds the place                                        |
 * | taps a suggestion              | the service's list of suggestions                          |
 * | picks one with the Enter key   | the same list; the search that Enter starts keeps quiet    |
 * | types and presses Enter        | our search: the best guess of the service                  |
 */
@Component({
  selector: 'app-google-auto-complete-places-input',
  imports: [PictoComponent, SearchFieldComponent],
  template: `
    @if (inputData(); as data) {
      @if (data.placeholder) {
        <app-search-field
          [icon]="data.icon"
          [placeholder]="data.placeholder"
          (typed)="inputSearchEvent.emit($event ?? '')"
          (keydown.enter)="enterPressed($event)"
          (keyup.enter)="onSearch()"
        />
      } @else {
        <app-picto [icon]="data.icon" />
      }
    }
  `,
})
export class GoogleAutoCompletePlacesInputComponent implements AfterViewInit {
  readonly inputData = input<GoogleAutoCompletePlacesInputData | null>();
  readonly inputSearchEvent = output<string>();
  readonly placeFoundEvent = output<google.maps.places.PlaceResult>();

  private readonly ngZone = inject(NgZone);
  private readonly destroyRef = inject(DestroyRef);
  private readonly searchField = viewChild(SearchFieldComponent);
  /** The list of suggestions has reported a place since Enter was last pressed. */
  private placeResultFound = false;

  ngAfterViewInit(): void {
    const field = this.searchField()?.field().nativeElement;
    if (field) {
      this.initAutoCompleteField(field);
    }
  }

  protected enterPressed(event: Event): void {
    // A key that is held down fires repeated events.
    if (!(event as KeyboardEvent).repeat) {
      this.placeResultFound = false;
    }
  }

  protected onSearch(): void {
    const field = this.searchField()!.field().nativeElement;
    const query = { ...autoCompleteOptions, input: field.value, types: ['geocode', 'establishment'] };
    void new google.maps.places.AutocompleteService().getPlacePredictions(query, predictions => {
      const best = predictions?.[0];
      if (!best) {
        return;
      }
      new google.maps.places.PlacesService(field).getDetails({ placeId: best.place_id }, place => {
        if (place && !this.placeResultFound) {
          if (best.structured_formatting?.main_text && best.description) {
            field.value = best.description;
          }
          this.placeFound(place);
        }
      });
    });
  }

  private initAutoCompleteField(field: HTMLInputElement): void {
    const suggestions = new google.maps.places.Autocomplete(field, autoCompleteOptions);
    suggestions.addListener('place_changed', () => {
      const place = suggestions.getPlace();
      if (place.geometry) {
        this.placeResultFound = true;
        this.placeFound(place);
      }
    });
  }

  /** Google Maps calls back outside Angular's zone, possibly after the member has left the page. */
  private placeFound(place: google.maps.places.PlaceResult): void {
    if (!this.destroyRef.destroyed) {
      this.ngZone.run(() => this.placeFoundEvent.emit(place));
    }
  }
}
