/** Texts are translation keys. A day that is missing is left out with its label. */
export interface PeriodData {
  startText?: string;
  startDate?: Date | null;
  endText?: string;
  endDate?: Date | null;
}
