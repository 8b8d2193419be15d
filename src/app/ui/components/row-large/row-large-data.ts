import type { ButtonActionData } from '@core/model/app/button-action';

/** Texts are translation keys or ready texts; those marked "rich" may hold markup. */
export interface RowLargeData {
  leftPictogram?: string;
  label?: string | null;
  tag?: string;
  /** "dark" or "accent". */
  tagColor?: string;
  /** "bottom": under the label; "inline-right": at the end of its line; otherwise right after it. */
  tagPosition?: string;
  /** Rich. */
  text?: string;
  description?: string | null;
  descriptionTranslateParams?: Record<string, unknown>;
  descriptionIsRed?: boolean;
  /** Bars stand in the place of the texts on the left. */
  isLoading?: boolean;

  rightButtonText?: string;
  rightButtonPictogram?: string;
  /** Rich, like the other texts on the right. */
  rightText?: string;
  rightSmallText?: string;
  rightNormalGreyText?: string;
  rightMediumText?: string;
  rightSmallRedText?: string;
  /** Each entry can be tapped. */
  rightListMediumText?: string[];
  /** Makes the right part one button, with the first, second and fourth of its texts alone. */
  rightPictogram?: string;

  /** In percent. */
  progressBar?: number | null;
  /** Rich. */
  secondRowRightSmallText?: string;
  /** Rich. */
  smallDescriptionProgressBar?: string;

  /** What the right button and the right pictogram report. */
  buttonAction?: ButtonActionData;
  /** For the list around the row, like `args`. */
  rowId?: string;
  // eslint-disable-next-line @typescript-eslint/no-explicit-any -- each list gives its rows something of its own
  args?: any;
}
