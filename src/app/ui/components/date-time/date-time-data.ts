export interface DateTimeData {
  /** The first and the last day that can be chosen, as "2026-03-05". */
  dateMin?: string;
  dateMax?: string;
  /** Labels of the buttons, already translated. */
  cancelText?: string;
  doneText?: string;
}
