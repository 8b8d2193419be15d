/*
 * Shows which contributions are open on insurance contracts, and lets a household report a
 * transfer. Each contract holds payment requests whose amounts are split by suffix, a suffix being
 * a group of insured people and their coverages. The routes by contract number pass through
 * contractOf, which checks access, while the route by niss looks for a contract held by that
 * member. dueFrom decides what still counts as owed, so a reported request leaves the totals at
 * once.
 */
import type { FastifyInstance, FastifyRequest } from 'fastify';
import { MAIN } from '../bases';
import contractsFile from '../data/insurance-payments.json' with { type: 'json' };
import { memberOfFamily } from './callers';
import { GatewayFailure } from './failures';

interface PaymentRequest {
  communication: string;
  statement: string;
  paymentMethod: string;
  /** Missing when it is the same, as it is unless the household has changed it since. */
  contractPaymentMethod?: string;
  isReported: boolean;
  period: string;
  deadline: string;
  /** What is still due, in euros, by suffix. */
  amounts: Partial<Record<string, number>>;
}

interface Contract {
  holder: string;
  suffixes: Partial<Record<string, { people: string[]; types: string[] }>>;
  requests: PaymentRequest[];
}

interface AboutContract {
  Params: { policyNum: string };
  Querystring: { status?: string; communication?: string; amount?: string; waitingAmount?: string };
}

/** From the mildest to the worst. */
const STATEMENTS = ['inOrder', 'reminder', 'formalNotice'];

const contracts: Record<string, Contract> = contractsFile;

/** What a household owes for its complementary insurances. */
export async function insurancePayments(app: FastifyInstance): Promise<void> {
  app.get<AboutContract>(`${MAIN}v3/policy/invoices/:policyNum`, async request =>
    invoicesOf(request.params.policyNum, contractOf(request)),
  );

  app.post<AboutContract>(`${MAIN}v3/policy/waitingTransfer/:policyNum`, async request => {
    const contract = contractOf(request);
    const { communication, amount } = request.query;
    // Amounts are compared as texts, in the form that totalOf writes: a request of 12.5 euros is
    // found with "12.5" but not with "12.50".
    const paid = contract.requests.find(one => one.communication === communication && totalOf([one]) === amount);
    if (!paid) {
      throw new GatewayFailure(404, 'NOT_FOUND', 'No payment has this communication and amount', 'communication');
    }
    // The request keeps its amounts and is only flagged. It stays in the invoice list as
    // "waiting", but no longer counts in the totals.
    paid.isReported = true;
    return invoicesOf(request.params.policyNum, contract);
  });

  app.get<AboutContract>(`${MAIN}v3/policy/beneficiariescoveragesbycontract/:policyNum`, async request => {
    const contract = contractOf(request);
    const due = dueFrom(contract, request.query.status);
    // Sorting as text gives the order of time because the dates start with the year. The first is
    // the most urgent, and undefined when nothing is due.
    const deadlines = due.map(({ deadline }) => compact(deadline)).sort();
    // Several requests can bear the same suffix; the set keeps each one once.
    const suffixes = [...new Set(due.flatMap(({ amounts }) => Object.keys(amounts)))];
    return {
      policyNum: request.params.policyNum,
      totalWaitingAmount: totalOf(due),
      deadline: deadlines[0],
      beneficiariesCoveragesAssociation: suffixes.map(suffix => ({
        beneficiaries: beneficiariesOf(contract, suffix),
        coverages: contract.suffixes[suffix]?.types.map(type => ({ suffix, type })),
      })),
    };
  });

  app.get<AboutContract>(`${MAIN}v3/policy/beneficiariescoverages/:niss`, async ({ member, query }) => {
    const found = Object.entries(app.data.of(contracts)).find(([, { holder }]) => holder === member.niss);
    if (!found) {
      return {};
    }
    const [policyNum, contract] = found;
    // Each status is kept if something due is at least that bad, and the last one kept is the
    // worst. With a single request at "reminder", "inOrder" and "reminder" pass and "formalNotice"
    // does not, so the result is "reminder".
    return {
      policyNum,
      waitingAmount: query.waitingAmount && totalOf(dueFrom(contract)),
      worstFinancialStatement: STATEMENTS.filter(status => dueFrom(contract, status).length > 0).at(-1) ?? 'inOrder',
      beneficiariesCoverageAssociation: Object.keys(contract.suffixes).map(suffix => ({
        beneficiaries: beneficiariesOf(contract, suffix),
        coverages: contract.suffixes[suffix]?.types,
      })),
    };
  });
}

