import type { ButtonActionData } from '@core/model/app/button-action';
import type { CoverBlockData } from '../../components/cover-block/cover-block-data';
import type { NavBarDetailsData } from '../../components/nav-bar-details/nav-bar-details-data';

/** Texts are translation keys or ready texts. */
export interface ListDoubleData {
  navBarDetailsData?: NavBarDetailsData;
  /** A spinner stands over the page, which can still be used. */
  isLoading?: boolean;
  title?: string;
  description?: string;
  link?: string;
  firstBlock?: CoverBlockData;
  secondBlock?: CoverBlockData;
  thirdBlock?: CoverBlockData;
  smallInformation?: string;
  needHelpLink?: string;
  secondaryBottomBtnContent?: string;
  secondaryBottombtnActionData?: ButtonActionData;
  firstPrimaryBottomBtnContent?: string;
  firstPrimaryBottombtnActionData?: ButtonActionData;
  secondPrimaryBottomBtnContent?: string;
  secondPrimaryBottombtnActionData?: ButtonActionData;
}
