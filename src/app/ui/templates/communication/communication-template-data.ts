import type { NavBarDetailsData } from '../../components/nav-bar-details/nav-bar-details-data';

/** Texts are translation keys or ready texts, with or without markup. */
export interface CommunicationTemplateData {
  navBarDetailsData?: NavBarDetailsData;
  pictogram?: string;
  /** The page shows a spinner while there is none. */
  pages?: CommunicationTemplatePage[];
  primaryBottomBtnContent?: string;
}

export interface CommunicationTemplatePage {
  title?: string | null;
  text?: string | null;
  buttons?: CommunicationTemplateButton[];
}

/** What a tap does is decided by `CommunicationTemplateService`. */
export interface CommunicationTemplateButton {
  /** A button without a label is not shown. */
  contentText?: string | null;
  action?: string | null;
  /** A phone number, a URL or a route. */
  target?: string | null;
}
