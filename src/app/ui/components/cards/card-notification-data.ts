/** The body of the alert, info and info-text cards. Texts are translation keys or ready, and may hold markup. */
export interface CardNotificationData {
  pictogram?: string;
  /** Puts the pictogram on a tinted disc. */
  pictogramStyle?: '-accent';
  title?: string;
  /** A text style for the title, such as "C05AF". */
  titleStyle?: string;
  boldTitle?: string;
  description?: string;
}
