import type { CardNotificationData } from './card-notification-data';
import type { TileActionData } from './tile-action-data';

/** An alert, info or info-text card. */
export interface CardAlertData extends CardNotificationData {
  /** Alert and info cards only; the whole card is tapped, with or without a button. */
  buttonLabel?: string;
  tileActionData: TileActionData;
}
