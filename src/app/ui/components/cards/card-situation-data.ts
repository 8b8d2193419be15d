import type { TileActionData } from './tile-action-data';

/** Where a member stands: on sick leave, without a global medical file, during a maintenance. */
export interface CardSituationData {
  /** Whom it is about, shown in title case and not translated. */
  header?: string;
  secondSubtitle?: string;
  /** Stands above the title. */
  subtitle: string;
  title: string;
  description?: string;
  footer?: string;
  pictogram?: string;
  tileActionData: TileActionData;
  /** The same situation of other members: one row each, of which only the header is shown. */
  subSituationCardData?: CardSituationData[];
}
