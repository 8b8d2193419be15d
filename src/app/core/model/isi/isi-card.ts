/** An ISI+ card: it identifies a member who has no electronic identity card. */
export interface IsiCard {
  niss: string;
  cardNumber: string;
  startDate: Date | null;
  expiryDate: Date | null;
  birthDate: Date | null;
  lastName: string;
  firstName: string;
  sex: 'M' | 'F';
  /** Both codes are image sources. */
  barcode: string | null;
  dataMatrix: string | null;
}
