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

/** An urgent message from the fund: a card on the home page and the pages that it opens. */
export interface UrgentCommunicationContent {
  titleTile: string | null;
  descriptionTile: string | null;
  pages: CommunicationPage[];
}

export interface NewCommunicationContent extends UrgentCommunicationContent {
  titlePage: string | null;
}
