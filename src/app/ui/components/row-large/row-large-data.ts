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
  /** May hold markup. */
  text?: string;
  description?: string | null;
  descriptionTranslateParams?: Record<string, unknown>;
  descriptionIsRed?: boolean;
  /** Skeleton bars replace the texts on the left. */
  isLoading?: boolean;

  rightButtonText?: string;
  rightButtonPictogram?: string;
  /** May hold markup, like the other texts on the right. */
  rightText?: string;
  rightSmallText?: string;
  rightNormalGreyText?: string;
  rightMediumText?: string;
  rightSmallRedText?: string;
  /** Each entry can be tapped. */
  rightListMediumText?: string[];
  /** Makes the right part one button, which shows only `rightText`, `rightSmallText` and `rightMediumText`. */
  rightPictogram?: string;
  /** What a screen reader calls a right button that shows only a pictogram. Without it, the row's label. */
  rightButtonLabel?: string;

  /** In percent. */
  progressBar?: number | null;
  /** May hold markup. */
  secondRowRightSmallText?: string;
  /** May hold markup. */
  smallDescriptionProgressBar?: string;

  /** What the right button and the right pictogram report. */
  buttonAction?: ButtonActionData;
  /** The row only informs, although other rows of its list can be tapped. */
  isNotTappable?: boolean;
  /** Used by the surrounding list, not by the row. So is `args`. */
  rowId?: string;
  // eslint-disable-next-line @typescript-eslint/no-explicit-any -- each list gives its rows something of its own
  args?: any;
}
