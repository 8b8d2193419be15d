import type { NavBarDetailsData } from '../../components/nav-bar-details/nav-bar-details-data';
import type { RowRegularData } from '../../components/row-regular/row-regular-data';

export interface MultiListsRegularData {
  navBarDetailsData?: NavBarDetailsData;
  isLoading?: boolean;
  lists?: RegularList[];
}

export interface RegularList {
  /** A translation key or a ready text. */
  header?: string;
  lines?: RowRegularData[];
  /** A ready text, shown as it is. */
  footer?: string;
}
