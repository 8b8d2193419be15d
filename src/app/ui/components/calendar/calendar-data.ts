/** The days among which a member chooses one. */
export interface CalendarData {
  /** A translation key with the parameter `monthName`. */
  title?: string;
  /** The calendar writes the month of the visible week into it. */
  titleParams?: Record<string, unknown> | null;
  /** Earliest first. The calendar sets each of them to midnight, on the host's own dates. */
  daysAvailable?: Date[];
}
