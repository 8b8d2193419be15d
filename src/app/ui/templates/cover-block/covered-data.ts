import type { CoverBlockData } from '../../components/cover-block/cover-block-data';
import type { CtContactUsData } from '../../components/ct-contact-us/ct-contact-us-data';
import type { NavBarDetailsData } from '../../components/nav-bar-details/nav-bar-details-data';

/** Texts are translation keys or ready texts; the first two may hold markup. */
export interface CoveredData {
  navBarDetailsData?: NavBarDetailsData;
  mainTitle?: string;
  explanation?: string;
  covered?: CoverBlockData;
  partialCovered?: CoverBlockData;
  unCovered?: CoverBlockData;
  /** Stands under `unCovered`, and never without it. */
  uncoveredButton?: string;
  ceamZoneTitle?: string;
  /** One card for each area or country. */
  countryList?: CtContactUsData[];
  primaryButtonText?: string;
}
