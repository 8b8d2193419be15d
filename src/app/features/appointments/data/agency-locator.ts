import type { IcasAgency } from '@core/model/agency/icas-agency';

interface Point {
  lat: number;
  long: number;
}

/** Belgium is small enough to be treated as flat. */
export class AgencyLocator {
  static readonly metersFor1DegreLat = 111_000;
  static readonly metersFor1DegreLong = 69_500;

  /** A missing coordinate counts as 0, which puts that agency far away. */
  static searchNearestAgency(lat: number, long: number, agencies: readonly IcasAgency[], n = 3): IcasAgency[] {
    const distanceTo = ({ latitude, longitude }: IcasAgency) =>
      this.getDistance({ lat, long }, { lat: Number(latitude) || 0, long: Number(longitude) || 0 });
    return [...agencies].sort((a, b) => distanceTo(a) - distanceTo(b)).slice(0, n);
  }

  /** The square of the distance in metres, which is enough to compare two distances. */
  static getDistance(a: Point, b: Point): number {
    return ((a.lat - b.lat) * this.metersFor1DegreLat) ** 2 + ((a.long - b.long) * this.metersFor1DegreLong) ** 2;
  }
}
