import { isEmpty, memberOf } from '../readers';

/** State of payment of an insurance or mutuality contribution. */
export enum FinancialStatement {
  inOrder = 'inOrder',
  unknown = 'unknown',
  reminder = 'reminder',
  formalNotice = 'formalNotice',
}

export function getFinancialStatementStatus(text: unknown): FinancialStatement | undefined {
  return isEmpty(text) ? undefined : (memberOf(FinancialStatement, text) ?? FinancialStatement.unknown);
}
