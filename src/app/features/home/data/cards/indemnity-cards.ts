/*
 * Turns incapacity files, and tiles about their documents, into cards. For a file, the reason
 * picks a writer from a table, and the writer fills in the dates. For documents, each alert maker
 * is built from its own texts, pictogram and action. Table and makers are set up when the module
 * loads, while the translation service arrives with each call, so the texts follow the language in
 * use at that moment.
 */
import type { TranslateService } from '@ngx-translate/core';
import { TileAction } from '@core/model/app/tile-action';
import type { IndemnityHomeTile } from '@core/model/home-tile/life-event';
import { IncapacityKind } from '@core/model/indemnity/incapacity-kind';
import type { IndemnityDetails } from '@core/model/indemnity/indemnity-details';
import { DateUtils } from '@core/rules/date-utils';
import type { CardAlertData } from '@ui/components/cards/card-alert-data';
import type { CardSituationData } from '@ui/components/cards/card-situation-data';
import type { TileActionData } from '@ui/components/cards/tile-action-data';
import type { HomeCardContext } from './home-card-context';

type WriteDate = (date: Date | null) => string;
type WriteTexts = (
  file: IndemnityDetails,
  translateService: TranslateService,
) => Omit<CardSituationData, 'tileActionData'>;

/**
 * The `undefined` in the type forces callers to handle a reason without an entry. The `DateUtils`
 * methods are handed over as bare functions, so they must work without `this`.
 */
const SITUATIONS: Readonly<Record<number, WriteTexts | undefined>> = {
  [IncapacityKind.incapacity]: illness('SHARED.INCAPACITY-OF-WORK', DateUtils.toLongDate, DateUtils.toNumericDate),
  [IncapacityKind.invalidity]: illness('SHARED.INVALIDITY', DateUtils.toPaddedLongDate, DateUtils.toPaddedLongDate),
  [IncapacityKind.maternity]: leave('SHARED.MATERNITY', 'SHARED.UNTIL-THE-PARAM'),
  [IncapacityKind.birth]: leave('SHARED.BIRTH', 'INDEMNITY-DETAIL.TO-TAKE-BEFORE'),
  [IncapacityKind.adoption]: leave('SHARED.ADOPTION'),
};

/** Says until when, and when the next payment comes. */
function illness(title: string, writeEnd: WriteDate, writePayment: WriteDate): WriteTexts {
  // An empty payment date makes `withDate` return an empty text, and `||` then falls back to the
  // key about receipt of documents. With `??` the empty text would stay and the footer would be
  // blank.
  return ({ endDate, nextPaymentDate }, translateService) => ({
    title,
    subtitle: withDate(translateService, 'SHARED.UNTIL-THE-PARAM', writeEnd(endDate)),
    footer:
      withDate(translateService, 'HOME.INDEMNITY-CARD.NEXT-PAYMENT', writePayment(nextPaymentDate)) ||
      'HOME.INDEMNITY-CARD.RECEIPT-DOCUMENTS',
    pictogram: './assets/icons/icon_hurt_accent.svg',
  });
}

function leave(title: string, footer?: string): WriteTexts {
  // Without a `footer` key, as for adoption, the footer is undefined and the end date is not shown
  // at all. With a key but an empty date, it is an empty text.
  return ({ endDate }, translateService) => ({
    title,
    subtitle: 'SHARED.BENEFIT',
    footer: footer && withDate(translateService, footer, DateUtils.toLongDate(endDate)),
    pictogram: './assets/icons/icon_maternite_accent.svg',
  });
}

/** Gives no text without a date. Some translations call the parameter "date", others "value". */
function withDate(translateService: TranslateService, key: string, date: string): string {
  return date && translateService.instant(key, { date, value: date });
}

