/** What a date picker offers. */
export interface DateBounds {
  /** The earliest and the latest day, as ISO texts for the picker. */
  minString?: string;
  maxString?: string;
  /** The same days, for the caller's own checks. */
  minDate?: Date;
  maxDate?: Date;
  /** The chosen day, in the form in which the caller keeps it. */
  selectedValueString?: string | null;
}

/** A period with the bounds of its two days. */
export interface SelectLengthPeriodData {
  /** A translation key or a ready text. */
  title?: string;
  startDate?: DateBounds;
  endDate?: DateBounds;
}

/** The day that a member has confirmed. */
export interface PeriodDateChange {
  date: Date;
  /** False for the end of the period. */
  isStartDate: boolean;
}
