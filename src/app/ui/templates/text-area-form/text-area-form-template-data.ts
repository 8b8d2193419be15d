import type { ButtonActionData } from '@core/model/app/button-action';
import type { NavBarDetailsData } from '../../components/nav-bar-details/nav-bar-details-data';

/** Texts are translation keys or ready texts. */
export interface TextAreaFormTemplateData {
  navbarDetailsData?: NavBarDetailsData;
  pictogram?: string;
  title?: string;
  description?: string;
  /** The label of the field. */
  divider?: string;
  placeholder?: string;
  /** What the field holds. The form writes into it at each key. */
  text?: string;
  /** Defaults to 15. */
  numberOfRows?: number;
  /** Without it, screen readers announce the field as required. */
  isOptional?: boolean;
  errorInForm?: boolean;
  errorMessage?: string;
  showFooter?: boolean;
  primaryBottomButtonContent?: string;
  primaryBottomButtonActionData?: ButtonActionData;
  /** "white"; any other word, or none, for grey. */
  backgroundColor?: string;
}
