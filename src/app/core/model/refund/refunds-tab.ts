/** The two tabs of the refunds list: the member's own refunds, and care that the fund paid to the provider. */
export enum RefundsTab {
  REFUNDS = 'REFUNDS',
  MY_MUT = 'MY_MUT',
}
