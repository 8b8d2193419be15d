import type { RoomType } from '@core/model/policy/sma-hospitalisation-declaration';

/** The dates are texts of the form dd/mm/yyyy, as the gateway takes them. */
export interface Hospitalization {
  accidentDate: string | null;
  startDate: string;
  hospital: string;
  isHospitalPartner: boolean;
  duration?: string;
  roomType?: RoomType;
  hospitalizationReason: string;
  /** The type of accident. */
  hospitalizationContext: string | null;
  hospitalizationReasonComment: string | null;
  /** Copied from the chosen hospital, and never sent. */
  singleRoomPartner?: boolean;
  commonRoomPartner?: boolean;
}

/** The draft of a declaration. The summary adds the person and the contact data just before sending. */
export interface SmaHospitalisationDeclaration {
  niss: string;
  firstname: string;
  lastname: string;
  birthDate?: string;
  hasExternalInsurance: boolean;
  contact: { type?: 'email' | 'phone' | ''; phoneNumber?: string; email?: string };
  hospitalization: Hospitalization;
}

/** The gateway wants this in a text field that does not apply. */
const NOT_APPLICABLE = '/';

export function emptyDeclaration(): SmaHospitalisationDeclaration {
  return {
    niss: '',
    firstname: '',
    lastname: '',
    hasExternalInsurance: false,
    contact: {},
    hospitalization: {
      accidentDate: '',
      startDate: '',
      hospital: '',
      isHospitalPartner: false,
      hospitalizationReason: '',
      hospitalizationContext: '',
      hospitalizationReasonComment: '',
    },
  };
}

/** A copy of the draft in the form that the gateway takes. */
export function updateFieldsForHospitalisationDeclaration(
  draft: SmaHospitalisationDeclaration,
): SmaHospitalisationDeclaration {
  const copy = structuredClone(draft);
  const { contact, hospitalization } = copy;
  delete copy.birthDate;
  if (contact.type) {
    delete contact.type;
  }
  delete hospitalization.singleRoomPartner;
  delete hospitalization.commonRoomPartner;
  hospitalization.hospitalizationContext ||= NOT_APPLICABLE;
  hospitalization.hospitalizationReasonComment ||= NOT_APPLICABLE;
  hospitalization.accidentDate ||= NOT_APPLICABLE;
  return copy;
}
