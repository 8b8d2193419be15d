/*
 * Copies the type and value of a contact record, without converting either.
 */
import { recordMapper } from '../readers';
import type { ContactData } from './contact-data';

export class ContactDataMapper {
  static readonly contactDataDtoToContactData = recordMapper((dto): ContactData => ({
    type: dto.type,
    value: dto.value,
  }));
}
