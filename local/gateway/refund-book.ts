import { format, subDays } from 'date-fns';
import type { FastifyInstance } from 'fastify';
import incapacityFile from '../data/incapacity-files.json' with { type: 'json' };
import recurringFile from '../data/recurring-refunds.json' with { type: 'json' };
import refundsFile from '../data/refunds.json' with { type: 'json' };

export interface Refund {
  refundId: string;
  amount: number;
  refundTypeCode: string;
  niss: string;
  affiliateName: string;
  date: string;
  status: string;
  /** Has one key, which names the kind of care. */
  info: Partial<Record<string, object>>;
}

const singleRefunds: Refund[] = refundsFile;
const incapacityFiles: Record<string, { certificateId: number; refunds?: { refund: Refund[] } }[]> = incapacityFile;

/** The refunds of these members, the newest first. They include the payments of their incapacity files. */
export function refundsOf(app: FastifyInstance, members: string[]): Refund[] {
  const payments = Object.values(app.data.of(incapacityFiles))
    .flat()
    .flatMap(file => file.refunds?.refund ?? []);
  return [...app.data.of(singleRefunds), ...recurringFile.flatMap(repeat), ...payments]
    .filter(({ niss }) => members.includes(niss))
    .sort((one, other) => other.date.localeCompare(one.date));
}

/** A long treatment is one entry of the data file, and gives a refund every few days. */
function repeat({
  firstNumber,
  everyDays,
  count,
  kind,
  provider,
  ...refund
}: (typeof recurringFile)[number]): Refund[] {
  return Array.from({ length: count }, (_, index) => {
    const date = format(subDays(new Date(), (index + 1) * everyDays), 'yyyy-MM-dd');
    const refundId = btoa(`${firstNumber + index}${refund.niss} 01`);
    return { ...refund, refundId, date, status: 'Payed', info: { [kind]: { name: provider, receivedDate: date } } };
  });
}
