/** A European health-insurance card, or the certificate that replaces it. */
export interface EuropeanCard {
  /**
   * The mapper gives null for a date text of eight characters or fewer, as for a missing one.
   */
  beginDateCard: Date | null;
  endDateCard: Date | null;
  /**
   * The certificate has its own period, separate from the card's.
   */
  beginDateCertificate: Date | null;
  endDateCertificate: Date | null;
  birthDate: Date | null;
  dateOutOfUse: Date | null;
  cardNumber: string | null;
  firstName: string | null;
  name: string | null;
  niss: string | null;
  serialNumber: string | null;
  instituteNumber: string | null;
  institutionName: string | null;
  supportType: string | null;
  ticketBoothRef: string | null;
  typeE111: string | null;
}
