/*
 * Holds, for each kind of document that can be ordered, the texts, the route and the analytics
 * values that its order needs. The table `DOCUMENT_KINDS` is the single source, and the functions
 * below read it by the order's tag to word the confirmation and the request for another address.
 * An order may come without a tag, so it has to pass `hasDocumentTag` before it can serve as a
 * key.
 */
import type { TranslateService } from '@ngx-translate/core';
import { DocumentOrderType } from '@core/model/demand/document-order-type';
import { ProfessionalStatus } from '@core/model/demand/professional-status';
import type { AddressSelectionData } from '@core/store/demands-service';
import { GtmToolFunctionality, GtmToolStepName } from '@shell/analytics/gtm-tracker';
import type { ContactRequest } from '@shell/contact/base-contact-page-service';
import type { ValidationData } from '@ui/templates/validation/validation-data';

/** An order whose kind of document is known. */
export type DocumentOrder = AddressSelectionData & { documentTag: DocumentOrderType };

/**
 * What sets one kind of document apart from the others. The texts are translation keys, not words
 * to show as they are.
 */
interface DocumentKind {
  title: string;
  /** The title of the members selection, where it has its own. */
  membersTitle?: string;
  /** The document goes to the signed-in member alone, at their legal or secondary address. */
  isForUserAlone?: boolean;
  confirmation: string;
  routeAfterwards: string;
  /** The question that asks for another address. The keys differ in the French article before the document's name. */
  subject: string;
  /**
   * The body of that request. Like the subject, it takes the document's name as the parameter
   * `documentLabel`.
   */
  message: string;
  /** The contact page then explains why the document goes to the legal address. */
  explainsLegalAddress?: boolean;
  functionality: GtmToolFunctionality;
  /** Without it, showing the addresses sends no analytics event. */
  stepName?: GtmToolStepName;
}

/**
 * Defaults that an entry spreads first and then overrides. The order matters: Envelopes replaces
 * `subject` and CIT replaces `message`, and a spread placed after them would undo that.
 */
const USUAL = {
  routeAfterwards: '/demands/order-documents',
  subject: 'CONTACT.CRM-MESSAGE.ORDER-DOCUMENT-ADRESS.SUBJECT-DE-FULL-TO-ANOTHER-ADDRESS',
  message: 'CONTACT.CRM-MESSAGE.ORDER-DOCUMENT-ADRESS.MESSAGE-OF-FULL-TO-ANOTHER-ADDRESS',
};
/**
 * For names that take "d'" instead of "de" in French, as in "d'enveloppes".
 */
const SUBJECT_BEFORE_VOWEL = 'CONTACT.CRM-MESSAGE.ORDER-DOCUMENT-ADRESS.SUBJECT-D-FULL-TO-ANOTHER-ADDRESS';
/**
 * Shared by the two certificates, which differ in their title alone. It sets no `stepName`, so
 * showing their addresses sends no event, and it counts under the functionality of the stickers.
 */
const CERTIFICATE = {
  confirmation: 'BIM.MODAL-ORDER-TEXT-MESSAGE',
  routeAfterwards: '/home',
  subject: SUBJECT_BEFORE_VOWEL,
  message: 'CONTACT.CRM-MESSAGE.ORDER-DOCUMENT-ADRESS.MESSAGE-FULL-TO-ANOTHER-ADDRESS',
  functionality: GtmToolFunctionality.STICKERS,
};

/**
 * The `Record` type makes the compiler demand an entry for each member of `DocumentOrderType`, so
 * a new kind cannot be added without its texts and route.
 */
