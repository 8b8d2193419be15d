import type { ButtonActionData } from '@core/model/app/button-action';
import type { ButtonLook } from '../button-component';
import type { PictoStyle } from '../picto-component';

/** A contact, a piece of information or a call to action. Texts are translation keys or ready texts, with or without markup. */
export interface CtContactUsData {
  pictogram?: string;
  /** Defaults to "C04A". */
  pictoStyle?: PictoStyle;
  text?: string;
  description?: string;
  subtitle?: string;
  biggerDescription?: string;
  button?: string;
  /** Defaults to "C08A". */
  buttonType?: ButtonLook;
  buttonAction?: ButtonActionData;
  /** Texts and button stand under the pictogram and take the whole width. */
  fullWidth?: boolean;
  /** "grey", or any other word for white; without it the card has no background. */
  backgroundColor?: string;
}
