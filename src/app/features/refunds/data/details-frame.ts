import type { TranslateService } from '@ngx-translate/core';
import type { NavBarDetailsData } from '@ui/components/nav-bar-details/nav-bar-details-data';
import type { RefundDetailsTemplateData } from '@ui/templates/refund-details/refund-details-template-data';
import { dashed, dayText } from './values';

/** What a builder adds to the frame of a details screen. */
export type DetailsView = Partial<RefundDetailsTemplateData>;

export const HELP_BUTTON: NavBarDetailsData = {
  rightBtnPicto: './assets/icons/icon_help_primary.svg',
  rightBtnLabel: 'REFUND-DETAIL.HELP',
};

export const NOT_AVAILABLE: DetailsView = { title: 'REFUND-DETAIL.NOT-AVAILABLE' };

/** A details screen that is still loading. Its header says whom it concerns, when that is known. */
export function buildDetailsFrame(affiliateName?: string, header?: NavBarDetailsData): RefundDetailsTemplateData {
  return {
    navBarDetailsData: {
      title: affiliateName ? 'HOME.GROUPING.FOR' : 'REFUND-DETAIL.TITLE',
      titleParams: { name: affiliateName },
      titleIsSkeleton: true,
      defaultBackUrl: '/refunds/refunds-list',
      ...header,
    },
    rowsAmount: [],
    rowsAdvantage: [],
    detailIsLoaded: false,
    footerButtonIsLoading: false,
  };
}

export function fillDetailsFrame(frame: RefundDetailsTemplateData, view: DetailsView): RefundDetailsTemplateData {
  const navBarDetailsData = { ...frame.navBarDetailsData, ...view.navBarDetailsData, titleIsSkeleton: false };
  return { ...frame, ...view, navBarDetailsData, detailIsLoaded: true };
}

/** "Traité le 05/03/2024", or the empty text. */
export function processedOn(date: Date | null | undefined, texts: TranslateService): string {
  const day = dayText(date);
  return day && texts.instant('REFUND-DETAIL.PROCESSED', { date: day });
}

/** "Traitement du 05-03-2024 - Quittance officielle (123)", without the parts that are unknown. */
export function receiptFileName(
  date: Date | null | undefined,
  id: string | number | null,
  texts: TranslateService,
): string {
  const day = dayText(date).replaceAll('/', '-');
  const name = dashed(
    day && texts.instant('REFUND-DETAIL.PROCESSING-OF', { date: day }),
    texts.instant('REFUND-DETAIL.OFFICIAL-RECEIPT'),
  );
  return id ? `${name} (${id})` : name;
}
