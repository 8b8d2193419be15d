import type { ButtonAction } from '@core/model/app/button-action';
import type { CoverBlockData } from '@ui/components/cover-block/cover-block-data';
import type { CtContactUsData } from '@ui/components/ct-contact-us/ct-contact-us-data';
import type { NavBarDetailsData } from '@ui/components/nav-bar-details/nav-bar-details-data';

/** A divider is a translation key, and is shown only with its card. That of the information also stands alone. */
export interface CoverAbroadData {
  navBarDetailsData?: NavBarDetailsData;
  mainTitle?: string;
  countryName?: string;
  indemnityBlock?: CtContactUsData | null;
  dividerIndemnityBlock?: string;
  bilateralConventionBlock?: CtContactUsData | null;
  dividerBilateralConventionBlock?: string;
  /** Shows the family's European cards. */
  showOrderCeamList?: boolean;
  halvexBlock?: CtContactUsData | null;
  dividerHalvexBlock?: string;
  australiaBlock?: CtContactUsData | null;
  coverBlockDetailData?: CoverBlockData | null;
  /** The button stands under `coverBlockDetailData`, and never without it. */
  shouldShowCoverDetailButton?: boolean;
  informationBlock?: CtContactUsData | null;
  dividerInformationBlock?: string;
}

/** A tap on a member's European card: `SHOW_CEAM` or `ORDER_EUROPEAN_CARD`, with that member's national number. */
export interface CeamCardEvent {
  action?: ButtonAction | null;
  args?: string;
}
