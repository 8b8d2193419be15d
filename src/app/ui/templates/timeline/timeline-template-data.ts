import type { ButtonActionData } from '@core/model/app/button-action';
import type { CtContactUsData } from '../../components/ct-contact-us/ct-contact-us-data';
import type { NavBarDetailsData } from '../../components/nav-bar-details/nav-bar-details-data';
import type { TimelineData } from '../../components/timeline/timeline-data';

/** Texts are translation keys or ready texts. */
export interface TimelineTemplateData {
  navBarDetailsData?: NavBarDetailsData;
  /** The texts above the steps and the footer are grey. */
  greyContent?: boolean;
  pictogram?: string;
  /** For title and subtitle. */
  isCenter?: boolean;
  mainTitle?: string;
  subtitle?: string;
  /** May hold markup. */
  smallText?: string;
  dividerTitle?: string;
  contactBlocks?: CtContactUsData[];
  timelinesData?: TimelineData[];
  primaryBottomBtnContent?: string;
  primaryBottomBtnActionData?: ButtonActionData;
  secondaryBottomBtnContent?: string;
  secondaryBottomBtnActionData?: ButtonActionData;
  tertiaryBottomBtnContent?: string;
  tertiaryBottomBtnActionData?: ButtonActionData;
}
