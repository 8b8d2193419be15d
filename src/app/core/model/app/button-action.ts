/** What the screen does when the button, row or card is tapped. Each screen handles the actions it knows. */
export enum ButtonAction {
  /** Opens the question form of the fund, or the contact page of the feature. */
  CRM = 'CRM',
  /** Opens a modal chosen by the screen. */
  MODAL = 'MODAL',
  /** Belongs to one screen; `args` tells which action it is. */
  OTHER = 'OTHER',
  /** One step back inside a modal. */
  GO_BACK = 'GO_BACK',
  /** Opens the web address in `redirection`. */
  WEBSITE = 'WEBSITE',
  SHOW_CEAM = 'SHOW_CEAM',
  DISCONNECT = 'DISCONNECT',
  CALL_HALVEX = 'CALL_HALVEX',
  /** Goes forward to the route in `redirection`; inside a modal as its next step. */
  REDIRECTION = 'REDIRECTION',
  CONTACT_MAP = 'CONTACT_MAP',
  CONTACT_MAIL = 'CONTACT_MAIL',
  CONTACT_PHONE = 'CONTACT_PHONE',
  MY_MUT_DETAILS = 'MY_MUT_DETAILS',
  REFUND_DETAILS = 'REFUND_DETAILS',
  /** Opens the app's page in the phone's own settings. */
  OPEN_PARAMETERS = 'OPEN_PARAMETERS',
  SINISTER_DETAILS = 'SINISTER_DETAILS',
  ORDER_EUROPEAN_CARD = 'ORDER_EUROPEAN_CARD',
  SMA_PAYMENT_DETAILS = 'SMA_PAYMENT_DETAILS',
  MY_MUT_EXTRA_DETAILS = 'MY_MUT_EXTRA_DETAILS',
  /** Closes every modal, then goes forward to `redirection`. */
  CLOSE_MODAL_AND_NAVIGATE = 'CLOSE_MODAL_AND_NAVIGATE',
  ORDER_DOCUMENT_CONVENTION = 'ORDER_DOCUMENT_CONVENTION',
  /** Closes every modal; `redirection` becomes the new root of the navigation. */
  CLOSE_MODAL_AND_NAVIGATE_ROOT = 'CLOSE_MODAL_AND_NAVIGATE_ROOT',
}

/** The action that a button, row, card or modal hands to its screen. */
export interface ButtonActionData {
  /** A button without action only closes its modal, or does nothing. */
  action?: ButtonAction | null;
  /** A route, a web address or a key that the screen knows. */
  redirection?: string;
  /** A national number, a flow name, a number or the data for the next screen: what it is depends on the action. */
  // eslint-disable-next-line @typescript-eslint/no-explicit-any -- each action has its own arguments
  args?: any;
}
