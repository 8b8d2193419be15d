/** The header of a screen. Texts are translation keys or ready texts. */
export interface NavBarDetailsData {
  title?: string;
  titleParams?: Record<string, unknown>;
  /** A placeholder follows the title of the collapse button. */
  titleIsSkeleton?: boolean;
  topTitle?: string;
  topTitleParams?: Record<string, unknown>;
  subtitle?: string;
  subtitleParams?: Record<string, unknown>;
  /** Where the back button goes when there is no earlier page; "/home" without it. */
  defaultBackUrl?: string;
  /** The left button acts on the modal container: set it on every screen shown as a modal step. */
  hasToManagedCloseModalInsteadOfBack?: boolean;
  shouldUpperLeftButtonBeAnArrow?: boolean;
  leftBtnText?: string;
  /** Ionic draws only icons registered with `addIcons`, and the header registers these two. */
  leftBtnPicto?: 'chevron-back-outline' | 'close-outline';
  rightBtnText?: string;
  rightBtnPicto?: string;
  /** The screen reader label of the right button when it shows only a pictogram. */
  rightBtnLabel?: string;
  rightBtnIsDisabled?: boolean;
  serviceIsLoading?: boolean;
  /** The left button only reports its tap, and the screen decides what follows. */
  showNoActionBackButton?: boolean;
  collapsable?: boolean;
  hideNavBar?: boolean;
  hideBackButtons?: boolean;
  disableBackButtonWhenShowSkeleton?: boolean;
}
