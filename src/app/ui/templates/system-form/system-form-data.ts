import type { NavBarDetailsData } from '../../components/nav-bar-details/nav-bar-details-data';
import type { SelectLengthPeriodData } from '../../components/select-length-period/select-length-period-data';

/** Texts are translation keys or ready texts. */
export interface SystemFormData {
  navBarDetailsData?: NavBarDetailsData;
  /** Title and description stand above the choices and only with them. */
  title?: string;
  description?: string;
  /** The list is shown only when it has more than one choice. */
  selectChoices?: SystemFormChoice[];
  /** The form asks for a period. */
  selectLengthPeriod?: SelectLengthPeriodData;
  primaryButtonText?: string;
  secondaryButtonText?: string;
}

export interface SystemFormChoice {
  /** A name as the gateway writes it. */
  text: string;
  value?: unknown;
  /** The template writes it into the page's own record. */
  isChecked?: boolean;
}
