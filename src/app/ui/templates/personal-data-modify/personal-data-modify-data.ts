import type { Mask } from '@core/rules/mask';
import type { NavBarDetailsData } from '../../components/nav-bar-details/nav-bar-details-data';

/** One text that the member fills in. Texts are translation keys or ready texts. */
export interface PersonalDataField {
  /** The label. */
  divider?: string;
  /** What the member has typed: the template writes it into the page's own record. */
  info?: string | null;
  placeholder?: string;
  mask?: Mask;
  /** Shows the phone keypad instead of the full keyboard. */
  isPhoneNumber?: boolean;
  inputIsDisabled?: boolean;
  /** A placeholder is shown instead of the field. */
  serviceIsLoading?: boolean;
  /** Without it `errorMessage` is not shown. */
  error?: boolean;
  errorMessage?: string;
  /** Disables the main button of the footer. */
  submitIsDisabled?: boolean;
}

/** Title, subtitle and description may hold markup. */
export interface PersonalDataModifyData extends PersonalDataField {
  /** Without it there is no header. */
  navBarDetailsData?: NavBarDetailsData;
  /** The template is embedded in another page instead of filling the screen. */
  isNotAFullPage?: boolean;
  /** Stands only above a title, a subtitle or a description. */
  pictogram?: string;
  title?: string;
  subtitle?: string;
  description?: string;
  dividerTitle?: string;
  inputIcon?: string;
  infoMessage?: string;
  optional?: PersonalDataField;
  informationText?: string;
  linkBtn?: string;
  footerBtnContent?: string;
  /** "C08A" or "C08C". Defaults to "C08C". */
  footerBtnStyle?: string;
  secondaryBottomBtnContent?: string;
  secondaryBottomBtnContentIsDisabled?: boolean;
  secondaryBottomBtnContentIsLoading?: boolean;
  tertiaryBottomBtnContent?: string;
  tertiaryBottomBtnContentIsDisabled?: boolean;
  tertiaryBottomBtnContentIsLoading?: boolean;
}
