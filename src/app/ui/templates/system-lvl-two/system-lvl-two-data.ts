import type { NavBarDetailsData } from '../../components/nav-bar-details/nav-bar-details-data';
import type { RowCallToActionData } from '../../components/row-call-to-action/row-call-to-action-data';
import type { RowIonToggleData } from '../../components/row-ion-toggle/row-ion-toggle-data';
import type { RowTableViewData } from '../../components/row-table-view/row-table-view-data';

/** Texts are translation keys or ready texts. */
export interface SystemLvlTwoData {
  navBarDetailsData?: NavBarDetailsData;
  /** A progress bar stands in the place of the footer's buttons. */
  isLoading?: boolean;
  pictogram?: string;
  /** The disc is red instead of blue. */
  iconIsError?: boolean;
  title?: string;
  titleIsCentered?: boolean;
  subtitle?: string;
  subtitleIsCentered?: boolean;
  listsRowsWithArrowGroup?: (RowsWithArrowGroup | null | undefined)[];
  rowsIonToggleLabel?: string;
  rowsIonToggle?: RowIonToggleData[];
  rowsCallToActionDataLabel?: string;
  rowsCallToActionData?: RowCallToActionData[];
  /** Small, and can be tapped. */
  footerText?: string;
  primaryButtonText?: string;
  primaryButtonIsDisabled?: boolean;
  secondaryButtonText?: string;
}

export interface RowsWithArrowGroup {
  title?: string;
  description?: string;
  /** A second label, right above the rows. */
  divider?: string;
  rowsDataWithArrow?: RowTableViewData[];
}
