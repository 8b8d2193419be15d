export interface GoogleAutoCompletePlacesInputData {
  /** Stands at the left in the field. */
  icon?: string;
  /** A translation key. Without it there is no field. */
  placeholder?: string;
}
