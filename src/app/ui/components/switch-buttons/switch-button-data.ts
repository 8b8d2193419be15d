import type { ButtonActionData } from '@core/model/app/button-action';

export interface SwitchButtonData {
  /** A translation key or a ready text, with or without markup. */
  text?: string;
  isActive?: boolean;
  isDisabled?: boolean;
  buttonAction?: ButtonActionData;
}
