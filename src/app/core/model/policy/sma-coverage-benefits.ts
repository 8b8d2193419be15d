import type { SmaCoverageType } from './sma-coverage-type';

export interface SmaCoverageBenefits {
  /** As the gateway sends them. */
  benefits?: unknown;
  coverage?: SmaCoverageType;
}
