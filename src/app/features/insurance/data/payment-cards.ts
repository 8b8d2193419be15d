/*
 * Builds the data of the contact cards shown for an insurance. One card invites the reader to make
 * contact when there is no cover, and the other asks for a transfer that is still due. For the
 * second, a single due payment is picked from the invoices, and its financial statement and the
 * days left until its deadline then choose the words. The current time and the translator are
 * passed in, and nothing is kept between calls.
 */
import { ButtonAction, type ButtonActionData } from '@core/model/app/button-action';
import { FinancialStatement } from '@core/model/policy/financial-statement';
import { PaymentType } from '@core/model/policy/payment-type';
import { type SmaInvoices, WaitingStatus } from '@core/model/policy/sma-invoices';
import { DateUtils } from '@core/rules/date-utils';
import { escapeMarkup } from '@core/rules/escape-markup';
import type { MemberContext } from '@shell/session/member-context-service';
import type { CtContactUsData } from '@ui/components/ct-contact-us/ct-contact-us-data';
import type { Translate } from '@ui/translate';
import { keyFor } from './insurance-viewpoint';
import { daysUntil, isPaid, roundedAmount, toCents } from './invoice-rules';
import type { CoverageCard } from './sma-insurance-details';

type CardWords = Pick<CtContactUsData, 'text' | 'description'>;

/** A payment request, as far as it pays one insurance. */
interface DuePayment {
  statement: FinancialStatement;
  /**
   * Undefined when the invoice gives no readable amount; the card then offers contact instead of a
   * payment.
   */
  amount?: number;
  deadline?: Date;
}

const PICTOGRAM = './assets/icons/icon_couverture_accent.svg';
const CONTACT: ButtonActionData = { action: ButtonAction.MODAL, redirection: 'CONTACT' };

export function subscriptionCard(context: MemberContext, insuranceName: string, translate: Translate): CtContactUsData {
  // The first name is escaped before it goes into the translated title, so that a character such
  // as < in it is not read as markup.
  const parameters = { firstName: escapeMarkup(context.firstName), insuranceName };
  // For a dependant's file, keyFor turns the title key into
  // INSURANCE.PAYMENT-CARD.NO-COVER.PACH-TITLE. The description and the button are passed on as
  // plain keys.
  return {
    pictogram: PICTOGRAM,
    text: translate(keyFor(context, 'INSURANCE.PAYMENT-CARD.NO-COVER.TITULAR-TITLE'), parameters),
    description: 'INSURANCE.PAYMENT-CARD.NO-COVER.DESCRIPTION',
    button: 'SHARED.CONTACT-VELORA',
    buttonAction: CONTACT,
  };
}

/** Asks for the first transfer of this insurance that the member has not reported yet. */
export function managePaymentBlocks(
  card: CoverageCard,
  insuranceName: string,
  { invoices, now }: { invoices?: SmaInvoices; now: Date },
  translate: Translate,
): CtContactUsData | undefined {
  // Missing invoices and invoices without a due payment end the same way: no card.
  const payment = invoices && duePaymentOf(card, invoices);
  if (!payment) {
    return undefined;
  }
  // An amount of 0 does not get here, because duePaymentOf drops what is paid. The tests on the
  // amount below therefore tell a known sum from an unreadable one.
  const { amount, statement } = payment;
  // The policy was read before the member reported other transfers, and the hub leaves out what is less urgent.
  const args = { ...card, policy: { ...card.policy, financialStatement: statement } };
  return {
    pictogram: PICTOGRAM,
    ...wordsOf(payment, insuranceName, now, translate),
    button: amount ? translate('INSURANCE.PAYMENT-CARD.TO-PAY', { amount }) : 'SHARED.CONTACT-VELORA',
    buttonType: 'C08C',
    buttonAction: amount ? { action: ButtonAction.REDIRECTION, redirection: 'TO-PAY', args } : CONTACT,
  };
}

function duePaymentOf({ policy }: CoverageCard, invoices: SmaInvoices): DuePayment | undefined {
  // The total is checked first: if it is missing, unreadable or rounds to 0 cents, no request is
  // looked at, whatever the single amounts say.
  if (!policy || toCents(invoices.totalWaitingAmountForTransfer) === 0) {
    return undefined;
  }
  // The invoices' own order decides, not the deadline: the first match wins. The amount is this
  // policy's share of the transfer, so a request of 50 that pays two insurances for 30 and 20
  // gives 30 for the first.
  return invoices.suffixAndCommunicationsAssociation
    .filter(
      ({ communication, paymentMethod, waitingStatus }) =>
        communication && paymentMethod === PaymentType.bankTransfer && waitingStatus === WaitingStatus.notWaiting,
    )
    .flatMap(({ suffixList, deadline }) =>
      suffixList.flatMap(
        ({ suffix, activeFinancialStatement: statement, contractPaymentMethod, suffixWaitingAmount }) =>
          suffix === policy.suffix &&
          statement &&
          contractPaymentMethod === PaymentType.bankTransfer &&
          !isPaid(suffixWaitingAmount)
            ? { statement, amount: roundedAmount(suffixWaitingAmount), deadline }
            : [],
      ),
    )
    .at(0);
}

function wordsOf(
  { statement, deadline }: DuePayment,
  insuranceName: string,
  now: Date,
  translate: Translate,
): CardWords {
  // Other statements get the reassuring words even though a transfer is still due, and their
  // deadline is not mentioned.
  if (statement !== FinancialStatement.reminder && statement !== FinancialStatement.formalNotice) {
    return getPolicyIsInFinancialOrder(insuranceName, translate);
  }
  const daysLeft = daysUntil(deadline, now);
  // Without a readable deadline there are no days or date to fill in, so the card gets a title and
  // no description.
  if (daysLeft === undefined) {
    return { text: 'INSURANCE.PAYMENT-CARD.REMINDER.TITLE' };
  }
  const texts =
    statement === FinancialStatement.reminder
      ? 'INSURANCE.PAYMENT-CARD.REMINDER'
      : 'INSURANCE.PAYMENT-CARD.FORMAL-NOTICE';
  // The sign is dropped here and shown by the choice of description: -3 gives 3 days with
  // DESCRIPTION-DELAY, while 0, the deadline day itself, still gets DESCRIPTION.
  const parameters = { days: Math.abs(daysLeft), insuranceName, date: DateUtils.toNumericDate(deadline) };
  return {
    text: translate(`${texts}.TITLE`, parameters),
    description: translate(`${texts}.${daysLeft < 0 ? 'DESCRIPTION-DELAY' : 'DESCRIPTION'}`, parameters),
  };
}

function getPolicyIsInFinancialOrder(insuranceName: string, translate: Translate): CardWords {
  return {
    text: 'INSURANCE.PAYMENT-CARD.IN-ORDER.TITLE',
    description: translate('INSURANCE.PAYMENT-CARD.IN-ORDER.DESCRIPTION', { insuranceName }),
  };
}
