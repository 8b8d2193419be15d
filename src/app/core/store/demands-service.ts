import { Injectable, inject } from '@angular/core';
import type { ContactFormType } from '../model/demand/contact-form-type';
import type { CrmRequestTag } from '../model/demand/crm-request-tag';
import type { DocumentOrderType } from '../model/demand/document-order-type';
import type { ProfessionalStatus } from '../model/demand/professional-status';
import type { Country } from '../model/member/country';
import type { MemberData } from '../model/member/member-data';
import { MemberState } from './member-state';

/** A document order that is being filled in across several screens. */
export interface AddressSelectionData {
  documentTag?: DocumentOrderType;
  selectedMembers?: MemberData[];
  /** For travel documents and European cards. */
  selectedCountry?: Country;
  /** For incapacity certificates. */
  professionalStatus?: ProfessionalStatus;
  beginningDate?: Date;
  endDate?: Date;
}

/** What a question or complaint form is filled with when it opens. */
export interface FormCrmData {
  formType?: ContactFormType;
  subject?: string;
  text?: string;
  requestTag?: CrmRequestTag;
}

/** Hands an order or a question from the screen that starts it to the screens that finish it. */
@Injectable({ providedIn: 'root' })
export class DemandsService {
  private readonly addressSelectionData = inject(MemberState).value<AddressSelectionData>('addressSelectionData', {
    isSubject: true,
    toStored: order => ({ ...order, selectedMembers: order.selectedMembers?.map(withoutTokens) }),
  });
  private readonly formCrmData = inject(MemberState).value<FormCrmData>('formCrmData', { isSubject: true });

  setAddressSelectionData(data: AddressSelectionData): void {
    this.addressSelectionData.set(data);
  }

  getAddressSelectionData(): AddressSelectionData | null {
    return this.addressSelectionData.get();
  }

  setFormCrmData(data: FormCrmData | null): void {
    this.formCrmData.set(data);
  }

  getFormCrmData(): FormCrmData | null {
    return this.formCrmData.get();
  }
}

/** A selected member may be the signed-in user, whose tokens must not reach the session storage with the order. */
function withoutTokens(member: MemberData): object {
  return { ...member, accessToken: undefined, refreshToken: undefined };
}
