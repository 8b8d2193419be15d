import type { SmaCoverageType } from './sma-coverage-type';

/** The insurances that a member doesn't have. */
export interface SmaMissingCoverages {
  coverage?: SmaCoverageType[];
  niss?: string;
}
