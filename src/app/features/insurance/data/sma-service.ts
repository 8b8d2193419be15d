import { Injectable, inject } from '@angular/core';
import type { FinancialStatement } from '@core/model/policy/financial-statement';
import { MemberState } from '@core/store/member-state';

/** The complementary insurance branch (SMA). */
@Injectable({ providedIn: 'root' })
export class SMAService {
  /** Not kept over a reload: the member may have paid meanwhile. */
  private financialStatement?: FinancialStatement;

  constructor() {
    inject(MemberState).onClear(() => (this.financialStatement = undefined));
  }

  getFinancialStatement(): FinancialStatement | undefined {
    return this.financialStatement;
  }

  /** Whoever opens the payment hub says first how the payments stand. */
  setFinancialStatement(statement: FinancialStatement): void {
    this.financialStatement = statement;
  }
}
