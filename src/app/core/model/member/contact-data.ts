/**
 * Pairs a contact value, kept as text, with its kind.
 */
export enum ContactDataType {
  email = 'email',
  mobile = 'mobile',
  phone = 'phone',
  bankAccount = 'bankAccount',
}

export interface ContactData {
  type: ContactDataType;
  value: string;
}
