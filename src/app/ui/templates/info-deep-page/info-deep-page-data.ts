import type { CtContactUsData } from '../../components/ct-contact-us/ct-contact-us-data';
import type { InformationComponentData } from '../../components/information/information-component-data';
import type { NavBarDetailsData } from '../../components/nav-bar-details/nav-bar-details-data';

/** What stands in the footer beside its information. */
export enum InfoDeepPageButtonEnum {
  /** Three buttons, each when it has a label. */
  DEFAULT = 0,
  /** No button. */
  ITSME = 1,
}

/** Texts are translation keys or ready texts; title and text may hold markup. */
export interface InfoDeepPageData {
  navBarDetailsData?: NavBarDetailsData;
  /** The header is in its loading state, and a spinner is shown over the page. */
  serviceIsLoading?: boolean;
  pictogram?: string;
  /** The disc behind the pictogram; without any of the three it stands alone. */
  backgroundIconIsBlue?: boolean;
  backgroundIconIsRed?: boolean;
  backgroundIconIsGrey?: boolean;
  title?: string;
  text?: string;
  contactBlock?: CtContactUsData;
  /** A box at the top of the footer. */
  information?: InformationComponentData;
  /** Without it there are no buttons. */
  buttonEnumType?: InfoDeepPageButtonEnum;
  /** The bottom button of the footer. The other two are stacked above it. */
  firstButtonContent?: string;
  secondButtonContent?: string;
  thirdButtonContent?: string;
}