/** No card for a reason that the app doesn't know. */
export function indemnityInOrderToSituationCard(
  file: IndemnityDetails,
  { translateService }: HomeCardContext,
): CardSituationData | undefined {
  // A missing reason becomes NaN, which is no key of the table, so it ends like an unknown one: no
  // writer, no texts, no card. `addIndemnityCards` then stops before it considers the vacation
  // card.
  const texts = SITUATIONS[file.reason ?? NaN]?.(file, translateService);
  return texts && { ...texts, tileActionData: openFile(file) };
}

/**
 * Depends on no file, because one such card serves all the files of a page. The caller checks that
 * none is there yet.
 */
export function initCardVacationWhenIndemnity(): CardAlertData {
  return {
    boldTitle: 'INDEMNITY-TILE-VACATION.TITLE',
    title: 'INDEMNITY-TILE-VACATION.SUBTITLE',
    titleStyle: 'C05AF',
    description: 'INDEMNITY-TILE-VACATION.DESCRIPTION',
    pictogram: './assets/icons/icon_voyage_accent.svg',
    pictogramStyle: '-accent',
    tileActionData: { action: TileAction.REDIRECTION, redirection: '/abroad-vacation/indemnity-notify-vacation' },
  };
}

/**
 * `documents` in the home card builder takes its parameter type from this constant, so the other
 * two alerts must keep a compatible signature.
 */
export const documentsSentIndemnityToCardAlertData = documentsAlert({
  title: 'INDEMNITY-TILES.COMPLETE-DOCUMENT-TITLE',
  description: ['INDEMNITY-TILES.COMPLETE-DOCUMENT-TEXT'],
  pictogram: './assets/icons/icon_hurt_primary.svg',
  toAction: openFile,
});

export const deniedIndemenityToCardAlertData = documentsAlert({
  title: 'INDEMNITY-TILES.CIT-PROBLEM-TITLE',
  description: ['INDEMNITY-TILES.CIT-PROBLEM-TEXT', 'INDEMNITY-TILES.POST'],
  pictogram: './assets/icons/icon_info_primary.svg',
  // Opens a modal instead of the file, so the id of the certificate travels as the argument of
  // that modal.
  toAction: ({ certificateId }) => ({
    action: TileAction.MODAL,
    redirection: 'incompleteIndemnity',
    args: { certificateId },
  }),
});

export const missingDocumentsIndemnityToCardAlertData = documentsAlert({
  title: 'INDEMNITY-TILES.MISSING-DOCUMENTS',
  description: ['INDEMNITY-TILES.COMPLETE-DOCUMENT-TEXT', 'INDEMNITY-TILES.POST'],
  pictogram: './assets/icons/icon_info_primary.svg',
  toAction: openFile,
});

interface DocumentsAlert {
  title: string;
  /** Texts that follow each other. */
  description: string[];
  pictogram: string;
  /**
   * Called for each card with the tile itself, so the action can carry that tile's certificate.
   */
  toAction: (file: IndemnityHomeTile) => TileActionData;
}

/** The subtitle names the date of the certificate, and is empty when that date is missing. */
function documentsAlert({ title, description, pictogram, toAction }: DocumentsAlert) {
  return (file: IndemnityHomeTile, { translateService }: HomeCardContext): CardAlertData => {
    const param = DateUtils.toNumericDate(file.startDate);
    // Each key is translated with the same `param`, and the results are joined without a
    // separator. For a denied certificate, the problem text is directly followed by the text about
    // posting, so any space between them must come from the translations.
    return {
      title,
      description: param && description.map(key => translateService.instant(key, { param }) as string).join(''),
      pictogram,
      buttonLabel: 'SHARED.TO-KNOW-MORE',
      tileActionData: toAction(file),
    };
  };
}

/**
 * Asks for nothing but the id, so that both the details of a file and a home tile fit. A null id
 * is passed on unchanged.
 */
function openFile({ certificateId }: { certificateId: number | null }): TileActionData {
  return { action: TileAction.INDEMNITY, args: { certificateId } };
}
