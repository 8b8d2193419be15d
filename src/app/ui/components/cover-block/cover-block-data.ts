import type { ButtonActionData } from '@core/model/app/button-action';
import type { PictoStyle } from '../picto-component';

/** Texts are translation keys or ready texts. */
export interface CoverBlockData {
  header?: string;
  covers?: (CoverItem | null | undefined)[] | null;
  textButton?: string;
  buttonActionData?: ButtonActionData;
  /**
   * The block shows its first four rows, and its button switches between those and all of them, in place of `textButton`.
   * The button is there from five rows on, or always. A tap is emitted as `OTHER` with "SHOW-ALL" or "SHOW-LESS".
   */
  showAllButton?: 'when-needed' | 'always';
  /** Placeholders stand in the place of the rows and the button. */
  showSkeleton?: boolean;
}

export interface CoverItem {
  pictogram?: string;
  /** The disc behind the pictogram; without it the pictogram stands alone. */
  pictoStyle?: PictoStyle;
  text?: string;
  description?: string;
}
