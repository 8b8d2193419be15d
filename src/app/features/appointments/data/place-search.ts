import type { IcasAgency } from '@core/model/agency/icas-agency';
import type { GoogleMapsMarker } from '@ui/components/google-maps/google-maps-data';
import { addressSearch, sortedBy } from './agency-lists';
import { AgencyLocator } from './agency-locator';

const NEAREST_COUNT = 5;

/** The loaded places of one type, and the member's search through them: by text, or around a chosen address. */
export class PlaceSearch {
  private agencies: IcasAgency[] = [];
  private inputSearchValue = '';
  /** The address that the member has chosen, which also counts for the places of another type. */
  private center?: [lat: number, long: number];
  private search = addressSearch(this.agencies);
  /** The map tracks its markers by identity, and would draw new records anew after every typed letter. */
  private readonly markers = new WeakMap<IcasAgency, GoogleMapsMarker>();

  setAgencies(agencies: readonly IcasAgency[]): void {
    this.agencies = sortedBy(agencies, ({ name }) => name);
    this.search = addressSearch(this.agencies);
  }

  /** Another text ends a search around an address. */
  setText(text = ''): void {
    if (text !== this.inputSearchValue) {
      this.inputSearchValue = text;
      this.center = undefined;
    }
  }

  searchAround(lat: number, long: number): void {
    this.center = [lat, long];
  }

  /** Empty unless the member has chosen an address. */
  nearestAgencies(): IcasAgency[] {
    return this.center ? AgencyLocator.searchNearestAgency(...this.center, this.agencies, NEAREST_COUNT) : [];
  }

  /** A suggestion of the maps service reads "5000, Belgique", so only the text before the first comma is searched. */
  filteredAgencies(): IcasAgency[] {
    const text = this.inputSearchValue;
    const nearest = this.nearestAgencies();
    return nearest.length > 0 ? nearest : this.search(text.split(',')[0] || text);
  }

  markersOf(places: readonly IcasAgency[]): GoogleMapsMarker[] {
    return places.flatMap(place => {
      const position = positionOf(place);
      if (position && !this.markers.has(place)) {
        this.markers.set(place, { position, options: { title: place.name, label: '' }, args: place });
      }
      return this.markers.get(place) ?? [];
    });
  }
}

/** A place without coordinates has no position: at 0 it would lie in the Atlantic. */
export function positionOf({ latitude, longitude }: IcasAgency): google.maps.LatLngLiteral | undefined {
  const [lat, lng] = [Number(latitude), Number(longitude)];
  return lat && lng ? { lat, lng } : undefined;
}

/** Of a site and its own services, only those on the side that comes first stay. */
export function withoutRelatedPlaces(places: readonly IcasAgency[]): IcasAgency[] {
  const [ids, parentIds] = [new Set<number | null>(), new Set<number | null>()];
  return places.filter(({ id, parentID }) => {
    const isRelated = (id && parentIds.has(id)) || (parentID && ids.has(parentID));
    if (!isRelated) {
      ids.add(id);
      parentIds.add(parentID);
    }
    return !isRelated;
  });
}
