/** A button under a page of a communication. */
export interface CommunicationAction {
  target: string;
  callToAction: string;
  title: string;
}

export interface CommunicationPage {
  title: string;
  message: string;
  actions: CommunicationAction[];
}

/** What the fund has to tell the member at once: a card of the home page and the pages behind it. */
export interface UrgentCommunicationContent {
  titleTile: string | null;
  descriptionTile: string | null;
  pages: CommunicationPage[];
}

export interface NewCommunicationContent extends UrgentCommunicationContent {
  titlePage: string | null;
}
