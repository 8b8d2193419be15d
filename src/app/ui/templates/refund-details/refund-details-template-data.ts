import type { NavBarDetailsData } from '../../components/nav-bar-details/nav-bar-details-data';
import type { RowAmountData } from '../../components/row-amount/row-amount-data';

/** Texts are translation keys or ready texts. */
export interface RefundDetailsTemplateData {
  navBarDetailsData?: NavBarDetailsData;
  /** The page shows a spinner until this is true. */
  detailIsLoaded?: boolean;
  date?: string;
  title?: string;
  /** A heading and a smaller label over the amounts. */
  listAmountsTitle?: string;
  listAmountsDescription?: string;
  rowsAmount: RowAmountData[];
  centeredDescription?: string;
  firstDescription?: string;
  secondDescription?: string;
  listAdvantagesTitle?: string;
  rowsAdvantage: RowAmountData[];
  /** The only amounts that can be tapped. */
  amountLists?: AmountList[];
  footerLink?: string;
  footerbuttonText?: string;
  footerButtonIsLoading?: boolean;
  /** At the very bottom. */
  footerText?: string;
}

export interface AmountList {
  title?: string;
  amountsListRows?: RowAmountData[];
}
