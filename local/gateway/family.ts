import type { FastifyInstance } from 'fastify';
import membersFile from '../data/members.json' with { type: 'json' };

interface BankAccount {
  iban: string;
  bic: string;
  type: string;
  canEdit: string;
  otherOwner: string;
  openDate: string;
  closeDate?: string;
}

export interface Member {
  niss: string;
  firstname: string;
  lastname: string;
  isTitular: string;
  titular: { niss: string; firstname: string; lastname: string };
  email?: string;
  phone?: string;
  mobile?: string;
  bankaccounts: { bankaccount: BankAccount[] };
  [field: string]: unknown;
}

const members: Member[] = membersFile;

/** The members whom somebody may see. A titular sees the whole family, titular first; others see only themselves. */
export function familyOf(app: FastifyInstance, niss: string): Member[] {
  return app.data.of(members).filter(one => one.niss === niss || one.titular.niss === niss);
}
