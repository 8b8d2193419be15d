import type { ButtonActionData } from '@core/model/app/button-action';
import type { CtContactUsData } from '../../components/ct-contact-us/ct-contact-us-data';
import type { GoogleAutoCompletePlacesInputData } from '../../components/google-maps/google-auto-complete-places-input-data';
import type { GoogleMapsData } from '../../components/google-maps/google-maps-data';
import type { NavBarDetailsData } from '../../components/nav-bar-details/nav-bar-details-data';
import type { RowLargeData } from '../../components/row-large/row-large-data';
import type { SwitchButtonData } from '../../components/switch-buttons/switch-button-data';

/** Texts are translation keys or ready texts; those marked "rich" may hold markup. */
export interface ListLargeData {
  navBarDetailsData?: NavBarDetailsData;
  /** A spinner stands over the page. */
  isLoading?: boolean;
  isPageNotGrey?: boolean;
  /** May hold markup, like `smallTitle`. */
  bigTitle?: string;
  smallTitle?: string;

  showSearchBarText?: boolean;
  /** What the search field says while it is empty; "Rechercher" without it. */
  searchBarText?: string;
  showGoogleAutoCompletePlacesInputData?: boolean;
  googleAutoCompletePlacesInputData?: GoogleAutoCompletePlacesInputData;
  switchButtons?: SwitchButtonData[];

  showGoogleMaps?: boolean;
  googleMapsData?: GoogleMapsData;
  /** A card above the groups. */
  informationText?: CtContactUsData;

  /** Without any group the empty-list message is shown, even while loading. To avoid that, pass placeholder rows. */
  listLargeGroupItem?: (ListLargeGroupItem | null | undefined)[];
  /** Hides the groups but keeps them in the record. */
  hideListLarge?: boolean;
  /** Shown under the groups. May hold markup. */
  smallText?: string;

  /** The read has failed: one line says so, in place of the message for an empty list. */
  isUnavailable?: boolean;
  noListPictogram?: string;
  noListTitle?: string;
  noListTitleIsCentered?: boolean;
  /** May hold markup. */
  noListText?: string;
  noListLink?: string;
}

export interface ListLargeGroupItem {
  dividerTitle?: string;
  /** Beside `dividerTitle` and only with it; can be tapped. */
  rightDividerTitle?: string;
  smallText?: string;
  rowsLargeData?: RowLargeData[];
  bottomListButton?: string;
  bottomListButtonActionData?: ButtonActionData;
}
