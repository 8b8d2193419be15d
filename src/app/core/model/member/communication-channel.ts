/** Whether the fund writes to the member on paper. */
export enum CommunicationChannel {
  PAPER = 'Paper',
  DIGITAL = 'Digital',
}
