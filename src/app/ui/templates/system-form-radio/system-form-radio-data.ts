import type { NavBarDetailsData } from '../../components/nav-bar-details/nav-bar-details-data';
import type { RadioData } from '../../components/radio/radio-data';

/** Texts are translation keys or ready texts. */
export interface SystemFormRadioData {
  navBarDetailsData?: NavBarDetailsData;
  /** The page is still loading. */
  showSkeleton?: boolean;
  firstRadioData?: RadioData;
  secondRadioData?: RadioData;
  thirdRadioData?: RadioData;
  primaryButtonText?: string;
  /** Nothing can be changed any more. */
  primaryButtonIsLoading?: boolean;
  secondaryButtonText?: string;
}

/** What the member has tapped in each group. */
export interface RadioGroupChoices {
  firstChoiceRadioGroup?: unknown;
  secondChoiceRadioGroup?: unknown;
  thirdChoiceRadioGroup?: unknown;
}
