/*
 * Describes an information page whose parts are all optional, so that a page fills in just what it
 * needs.
 */
import type { ButtonActionData } from '@core/model/app/button-action';
import type { CtContactUsData } from '@ui/components/ct-contact-us/ct-contact-us-data';
import type { NavBarDetailsData } from '@ui/components/nav-bar-details/nav-bar-details-data';

/** Texts are translation keys or ready texts. */
export interface ContentBlockData {
  navBarDetailsData?: NavBarDetailsData;
  mainTitle?: string;
  /** May hold markup. */
  subtitle?: string;
  informationBlock?: CtContactUsData;
  dividerContactBlocks?: string;
  contactBlocks?: CtContactUsData[];
  primaryBottomButton?: string;
  /**
   * Handed back as it is when the primary button is tapped, so the listener learns the action from
   * the event.
   */
  primaryBottomButtonActionData?: ButtonActionData;
  tertiaryBottomButton?: string;
  tertiaryBottomButtonActionData?: ButtonActionData;
}
