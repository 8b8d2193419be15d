import { Logger } from '@core/logging/logger';
import { TileAction } from '@core/model/app/tile-action';
import { HomeTileSubject } from '@core/model/home-tile/home-tile-subject';
import { IncapacityKind } from '@core/model/indemnity/incapacity-kind';
import { showRemunerationBlockOrIndemnityTile } from '@features/incapacity/data/indemnity-rules';
import type { CardAlertData } from '@ui/components/cards/card-alert-data';
import type { CardSituationData } from '@ui/components/cards/card-situation-data';
import { newCommunicationToInfoCard, urgentCommunicationToAlertCard } from './cards/communication-cards';
import { generateDmgCards, isDynamicHomeCardAboutDmg } from './cards/dmg-cards';
import type { HomeCardContext } from './cards/home-card-context';
import {
  deniedIndemenityToCardAlertData,
  documentsSentIndemnityToCardAlertData,
  indemnityInOrderToSituationCard,
  initCardVacationWhenIndemnity,
  missingDocumentsIndemnityToCardAlertData,
} from './cards/indemnity-cards';
import { homeTileIsAboutSma, tryIfHomeTileIsSma } from './cards/sma-cards';
import { activeWarningToSituationCard, scheduledWarningToSituationCard } from './cards/warning-cards';
import type { DynamicHomeCard } from './dynamic-home-card';
import { type DynamicHomeCardsData, noHomeCards } from './dynamic-home-cards-data';

type Add = (cards: DynamicHomeCardsData, item: DynamicHomeCard, context: HomeCardContext) => void;

interface Decision {
  /** The card appears on the home page only, not on the page of one member. */
  isForHomeOnly?: boolean;
  /** A further condition that the item must meet, besides its subject. */
  condition?: (item: DynamicHomeCard, context: HomeCardContext) => boolean;
  add: Add;
}

const alerts = (cards: DynamicHomeCardsData): CardAlertData[] => cards.cardsAlertData;
const warnings = (cards: DynamicHomeCardsData): CardSituationData[] => cards.warningsAlertDataCards;

const documents = (toCard: typeof documentsSentIndemnityToCardAlertData): Decision => ({
  condition: isAboutMember,
  add: addCard(alerts, ({ lifeEvent }) => lifeEvent?.indemnity, toCard),
});
const medicalFile: Decision = {
  add: (cards, { lifeEvent }, context) => lifeEvent && generateDmgCards(cards, lifeEvent, context),
};
const payment: Decision = { add: addCard(alerts, ({ lifeEvent }) => lifeEvent, tryIfHomeTileIsSma) };

const DECISIONS: Partial<Record<HomeTileSubject, Decision>> = {
  [HomeTileSubject.indemnity]: { condition: hasIndemnityToShow, add: addIndemnityCards },
  [HomeTileSubject.indemnityDocumentsSent]: documents(documentsSentIndemnityToCardAlertData),
  [HomeTileSubject.indemnityIncompleteCIT]: documents(deniedIndemenityToCardAlertData),
  [HomeTileSubject.indemnityMissingDocument]: documents(missingDocumentsIndemnityToCardAlertData),
  [HomeTileSubject.scheduledWarning]: {
    isForHomeOnly: true,
    condition: ({ scheduledWarning }, { now }) => !!scheduledWarning && scheduledWarning.startWarning <= now,
    add: addCard(warnings, ({ scheduledWarning }) => scheduledWarning, scheduledWarningToSituationCard),
  },
  [HomeTileSubject.activeWarning]: {
    isForHomeOnly: true,
    add: addCard(warnings, ({ activeWarning }) => activeWarning, activeWarningToSituationCard),
  },
  [HomeTileSubject.urgentCommunication]: {
    isForHomeOnly: true,
    add: addCard(
      cards => cards.urgentCommunicationsAlertDataCards,
      ({ lifeEvent }) => lifeEvent?.urgentCommunication,
      urgentCommunicationToAlertCard,
    ),
  },
  [HomeTileSubject.newCommunication]: {
    isForHomeOnly: true,
    add: addCard(
      cards => cards.newCommunicationsInfoDataCards,
      ({ lifeEvent }) => lifeEvent?.newCommunication,
      newCommunicationToInfoCard,
    ),
  },
  [HomeTileSubject.citScan]: {
    isForHomeOnly: true,
    condition: ({ feature }) => feature?.showTile === true,
    add: ({ cardsSituationData }) => cardsSituationData.push(citScanCard()),
  },
};

/** The cards of the home page, or those about one member, in the order of the items. */
export function buildHomeCards(items: DynamicHomeCard[], context: HomeCardContext): DynamicHomeCardsData {
  const cards = noHomeCards();
  for (const item of items) {
    const subject = item.subjectLifeEvents;
    const decision = subject && decisionFor(subject);
    if (decision && !(decision.isForHomeOnly && context.member) && (decision.condition?.(item, context) ?? true)) {
      decision.add(cards, item, context);
    } else if (!context.member) {
      Logger.error(`DynamicHomeCardsService - getDynamicHomeCards() - SubjectLifeEvents : ${subject} non géré`);
    }
  }
  return cards;
}

/** Some subjects have no card ("AO…" and "indemLiassOkTL"), and are only logged. */
function decisionFor(subject: HomeTileSubject): Decision | undefined {
  if (isDynamicHomeCardAboutDmg(subject)) {
    return medicalFile;
  }
  return homeTileIsAboutSma(subject) ? payment : DECISIONS[subject];
}

/** The gateway may omit the data that a card needs. That card is then left out, and the others are still built. */
function addCard<Part, Card>(
  listOf: (cards: DynamicHomeCardsData) => Card[],
  partOf: (item: DynamicHomeCard) => Part | null | undefined,
  toCard: (part: Part, context: HomeCardContext) => Card,
): Add {
  return (cards, item, context) => {
    const part = partOf(item);
    if (part) {
      listOf(cards).push(toCard(part, context));
    }
  };
}

/** The gateway sends the tiles of the whole family, and a page about Léa must not say that she is ill when Anne is. */
function isAboutMember({ lifeEvent }: DynamicHomeCard, { user, member }: HomeCardContext): boolean {
  return !member || member.userId === (lifeEvent?.niss ?? user.userId);
}

/** The files are the signed-in titular's own, so a dependant's page has none. */
function hasIndemnityToShow({ indemnityDetails }: DynamicHomeCard, { member }: HomeCardContext): boolean {
  return !!indemnityDetails && (!member || member.isTitular) && showRemunerationBlockOrIndemnityTile(indemnityDetails);
}

function addIndemnityCards(
  { cardsSituationData, cardsInfoTextData }: DynamicHomeCardsData,
  { indemnityDetails: file }: DynamicHomeCard,
  context: HomeCardContext,
): void {
  const card = file && indemnityInOrderToSituationCard(file, context);
  if (!card) {
    return;
  }
  cardsSituationData.push(card);
  // Whoever is ill has to tell the fund's doctor before going away. One card says so for all files.
  const isIll = file.reason === IncapacityKind.incapacity || file.reason === IncapacityKind.invalidity;
  if (isIll && cardsInfoTextData.length === 0) {
    cardsInfoTextData.push(initCardVacationWhenIndemnity());
  }
}

function citScanCard(): CardSituationData {
  return {
    title: 'HOME.CIT-SCAN-CARD.TITLE',
    subtitle: 'HOME.CIT-SCAN-CARD.SUBTITLE',
    pictogram: './assets/icons/icon_scan_accent.svg',
    tileActionData: { action: TileAction.REDIRECTION, redirection: '/scan-documents/medical-consultation' },
  };
}
