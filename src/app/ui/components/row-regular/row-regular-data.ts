import type { ButtonActionData } from '@core/model/app/button-action';

/** Texts are translation keys or ready texts; `text`, `description` and `redDescription` may hold markup. */
export interface RowRegularData {
  label?: string;
  text?: string;
  boldText?: string;
  description?: string | null;
  redDescription?: string;
  leftPictogram?: string;
  rightPictogram?: string;
  rightInfo?: string;
  rightRedInfo?: string;
  /** Bars stand in the place of the texts. */
  dataAreLoading?: boolean;
  /** For the list around the row, like `buttonAction`. */
  rowId?: string | number;
  buttonAction?: ButtonActionData;
}
