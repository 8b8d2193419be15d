import type { TemplateRef } from '@angular/core';
import type { ButtonActionData } from '@core/model/app/button-action';
import type { CtContactUsData } from '../../components/ct-contact-us/ct-contact-us-data';
import type { NavBarDetailsData } from '../../components/nav-bar-details/nav-bar-details-data';

/** Texts are translation keys or ready texts, with or without markup. */
export interface InfoPictoTextData {
  navBarDetailsData?: NavBarDetailsData;
  /** Disables all buttons of the footer. */
  isLoading?: boolean;
  pictogram?: string;
  /** The disc is red instead of blue. */
  iconIsError?: boolean;
  title?: string;
  subtitle?: string;
  textNotCentered?: string;
  contacts?: CtContactUsData[];
  /** "centered" centres the texts of `contacts`. */
  contactsStyle?: string;
  biggerDescription?: string;
  description?: string;
  /** Cards with a line under each. */
  blockInfo?: CtContactUsData[];
  /** An Angular template supplied by the screen. This whole record is its context. */
  contentTemplate?: TemplateRef<InfoPictoTextData>;
  link?: string;
  greyContent?: boolean;
  smallInformationBottom?: string;
  tertiaryBottomBtnContent?: string;
  tertiaryBottombtnActionData?: ButtonActionData;
  secondaryBisBottomBtnContent?: string;
  secondaryBisBottombtnActionData?: ButtonActionData;
  secondaryBottomBtnContent?: string;
  secondaryBottombtnActionData?: ButtonActionData;
  primaryBottomBtnContent?: string;
  primaryBottombtnActionData?: ButtonActionData;
}
