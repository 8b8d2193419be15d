import type { ButtonActionData } from '@core/model/app/button-action';

/** Texts are translation keys or ready texts, with or without markup. */
export interface ValidationData {
  pictogram?: string;
  title?: string;
  text?: string;
  primaryBottomBtnContent?: string;
  primaryBottomBtnContentIsDisabled?: boolean;
  primaryBottomBtnContentIsLoading?: boolean;
  secondaryBottomBtnContent?: string;
  secondaryBottomBtnContentIsDisabled?: boolean;
  secondaryBottomBtnContentIsLoading?: boolean;
  /** What the buttons do when the record is shown by `ValidationModalPage`. */
  btnActionData?: ButtonActionData;
  secondarybtnActionData?: ButtonActionData;
}