/** A contract is open to the family of its holder, and to the people whom it insures. */
function contractOf(request: FastifyRequest<AboutContract>): Contract {
  const contract = request.server.data.of(contracts)[request.params.policyNum];
  if (!contract) {
    throw new GatewayFailure(404, 'NOT_FOUND', 'NOCONTRACT', 'policyNum');
  }
  // Somebody insured by the contract may read it even from outside the holder's family. For others
  // memberOfFamily has to throw to refuse access, as its result is not used.
  if (!Object.values(contract.suffixes).some(suffix => suffix?.people.includes(request.session.niss))) {
    memberOfFamily(request, contract.holder);
  }
  return contract;
}

/** The requests that are neither paid nor reported, and at least as late as `status`. */
function dueFrom({ requests }: Contract, status = 'inOrder'): PaymentRequest[] {
  // The position in STATEMENTS is the severity: "reminder" is 1, so it keeps reminders and formal
  // notices. A status that is not in the list has position -1 and excludes nothing.
  return requests.filter(
    one => !one.isReported && totalOf([one]) !== '0' && STATEMENTS.indexOf(one.statement) >= STATEMENTS.indexOf(status),
  );
}

function beneficiariesOf({ holder, suffixes }: Contract, suffix: string) {
  return suffixes[suffix]?.people.map(niss => ({
    niss,
    nsi: niss.slice(-6),
    policyholderType: niss === holder ? 'subscriber' : 'beneficiary',
  }));
}

function invoicesOf(policyNum: string, contract: Contract) {
  // The totals cover only what is due, whereas the list below goes through all requests, including
  // the paid and the reported ones.
  const due = dueFrom(contract);
  return {
    policyNum,
    totalWaitingAmount: totalOf(due),
    totalWaitingAmountForTransfer: totalOf(due.filter(({ paymentMethod }) => paymentMethod === 'bankTransfer')),
    suffixAndCommunicationsAssociation: contract.requests.map(request => ({
      communication: request.communication,
      deadline: compact(request.deadline),
      paymentMethod: request.paymentMethod,
      waitingAmount: totalOf([request]),
      waitingStatus: request.isReported ? 'waiting' : 'notWaiting',
      suffixList: Object.entries(request.amounts).map(([suffix, amount]) => suffixOf(request, suffix, String(amount))),
    })),
  };
}

/**
 * The default refers to paymentMethod, which is destructured just before it; swapping the two
 * would break the call.
 */
function suffixOf(
  { communication, statement, paymentMethod, contractPaymentMethod = paymentMethod, period, deadline }: PaymentRequest,
  suffix: string,
  amount: string,
) {
  const [year, month] = period.split('-');
  return {
    suffix,
    activeFinancialStatement: statement,
    contractPaymentMethod,
    suffixWaitingAmount: amount,
    invoicingList: [
      {
        invoiceNum: communication.slice(0, 10),
        paidAmount: '0',
        totalAmount: amount,
        financialStatement: statement,
        contributionsPeriod: { startMonth: month, endMonth: month, year },
        lastInvoice: { amount, creationDate: period, deadline, referencePeriod: period, type: 'invoice' },
      },
    ],
  };
}

/** The gateway writes amounts as texts. */
function totalOf(requests: PaymentRequest[]): string {
  const amounts = requests.flatMap(request => Object.values(request.amounts));
  // Adding whole cents avoids the errors of binary fractions: 0.1 and 0.2 become 10 + 20 = 30
  // cents, written "0.3". No requests at all give "0", the text that dueFrom compares with.
  return String(amounts.reduce<number>((cents, amount = 0) => cents + Math.round(amount * 100), 0) / 100);
}

function compact(date: string): string {
  return date.replaceAll('-', '');
}
