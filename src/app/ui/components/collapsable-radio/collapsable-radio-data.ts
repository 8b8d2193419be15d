import type { RadioData } from '../radio/radio-data';

/** The opener's own record: the sheet marks the choices in it. Texts are translation keys or ready texts. */
export interface CollapsableRadioData<T = unknown> {
  radioData?: RadioData<T>;
  /** A button under the choices. */
  contentButton?: string;
  /** A button at the sheet's lower edge. */
  bottomButton?: string;
}
