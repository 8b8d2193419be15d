/** The cards of the contact page. */
export enum ContactAction {
  EMAIL = 'EMAIL',
  PHONE = 'PHONE',
  MAP = 'MAP',
  CRM = 'CRM',
}

/** What the contact page offers, and with which words. */
export interface ContactPageParams {
  /** In this order. */
  actionsToDisplay?: ContactAction[];
  /** A translation key, like every text here. */
  customTitle?: string;
  emailSubject?: string;
  /** Whose mailbox and phone are used; without it those of the member's own federation. */
  federationToContact?: string | null;
  /** Take the place of the federation's own. */
  emailAddress?: string;
  differentPhoneNumber?: string;
  defaultBackUrl?: string;
  /** The national number that the e-mail names; without it the signed-in member's. */
  niss?: string | null;
}
