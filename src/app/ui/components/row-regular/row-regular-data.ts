import type { ButtonActionData } from '@core/model/app/button-action';

/** Texts are translation keys or ready texts; `text`, `description` and `redDescription` may hold markup. */
export interface RowRegularData {
  label?: string;
  text?: string;
  boldText?: string;
  description?: string | null;
  redDescription?: string;
  leftPictogram?: string;
  /** What the pictogram says, if no text of the row does. */
  leftPictogramText?: string;
  rightPictogram?: string;
  rightInfo?: string;
  rightRedInfo?: string;
  /** Skeleton bars replace the texts. */
  dataAreLoading?: boolean;
  /** Used by the surrounding list, not by the row. So is `buttonAction`. */
  rowId?: string | number;
  buttonAction?: ButtonActionData;
}
