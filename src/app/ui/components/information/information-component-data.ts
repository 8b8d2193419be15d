/** Translation keys or ready texts. */
export interface InformationComponentData {
  /** May hold markup. */
  text?: string;
  description?: string;
}
