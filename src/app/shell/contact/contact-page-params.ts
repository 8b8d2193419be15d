import type { FormCrmData } from '@core/store/demands-service';

/** The cards of the contact page. */
export enum ContactAction {
  EMAIL = 'EMAIL',
  PHONE = 'PHONE',
  MAP = 'MAP',
  CRM = 'CRM',
}

/** What the contact page offers, and with which words. An empty text counts as absent. */
export interface ContactPageParams {
  /** In this order. */
  actionsToDisplay?: ContactAction[];
  /** The title of the header: a translation key, like the four texts below. */
  navCustomTitle?: string;
  customTitle?: string;
  customSubtitle?: string;
  customDescription?: string;
  emailSubject?: string;
  /** Whose mailbox and phone are used; without it those of the member's own federation. */
  federationToContact?: string | null;
  /** Take the place of the federation's own. */
  emailAddress?: string;
  differentPhoneNumber?: string;
  defaultBackUrl?: string;
  /** The national number that the e-mail names; without it the signed-in member's. */
  niss?: string | null;
  /** Fills the form that the message card opens. Its texts are already translated. */
  formCrmData?: FormCrmData;
}
