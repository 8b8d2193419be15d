import type { TranslateService } from '@ngx-translate/core';
import { ButtonAction } from '@core/model/app/button-action';
import type { MemberData } from '@core/model/member/member-data';
import type { RowRegularData } from '@ui/components/row-regular/row-regular-data';
import type { ListRegularGroup } from '@ui/templates/list-regular/list-regular-data';

export enum OrderDocumentsRowType {
  CONTACT_ASK_QUESTION = 'CONTACT_ASK_QUESTION',
  CONTACT_INTRODUCE_COMPLAINT = 'CONTACT_INTRODUCE_COMPLAINT',
  DOCUMENT_CEAM = 'DOCUMENT_CEAM',
  DOCUMENT_STICKER = 'DOCUMENT_STICKER',
  DOCUMENT_ENVELOPE = 'DOCUMENT_ENVELOPE',
  DOCUMENTS_LIBRARY = 'DOCUMENTS_LIBRARY',
  DOCUMENT_TRAVEL_DOCUMENTS = 'DOCUMENT_TRAVEL_DOCUMENTS',
  DOCUMENT_CERTIFICATE_OF_INCAPACITY = 'DOCUMENT_CERTIFICATE_OF_INCAPACITY',
  DOCUMENT_ISI_CARD = 'DOCUMENT_ISI_CARD',
  DOCUMENT_BIM = 'DOCUMENT_BIM',
}

const STICKERS: RowRegularData = {
  rowId: OrderDocumentsRowType.DOCUMENT_STICKER,
  text: 'ORDER_DOCUMENTS.SECTION_GET_DOCUMENTS.STICKER',
  leftPictogram: './assets/icons/icon_vignettes_accent.svg',
};
const ENVELOPES: RowRegularData = {
  rowId: OrderDocumentsRowType.DOCUMENT_ENVELOPE,
  text: 'ORDER_DOCUMENTS.SECTION_GET_DOCUMENTS.ENVELOPE',
  leftPictogram: './assets/icons/icon_enveloppe_accent.svg',
};
const CERTIFICATE_FORM: RowRegularData = {
  rowId: OrderDocumentsRowType.DOCUMENT_CERTIFICATE_OF_INCAPACITY,
  text: 'ORDER_DOCUMENTS.SECTION_GET_DOCUMENTS.CERTIFICATE_OF_INCAPACITY',
  leftPictogram: './assets/icons/icon_document_accent.svg',
};
const TRAVEL_DOCUMENTS: RowRegularData = {
  rowId: OrderDocumentsRowType.DOCUMENT_TRAVEL_DOCUMENTS,
  text: 'ORDER_DOCUMENTS.SECTION_GET_DOCUMENTS.TRAVEL_DOCUMENTS.TITLE',
  description: 'ORDER_DOCUMENTS.SECTION_GET_DOCUMENTS.TRAVEL_DOCUMENTS.SUBTITLE',
  leftPictogram: './assets/icons/icon_voyage_accent.svg',
};
const BIM_CERTIFICATES: RowRegularData = {
  rowId: OrderDocumentsRowType.DOCUMENT_BIM,
  text: 'ORDER_DOCUMENTS.SECTION_GET_DOCUMENTS.BIM',
  leftPictogram: './assets/icons/icon_vignettes_accent.svg',
};
const LIBRARY: RowRegularData = {
  rowId: OrderDocumentsRowType.DOCUMENTS_LIBRARY,
  text: 'ORDER_DOCUMENTS.SECTION_DOCUMENTS-LIBRARY.TITLE',
  description: 'ORDER_DOCUMENTS.SECTION_DOCUMENTS-LIBRARY.DESCRIPTION',
  leftPictogram: './assets/icons/icon_document-upload_accent.svg',
};
const EUROPEAN_CARD: RowRegularData = {
  rowId: OrderDocumentsRowType.DOCUMENT_CEAM,
  text: 'ORDER_DOCUMENTS.CEAM.TITLE',
  leftPictogram: './assets/icons/icon_european-card_accent.svg',
};
const ISI_CARD: RowRegularData = {
  rowId: OrderDocumentsRowType.DOCUMENT_ISI_CARD,
  text: 'ORDER_DOCUMENTS.ISI-CARD.TITLE',
  leftPictogram: './assets/icons/icon_isi-plus_accent.svg',
};

export function documentsToOrder({ isTitular }: MemberData, canOrderEnvelopes: boolean): ListRegularGroup {
  return group('ORDER_DOCUMENTS.SECTION_GET_DOCUMENTS_TITLE', [
    STICKERS,
    canOrderEnvelopes && ENVELOPES,
    isTitular && CERTIFICATE_FORM,
    TRAVEL_DOCUMENTS,
    BIM_CERTIFICATES,
  ]);
}

/** The ISI+ row is a placeholder until it is known whether the family has such a card. */
export function documentsToConsult(europeanCard: RowRegularData, hasIsiCard?: boolean): ListRegularGroup {
  const isiCard = hasIsiCard !== false && { ...ISI_CARD, dataAreLoading: hasIsiCard === undefined };
  return group('ORDER_DOCUMENTS.DOCUMENTS-LIBRARY-TITLE', [LIBRARY, europeanCard, isiCard]);
}

export function europeanCardRow(
  user: MemberData,
  hasActiveCard: (member: MemberData) => boolean,
  translateService: TranslateService,
): RowRegularData {
  if (user.dependentMembers?.length) {
    const family = [user, ...user.dependentMembers];
    return { ...EUROPEAN_CARD, ...familyCards(family.filter(hasActiveCard).length, family.length, translateService) };
  }
  if (!hasActiveCard(user)) {
    // A card is ordered among the travel documents.
    return { ...EUROPEAN_CARD, rowId: TRAVEL_DOCUMENTS.rowId, description: 'ORDER_DOCUMENTS.CEAM.TITULAR-NO-CEAM' };
  }
  return {
    ...EUROPEAN_CARD,
    text: 'ORDER_DOCUMENTS.CEAM.TITULAR-SHOW-CEAM',
    buttonAction: {
      action: ButtonAction.REDIRECTION,
      redirection: '/abroad-vacation/show-ceam-card',
      args: { member: user },
    },
  };
}

function familyCards(active: number, familySize: number, translateService: TranslateService): RowRegularData {
  const counted = (key: string, numberOfCeamCards: number): string =>
    translateService.instant(key, { numberOfCeamCards });
  const missing = familySize - active;
  if (missing === 0) {
    return {
      description: counted('ORDER_DOCUMENTS.CEAM.ACTIVE-CARDS-AND-TITULAR', active),
      buttonAction: { action: ButtonAction.REDIRECTION, redirection: '/abroad-vacation/members-list-ceam' },
    };
  }
  if (active === 0) {
    return { description: 'ORDER_DOCUMENTS.CEAM.NO-ACTIVE-CARDS-AND-TITULAR' };
  }
  return {
    description: counted(
      missing > 1 ? 'ORDER_DOCUMENTS.CEAM.INACTIVE-CARDS' : 'ORDER_DOCUMENTS.CEAM.INACTIVE-CARD',
      missing,
    ),
  };
}

function group(dividerTitle: string, rows: (RowRegularData | false)[]): ListRegularGroup {
  const rightPictogram = './assets/icons/icon_arrow-right_dark.svg';
  return { dividerTitle, rowsRegularData: rows.flatMap(row => (row ? [{ ...row, rightPictogram }] : [])) };
}
