/*
 * Builds the block that tells a member which documents have arrived and which are still awaited.
 * Up to three parts of the file, for self-employed, employee and unemployed, add to one shared
 * block in turn, each with its rows and, while it waits, an explanation. If no part has added an
 * explanation, the block says that the documents were received. The rows come from small factories
 * that are prepared once and filled with a date and a translation at each call.
 */
import type { TranslateService } from '@ngx-translate/core';
import { ButtonAction } from '@core/model/app/button-action';
import type { EmployeePendingIncapacity, UnemployedPendingIncapacity } from '@core/model/indemnity/indemnity';
import type { IndemnityDetails } from '@core/model/indemnity/indemnity-details';
import { DateUtils } from '@core/rules/date-utils';
import type { CtContactUsData } from '@ui/components/ct-contact-us/ct-contact-us-data';
import type { RowLargeData } from '@ui/components/row-large/row-large-data';
import {
  checkIfEmployeePendingIncapacityDocumentsAreOK,
  checkIfIndemnityHaveDocument,
  checkIfUnemployedPendingIncapacityDocumentsAreOK,
  indemnityHasRefunds,
  isReceived,
} from '../indemnity-rules';
import type { DocumentBlock } from './indemnity-details-template-data';

const DOCUMENT = './assets/icons/icon_document_accent.svg';
const EMPLOYER_HELP = {
  rightPictogram: './assets/icons/icon_help_accent.svg',
  rightButtonLabel: 'MULTIPLE-EMPLOYER.HEADER',
};
const RECEIVED = {
  description: 'INDEMNITY-DOCUMENT.RECEIVED-DESCRIPTION',
  leftPictogram: './assets/icons/icon_couvert-full_accent.svg',
};

/**
 * A factory, not a row: the translation happens when it is called, since no translate service
 * exists while the module loads. documentRow can be used above its definition because function
 * declarations are hoisted.
 */
const completeRowOKAffiliate = documentRow({ text: 'INDEMNITY-DOCUMENT.AFFILIATE.TITLE', ...RECEIVED });
const completeRowOKEmployer = documentRow({
  text: 'INDEMNITY-DOCUMENT.EMPLOYER.TITLE',
  ...RECEIVED,
  ...EMPLOYER_HELP,
});
const completeRowNotOKEmployer = documentRow({
  text: 'INDEMNITY-DOCUMENT.EMPLOYER.TITLE',
  description: 'INDEMNITY-DOCUMENT.EMPLOYER.NOT-RECEIVED-DESCRIPTION',
  leftPictogram: './assets/icons/icon_processing_accent.svg',
  ...EMPLOYER_HELP,
});
const completeRowOKAllowanceFund = documentRow({ text: 'INDEMNITY-DOCUMENT.ALLOWANCE-FUND.TITLE', ...RECEIVED });
const completeRowNotOKAllowanceFund = documentRow({
  text: 'INDEMNITY-DOCUMENT.ALLOWANCE-FUND.TITLE',
  description: 'INDEMNITY-DOCUMENT.ALLOWANCE-FUND.NOT-RECEIVED-DESCRIPTION',
  leftPictogram: './assets/icons/icon_cross_primary.svg',
});

/** The documents matter only until the first payment. Explanations without any document make no block. */
export function getDocumentBlockData(file: IndemnityDetails, translateService: TranslateService): DocumentBlock | null {
  // One payment is enough to drop the block, even if statuses are still open.
  if (!checkIfIndemnityHaveDocument(file) || indemnityHasRefunds(file)) {
    return null;
  }
  const block: DocumentBlock = {
    listHeader: null,
    independentDocuments: [],
    documentsRows: [],
    notReceivedAffiliateDocuments: null,
    extraInformation: [],
  };
  // The order of these calls is the order of the paragraphs and rows on the page. It also decides
  // the request to the member, which has a single place: if both the employee and the unemployed
  // part ask, the later one stays.
  addSelfEmployedPart(block, file);
  addEmployeePart(block, file, translateService);
  addUnemployedPart(block, file, translateService);
  // A member with two activities has two parts in the file. Each says so while it waits for something.
  if (block.extraInformation.length === 0) {
    block.listHeader = 'SHARED.ANALYSE';
    block.extraInformation.push('INDEMNITY-DOCUMENT.AFFILIATE.DOCUMENTS-RECEIVED');
  }
  const hasRows = block.independentDocuments.length + block.documentsRows.length > 0;
  return hasRows || block.notReceivedAffiliateDocuments ? block : null;
}

/** What the button of the member's own missing documents explains. */
export function informationSheetText(sentDate: Date | null, translateService: TranslateService): string {
  // A missing date gives an empty result, and the key without a date is then returned
  // untranslated.
  const param = DateUtils.toNumericDate(sentDate);
  return param
    ? translateService.instant('INDEMNITY-DETAIL.DOCUMENT.INFORMATION-SHEET', { param })
    : 'INDEMNITY-DETAIL.DOCUMENT.INFORMATION-SHEET-WITHOUT-DATE';
}

