import type { ButtonActionData } from '@core/model/app/button-action';

/** Texts are translation keys or ready texts. */
export interface RowCallToActionData {
  pictogram?: string;
  /** Shown beside a `text`, and only without a `pictogram`. */
  imgPreviewDataURL?: string;
  text?: string;
  description?: string;
  isDescriptionRed?: boolean;
  /** Label of the button at the right. */
  button?: string;
  /** A spinner in the place of the label. Taps are still reported. */
  buttonIsLoading?: boolean;
  /** Pictogram in the same button. */
  rightPicto?: string;
  rightPartNoMinWidth?: boolean;
  buttonAction?: ButtonActionData;
}
