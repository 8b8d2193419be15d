import type { ButtonActionData } from '@core/model/app/button-action';

/** Texts are translation keys or ready texts. */
export interface RowTableViewData {
  picto?: string;
  content?: string;
  contentRight?: string;
  /** A spinner at the right, after `contentRight`. */
  contentRightIsLoading?: boolean;
  buttonActionData?: ButtonActionData;
}