export const DOCUMENT_KINDS: Readonly<Record<DocumentOrderType, DocumentKind>> = {
  [DocumentOrderType.Stickers]: {
    ...USUAL,
    title: 'ADDRESS-SELECTION.TITLE-STICKERS',
    membersTitle: 'ADDRESS-SELECTION.TITLE-STICKERS',
    confirmation: 'CONFIRMATION-DOCUMENT-ORDER.EXPLANATION-TEXT-STICKERS',
    explainsLegalAddress: true,
    functionality: GtmToolFunctionality.STICKERS,
    stepName: GtmToolStepName.ORDER_STICKERS,
  },
  [DocumentOrderType.Envelopes]: {
    ...USUAL,
    title: 'ADDRESS-SELECTION.TITLE-ENVELOPES',
    isForUserAlone: true,
    confirmation: 'CONFIRMATION-DOCUMENT-ORDER.EXPLANATION-TEXT-ENVELOPES',
    subject: SUBJECT_BEFORE_VOWEL,
    functionality: GtmToolFunctionality.ENVELOPES,
    stepName: GtmToolStepName.ORDER_ENVELOPES,
  },
  [DocumentOrderType.CIT]: {
    ...USUAL,
    title: 'SHARED.GET-DOCUMENT',
    isForUserAlone: true,
    confirmation: 'CONFIRMATION-DOCUMENT-ORDER.EXPLANATION-TEXT-CIT',
    message: 'CONTACT.CRM-MESSAGE.ORDER-DOCUMENT-ADRESS.MESSAGE-THE-MALE-FULL-TO-ANOTHER-ADDRESS',
    functionality: GtmToolFunctionality.CIT,
    stepName: GtmToolStepName.ORDER_CIT,
  },
  [DocumentOrderType.CEAM]: {
    ...USUAL,
    title: 'ADDRESS-SELECTION.TITLE-CEAM',
    membersTitle: 'ADDRESS-SELECTION.TITLE-CEAM',
    confirmation: 'CONFIRMATION-DOCUMENT-ORDER.EXPLANATION-TEXT-CEAM',
    message: 'CONTACT.CRM-MESSAGE.ORDER-DOCUMENT-ADRESS.MESSAGE-THE-FEMALE-FULL-TO-ANOTHER-ADDRESS',
    explainsLegalAddress: true,
    functionality: GtmToolFunctionality.CEAM,
    stepName: GtmToolStepName.ORDER_CEAM,
  },
  [DocumentOrderType.BilateralConvention]: {
    ...USUAL,
    title: 'ADDRESS-SELECTION.TITLE-BILATERAL-CONVENTION',
    membersTitle: 'ADDRESS-SELECTION.TITLE-BILATERAL-CONVENTION',
    confirmation: 'CONFIRMATION-DOCUMENT-ORDER.EXPLANATION-TEXT-BILATERAL-CONVENTION',
    explainsLegalAddress: true,
    functionality: GtmToolFunctionality.BILATERAL_CONVENTION,
    stepName: GtmToolStepName.ORDER_CONVENTION_BILATERAL,
  },
  [DocumentOrderType.BimCertificate]: { ...CERTIFICATE, title: 'ADDRESS-SELECTION.TITLE-BIM-CERTIFICATE' },
  [DocumentOrderType.SNCBCErtificate]: { ...CERTIFICATE, title: 'ADDRESS-SELECTION.TITLE-SNCB-CERTIFICATE' },
};

/**
 * Narrows the type as well as testing it: after a true result the compiler accepts the order where
 * a tag is required. A null order gives false.
 */
export function hasDocumentTag(order: AddressSelectionData | null): order is DocumentOrder {
  return !!order?.documentTag;
}

/**
 * CIT has a title of its own and the other kinds share one, while the text comes from the table.
 */
export function orderConfirmation(tag: DocumentOrderType): ValidationData {
  return {
    pictogram: './assets/icons/icon_couvert-full_accent.svg',
    title:
      tag === DocumentOrderType.CIT
        ? 'CONFIRMATION-DOCUMENT-ORDER.TITLE-CIT'
        : 'CONFIRMATION-DOCUMENT-ORDER.TITLE-NOT-CIT',
    text: DOCUMENT_KINDS[tag].confirmation,
    primaryBottomBtnContent: 'SHARED.FINISH',
  };
}

/** Without an address of the member's own, there is none from which another could differ. */
export function otherAddressRequest(
  order: DocumentOrder,
  translateService: TranslateService,
  hasAddress = true,
): ContactRequest {
  const { subject, message, explainsLegalAddress } = DOCUMENT_KINDS[order.documentTag];
  // The form for the self-employed has its own name, so a CIT order with the status INDEPENDENT is
  // labelled by the key ending in "INDEPENDENT-CIT". In the other cases the key ends in the tag
  // itself.
  const isSelfEmployedForm =
    order.documentTag === DocumentOrderType.CIT && order.professionalStatus === ProfessionalStatus.INDEPENDENT;
  const documentLabel: string = translateService.instant(
    `ORDER_DOCUMENTS.DOCUMENT-TYPE.${isSelfEmployedForm ? 'INDEPENDENT-CIT' : order.documentTag}`,
  );
  // Spreading false or undefined adds nothing, so without an explanation the two custom keys are
  // absent from the request instead of being present and undefined.
  return {
    subject: translateService.instant(subject, { documentLabel }),
    text: translateService.instant(message, { documentLabel }),
    ...(explainsLegalAddress &&
      hasAddress && {
        navCustomTitle: 'ADDRESS-SELECTION.CONTACT-TITLE',
        customDescription: 'ADDRESS-SELECTION.CONTACT-DESCRIPTION',
      }),
  };
}
