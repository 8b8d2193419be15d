/** A country to travel to, and what covers the member's care there. */
export interface Country {
  code: number | string;
  name: string;
  coveredByBilateralConvention: boolean;
  coveredByEuropeanCard: boolean;
  /** Whether the assistance centre for care abroad covers the country. */
  coveredByHalvex: boolean;
  /** Above 0 for a popular country; the highest comes first. */
  isPopular: number | null;
}
