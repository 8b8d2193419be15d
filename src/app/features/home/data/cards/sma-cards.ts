/*
 * Makes the alert cards about payments. One table from subject to card maker serves both to
 * recognise a subject and to make its card. The makers in the table share a card that leads to the
 * payment page, and a subject without an entry gets a card that offers contact instead.
 */
import { TileAction } from '@core/model/app/tile-action';
import { HomeTileSubject } from '@core/model/home-tile/home-tile-subject';
import type { LifeEvent } from '@core/model/home-tile/life-event';
import { FinancialStatement } from '@core/model/policy/financial-statement';
import type { CardAlertData } from '@ui/components/cards/card-alert-data';

const PICTOGRAM = './assets/icons/icon_euro_primary.svg';

/**
 * A subject added here is recognised by `homeTileIsAboutSma` and gets its card at once, with no
 * second list to keep in step.
 */
const PAYMENT_CARDS: Partial<Record<HomeTileSubject, () => CardAlertData>> = {
  [HomeTileSubject.SMAPaymentInOrder]: smaCallToAlertCard,
  [HomeTileSubject.SMAPaymentReminder]: smaRecallToAlertCard,
  [HomeTileSubject.SMAPaymentFormalNotice]: smaFormalReminderToAlertCard,
};

export function homeTileIsAboutSma(subject: HomeTileSubject): boolean {
  return subject in PAYMENT_CARDS;
}

export function tryIfHomeTileIsSma({ subjectKey }: LifeEvent): CardAlertData {
  // The caller recognises the item by `subjectLifeEvents`, but the key read here is the life
  // event's own. It can therefore still be null or have no entry, and both cases end in the
  // fallback card.
  const toCard = (subjectKey && PAYMENT_CARDS[subjectKey]) ?? smaUnknownToAlertCard;
  return toCard();
}

function smaCallToAlertCard(): CardAlertData {
  return paymentCard(FinancialStatement.inOrder, 'HOME.SMA-CARD.CALL.TEXT', 'HOME.SMA-CARD.CALL.DESCRIPTION');
}

function smaRecallToAlertCard(): CardAlertData {
  return paymentCard(FinancialStatement.reminder, 'HOME.SMA-CARD.RECALL.TEXT', 'HOME.SMA-CARD.RECALL.DESCRIPTION');
}

function smaFormalReminderToAlertCard(): CardAlertData {
  return paymentCard(
    FinancialStatement.formalNotice,
    'HOME.SMA-CARD.FORMAL-REMINDER.TEXT',
    'HOME.SMA-CARD.FORMAL-REMINDER.DESCRIPTION',
  );
}

/** The app cannot tell what is to be paid, so this card offers to contact the insurance branch. */
function smaUnknownToAlertCard(): CardAlertData {
  return {
    title: 'HOME.SMA-CARD.UNKNOWN.TEXT',
    description: 'HOME.SMA-CARD.UNKNOWN.DESCRIPTION',
    pictogram: PICTOGRAM,
    buttonLabel: 'PAYMENT-HUB.INFORMATION-MODAL.CONTACT-VELORA',
    tileActionData: { action: TileAction.CONTACT },
  };
}

/**
 * The redirection is the same for each payment card, so within the action only
 * `financialStatement` tells a first call from a reminder or a formal notice.
 */
function paymentCard(financialStatement: FinancialStatement, title: string, description: string): CardAlertData {
  return {
    title,
    description,
    pictogram: PICTOGRAM,
    buttonLabel: 'SHARED.TO-PAY',
    tileActionData: {
      action: TileAction.REDIRECTION,
      redirection: 'personal-data/sma/hub-people-suffixes',
      financialStatement,
    },
  };
}
