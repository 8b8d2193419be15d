/*
 * Turns the two kinds of communication into cards. Both take their texts from one helper and pass
 * the whole communication on as the argument of their action, so whatever handles the action needs
 * no second lookup.
 */
import { TileAction } from '@core/model/app/tile-action';
import type { NewCommunicationContent, UrgentCommunicationContent } from '@core/model/home-tile/communication';
import type { CardAlertData } from '@ui/components/cards/card-alert-data';

export function urgentCommunicationToAlertCard(communication: UrgentCommunicationContent): CardAlertData {
  return {
    ...textsOf(communication),
    pictogram: './assets/icons/icon_warning_primary.svg',
    buttonLabel: 'SHARED.TO-KNOW-MORE',
    tileActionData: { action: TileAction.URGENT_COMMUNICATION, args: communication },
  };
}

export function newCommunicationToInfoCard(communication: NewCommunicationContent): CardAlertData {
  return {
    ...textsOf(communication),
    pictogram: './assets/icons/icon_info_accent.svg',
    pictogramStyle: '-accent',
    tileActionData: { action: TileAction.NEW_COMMUNICATION, args: communication },
  };
}

function textsOf({
  titleTile,
  descriptionTile,
}: UrgentCommunicationContent): Pick<CardAlertData, 'title' | 'description'> {
  // The content may hold null where the card expects an absent text, so `??` turns null into
  // undefined. An empty text is kept as it is.
  return { title: titleTile ?? undefined, description: descriptionTile ?? undefined };
}
