import { recordMapper } from '../readers';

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

export class ContactDataMapper {
  static readonly contactDataDtoToContactData = recordMapper((dto): ContactData => ({
    type: dto.type,
    value: dto.value,
  }));
}
