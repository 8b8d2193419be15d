import type { RowAmountData } from '../row-amount/row-amount-data';

export interface ListAmountData {
  /** A translation key or a ready text. */
  listTitle?: string;
  search?: boolean;
  /** An entry that is a text has no row. */
  rowsAmountData?: (RowAmountData | string)[];
}
