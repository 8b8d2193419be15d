import type { NavBarDetailsData } from '../../components/nav-bar-details/nav-bar-details-data';
import type { RadioData } from '../../components/radio/radio-data';

/** Texts are translation keys or ready texts. */
export interface ListRadioData {
  navbarDetailsData?: NavBarDetailsData;
  /** The page shows a spinner until this is true. */
  dataAreLoaded?: boolean;
  title?: string;
  radioData?: RadioData;
  /** The choices could not be read, and one line says so. */
  isUnavailable?: boolean;
  /** A word to tap under the choices. */
  footerLabel?: string;
}
