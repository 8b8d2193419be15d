import type { ButtonActionData } from '@core/model/app/button-action';

type TimelineColour = 'accent' | 'light-accent' | 'primary' | 'light-primary';

/** One step of a timeline. Texts are translation keys or ready texts; the first three may hold markup. */
export interface TimelineData {
  pictogram?: string;
  /** Where the step stands in its band. */
  pictoStyle?: 'solo' | 'start' | 'end' | 'between';
  backgroundColor?: TimelineColour;
  /**
   * The colour seen where the band does not cover the step: beside its round corners, and under its short last piece.
   */
  backgroundColorAroundTimeLine?: TimelineColour;
  title?: string;
  text?: string;
  description?: string;
  link?: string;
  buttonContent?: string;
  /** Defaults to "primary". */
  buttonStyle?: 'primary' | 'alternative' | 'white-background' | 'transparent-background';
  /** What both the link and the button do. */
  buttonAction?: ButtonActionData;
}
