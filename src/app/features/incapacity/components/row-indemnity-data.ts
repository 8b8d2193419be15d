/** Texts are translation keys or ready texts. */
export interface RowIndemnityData {
  title?: string | null;
  titleParams?: Record<string, unknown>;
  description?: string | null;
  descriptionParams?: Record<string, unknown>;
  /** A button at the end of the row. */
  pictogram?: string;
}
