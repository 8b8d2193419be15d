/** What an error card says. Texts are translation keys or ready texts. */
export interface ErrorTagsData {
  /** The gateway's code in capitals, or a card's own: it selects the buttons. Without it the card can only be closed. */
  messageErrorTag?: string;
  messageOfError: string;
  messageOfErrorSecondPart?: string;
  /** The federation that the contact page offers. */
  lockedAccountFederation?: string | null;
  /** Read out by members who call the fund. */
  messageOfErrorExternalCode?: string;
  /** A national number, for the contact page. */
  userId?: string | null;
}
