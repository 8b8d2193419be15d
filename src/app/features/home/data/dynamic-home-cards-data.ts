import type { CardAlertData } from '@ui/components/cards/card-alert-data';
import type { CardSituationData } from '@ui/components/cards/card-situation-data';

/** The first card of each kind holds those of the other members as its rows. */
export interface DmgHomeCard {
  cardDmgExpiredData?: CardSituationData;
  cardDmgSoonExpiredData?: CardSituationData;
}

/** The cards built from the fund's data. The page must keep this same object, because cards may be added to it later. */
export interface DynamicHomeCardsData {
  warningsAlertDataCards: CardSituationData[];
  urgentCommunicationsAlertDataCards: CardAlertData[];
  newCommunicationsInfoDataCards: CardAlertData[];
  /** Documents of an incapacity, and payments of the insurance branch. */
  cardsAlertData: CardAlertData[];
  /** Incapacity files, and on a member's own page the state of their global medical file. */
  cardsSituationData: CardSituationData[];
  dmgHomeCard: DmgHomeCard;
  cardsInfoTextData: CardAlertData[];
}

export function noHomeCards(): DynamicHomeCardsData {
  return {
    warningsAlertDataCards: [],
    urgentCommunicationsAlertDataCards: [],
    newCommunicationsInfoDataCards: [],
    cardsAlertData: [],
    cardsSituationData: [],
    dmgHomeCard: {},
    cardsInfoTextData: [],
  };
}
