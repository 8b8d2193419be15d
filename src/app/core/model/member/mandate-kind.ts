/** What a bank mandate pays for: the contribution to one of the two federations, or the insurance branch. */
export enum MandateKind {
  AC319 = 'AC319',
  AC323 = 'AC323',
  SMA = 'SMA',
}