function addSelfEmployedPart(block: DocumentBlock, { incapacity }: IndemnityDetails): void {
  // The presence of the part is enough, even as an empty object. It has no statuses to check, so
  // its explanation is added each time and the block can't report everything as received.
  if (incapacity?.selfEmployedPendingIncapacity) {
    block.independentDocuments = [
      'INDEMNITY-DOCUMENT.INDEPENDENT.FIRST',
      'INDEMNITY-DOCUMENT.INDEPENDENT.SECOND',
      'INDEMNITY-DOCUMENT.INDEPENDENT.THIRD',
    ].map(text => ({ text, leftPictogram: DOCUMENT }));
    block.extraInformation.push('INDEMNITY-DOCUMENT.AFFILIATE.INDEPENDENT-INFO');
  }
}

/** This part is listed only when it has both statuses, and without any, nothing of it is awaited. */
function addEmployeePart(block: DocumentBlock, file: IndemnityDetails, translateService: TranslateService): void {
  const part = file.incapacity?.employeePendingIncapacity;
  // A missing part and a missing status both become null here, so one comparison covers them.
  const hasStatus = [part?.documentAffiliateFluxStatus ?? null, part?.documentEmployerFluxStatus ?? null].map(
    status => status !== null,
  );
  if (part && hasStatus.every(Boolean)) {
    addMemberDocuments(block, part, translateService);
    // Any status other than received, such as '93', gives the row of a document that is still
    // awaited.
    const employerRow = isReceived(part.documentEmployerFluxStatus) ? completeRowOKEmployer : completeRowNotOKEmployer;
    block.documentsRows.push(employerRow(part.documentSentToEmployerDate, translateService));
  }
  // One status is enough for the explanation, although the rows above need both. With the member's
  // status alone, the part therefore adds a paragraph and no row.
  if (hasStatus.some(Boolean) && !checkIfEmployeePendingIncapacityDocumentsAreOK(file)) {
    block.extraInformation.push('INDEMNITY-DOCUMENT.AFFILIATE.EMPLOYEE-INFO');
  }
}

function addUnemployedPart(block: DocumentBlock, file: IndemnityDetails, translateService: TranslateService): void {
  const part = file.incapacity?.unemployedPendingIncapacity;
  if (!part) {
    return;
  }
  addMemberDocuments(block, part, translateService);
  const status = part.documentAllocationsFluxStatus;
  // Unlike the employee part, this one lists the member's document even while the other status is
  // missing. The fund's row is simply left out.
  if (status !== null) {
    const fundRow = isReceived(status) ? completeRowOKAllowanceFund : completeRowNotOKAllowanceFund;
    block.documentsRows.push(fundRow(part.documentSentToAllocationsDate, translateService));
  }
  // Also reached without a status from the fund: a received member document alone still gives the
  // explanation.
  if (!checkIfUnemployedPendingIncapacityDocumentsAreOK(file)) {
    block.extraInformation.push('INDEMNITY-DOCUMENT.AFFILIATE.UNEMPLOYED-INFO');
  }
}

function addMemberDocuments(
  block: DocumentBlock,
  part: EmployeePendingIncapacity | UnemployedPendingIncapacity,
  translateService: TranslateService,
): void {
  const { documentAffiliateFluxStatus: status, documentSentToAffiliateDate: date } = part;
  // Three outcomes: received adds a row, any other status sets the request to the member, and null
  // does neither.
  if (isReceived(status)) {
    block.documentsRows.push(completeRowOKAffiliate(date, translateService));
  } else if (status !== null) {
    block.notReceivedAffiliateDocuments = completeContactNotReceivedAffiliateDocuments(date);
  }
}

function completeContactNotReceivedAffiliateDocuments(documentSentToAffiliateDate: Date | null): CtContactUsData {
  // The date goes along unformatted, and may be null, for the modal that the button opens.
  return {
    text: 'INDEMNITY-DOCUMENT.AFFILIATE.NOT-RECEIVED-TITLE',
    pictogram: DOCUMENT,
    button: 'INDEMNITY-DOCUMENT.AFFILIATE.COMPLETE-DOCUMENT',
    buttonAction: { action: ButtonAction.MODAL, args: { documentSentToAffiliateDate } },
  };
}

/** The description names the date, under either parameter name, and is left out without one. */
function documentRow(row: RowLargeData & { description: string }) {
  return (date: Date | null, translateService: TranslateService): RowLargeData => {
    const day = DateUtils.toNumericDate(date);
    // The texts for received and awaited documents name their parameter differently, so the same
    // day is passed twice and the row needn't know which one applies.
    const description = day
      ? translateService.instant(row.description, { receivedDate: day, notReceivedDate: day })
      : null;
    // Copies the row, so the prepared one keeps its key for the next call. The description must
    // come after the spread to replace that key.
    return { ...row, description };
  };
}
