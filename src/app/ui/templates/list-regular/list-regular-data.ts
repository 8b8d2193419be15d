import type { NavBarDetailsData } from '../../components/nav-bar-details/nav-bar-details-data';
import type { RowAmountData } from '../../components/row-amount/row-amount-data';
import type { RowRegularData } from '../../components/row-regular/row-regular-data';
import type { SwitchButtonData } from '../../components/switch-buttons/switch-button-data';

/** Texts are translation keys or ready texts. */
export interface ListRegularData {
  navBarDetailsData?: NavBarDetailsData;
  title?: string;
  subtitle?: string;
  description?: string;
  /** Under the groups. */
  bottomDescription?: string;
  showSearchBarText?: boolean;
  /** What the search field says while it is empty; "Rechercher" without it. */
  searchBarText?: string;
  switchButtons?: SwitchButtonData[];
  /** The read has failed: one line says so, in place of the message for an empty list. */
  isUnavailable?: boolean;
  /** Without any group the page says that there is nothing, with the four texts below. */
  listRegularGroups?: (ListRegularGroup | null | undefined)[];
  emptyListPicto?: string;
  emptyListMsg?: string;
  emptyListDescription?: string;
  /** Can be tapped, and may hold markup. */
  emptyListDescriptionBis?: string;
  primaryBottomBtnContent?: string;
  secondaryBottomBtnContent?: string;
  tertiaryBottomBtnContent?: string;
}

export interface ListRegularGroup {
  dividerTitle?: string;
  dividerDescription?: string;
  /** Placeholders stand in the place of the rows. */
  dataAreLoading?: boolean;
  rowsRegularData?: RowRegularData[];
  /** Shown after the regular rows. An entry that is a text has no row. */
  rowsAmountData?: (RowAmountData | string)[];
}
