import type { EFormsThematic } from '@core/model/eforms/eforms-thematic';

/** What one visit to the forms is about, and where it came from. */
export interface EFormsContext {
  /** Selects the listed forms, and the variants of the texts. */
  thematic: EFormsThematic;
  /** The title of the list, as a translation key. */
  title?: string;
  /** Replaces the list route of the thematic. */
  eFormsListRoute?: string;
  /** A list of exactly one form opens it at once. */
  autoSelect?: boolean;
  /** Where the form page goes back to, and where it goes after the last confirmation. */
  eFormsPageBackNavigation?: string;
  /** The list has no search bar, tags or filter. */
  useLiteView?: boolean;
}
