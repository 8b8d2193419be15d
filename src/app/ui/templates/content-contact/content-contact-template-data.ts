import type { CtContactUsData } from '../../components/ct-contact-us/ct-contact-us-data';
import type { NavBarDetailsData } from '../../components/nav-bar-details/nav-bar-details-data';

/** Texts are translation keys or ready texts; title and subtitle may hold markup. */
export interface ContentContactTemplateData {
  navBarDetailsData?: NavBarDetailsData;
  greyContent?: boolean;
  title?: string;
  subtitle?: string | null;
  contacts?: ContactGroup[];
  primaryButtonText?: string;
  secondaryButtonText?: string;
}

export interface ContactGroup {
  title?: string;
  rowsData?: CtContactUsData[];
}
