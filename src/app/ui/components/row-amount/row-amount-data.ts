import type { ButtonActionData } from '@core/model/app/button-action';

/** Texts are translation keys or ready texts. */
export interface RowAmountData {
  text?: string;
  /** With parameters the title is also written in title case: they are names from the gateway. */
  textParams?: Record<string, unknown>;
  tag?: string;
  description?: string;
  descriptionParams?: Record<string, unknown>;
  subDescription?: string;
  subDescriptionParams?: Record<string, unknown>;
  /** A number with a decimal point, such as "42.50"; or a text, such as a status, with one of the two flags below. */
  amount?: string;
  amountIsGreyText?: boolean;
  amountIsBlueText?: boolean;
  /** Stands in the place of the amount, and can be tapped. */
  pictogram?: string;
  /** Used by the surrounding list, not by the row. So is `date`. */
  buttonActionData?: ButtonActionData;
  date?: Date | null;
}
