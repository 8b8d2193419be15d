import type { CtContactUsData } from '../../components/ct-contact-us/ct-contact-us-data';
import type { NavBarDetailsData } from '../../components/nav-bar-details/nav-bar-details-data';
import type { SelectLengthPeriodData } from '../../components/select-length-period/select-length-period-data';

/** Texts are translation keys or ready texts; subtitle and description may hold markup. */
export interface ContentTextData {
  navBarDetailsData?: NavBarDetailsData;
  /** The page is still loading. */
  showSkeleton?: boolean;
  title?: string;
  centeredTitle?: boolean;
  subtitle?: string;
  description?: string;
  /** Shows a period picker. The primary and the secondary button are disabled until both days are chosen. */
  selectLengthPeriod?: SelectLengthPeriodData;
  contacts?: CtContactUsData[];
  contentIsGrey?: boolean;
  primaryButton?: string;
  secondaryButton?: string;
  tertiaryButton?: string;
  primaryButtonIsLoading?: boolean;
  secondaryButtonIsLoading?: boolean;
  tertiaryButtonIsLoading?: boolean;
}
