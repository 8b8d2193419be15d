/** Texts are translation keys or ready texts. */
export interface ScrollDownButtonData {
  text?: string;
  button?: string;
  /** The bar scrolls with the page. */
  positionIsRelative?: boolean;
}
