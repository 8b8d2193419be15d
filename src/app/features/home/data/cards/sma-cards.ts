import { TileAction } from '@core/model/app/tile-action';
import { HomeTileSubject } from '@core/model/home-tile/home-tile-subject';
import type { LifeEvent } from '@core/model/home-tile/life-event';
import { FinancialStatement } from '@core/model/policy/financial-statement';
import type { CardAlertData } from '@ui/components/cards/card-alert-data';

interface Payment {
  statement: FinancialStatement;
  title: string;
  description: string;
}

const PAYMENTS: Partial<Record<HomeTileSubject, Payment>> = {
  [HomeTileSubject.SMAPaymentInOrder]: {
    statement: FinancialStatement.inOrder,
    title: 'HOME.SMA-CARD.CALL.TEXT',
    description: 'HOME.SMA-CARD.CALL.DESCRIPTION',
  },
  [HomeTileSubject.SMAPaymentReminder]: {
    statement: FinancialStatement.reminder,
    title: 'HOME.SMA-CARD.RECALL.TEXT',
    description: 'HOME.SMA-CARD.RECALL.DESCRIPTION',
  },
  [HomeTileSubject.SMAPaymentFormalNotice]: {
    statement: FinancialStatement.formalNotice,
    title: 'HOME.SMA-CARD.FORMAL-REMINDER.TEXT',
    description: 'HOME.SMA-CARD.FORMAL-REMINDER.DESCRIPTION',
  },
};

/** A payment tile that is none of the known ones leads to the insurance branch itself. */
export function tryIfHomeTileIsSma({ subjectKey }: LifeEvent): CardAlertData {
  const payment = subjectKey && PAYMENTS[subjectKey];
  const pictogram = './assets/icons/icon_euro_primary.svg';
  if (!payment) {
    return {
      title: 'HOME.SMA-CARD.UNKNOWN.TEXT',
      description: 'HOME.SMA-CARD.UNKNOWN.DESCRIPTION',
      pictogram,
      buttonLabel: 'PAYMENT-HUB.INFORMATION-MODAL.CONTACT-VELORA',
      tileActionData: { action: TileAction.CONTACT },
    };
  }
  return {
    title: payment.title,
    description: payment.description,
    pictogram,
    buttonLabel: 'SHARED.TO-PAY',
    tileActionData: {
      action: TileAction.REDIRECTION,
      redirection: 'personal-data/sma/hub-people-suffixes',
      financialStatement: payment.statement,
    },
  };
}
