/*
 * Builds the timeline of a screen about asking for a refund on paper: ordering stickers, sending
 * the papers by post, or dropping them off in an agency. The variant supplies the group of
 * translation keys and the introduction, while the federation decides on the postal address and
 * the envelopes button. The texts are passed on as keys, except for the address, which is finished
 * markup.
 */
import type { TranslateService } from '@ngx-translate/core';
import type { FederationAddress } from '@core/config/kelo-core-module-config';
import { ButtonAction } from '@core/model/app/button-action';
import { escapeMarkup } from '@core/rules/escape-markup';
import type { TimelineData } from '@ui/components/timeline/timeline-data';
import type { TimelineTemplateData } from '@ui/templates/timeline/timeline-template-data';

/**
 * Stands in the redirection field of a button, where the agencies button has a path. It is a mark
 * to compare with, not a route.
 */
export const ORDER_STICKERS = 'order-stickers';
export const ORDER_ENVELOPES = 'order-envelopes';

/** What tells the two screens about a refund on paper apart. */
export interface RefundRequestVariant {
  /** The group of translation keys that holds the screen's texts. */
  textGroup: string;
  /** What stands above the steps. */
  introduction: TimelineTemplateData;
}

interface Federation {
  address: FederationAddress | undefined;
  canOrderEnvelopes: boolean;
}

/**
 * The introduction is spread after the navigation bar, so it may replace that bar, but before the
 * divider and the steps, which it cannot replace.
 */
export function buildRefundRequest(
  { textGroup, introduction }: RefundRequestVariant,
  { address, canOrderEnvelopes }: Federation,
  texts: TranslateService,
): TimelineTemplateData {
  // With the group "EFORMS.REFUND-REQUEST-PAGE", the name "TITLE" gives
  // "EFORMS.REFUND-REQUEST-PAGE.TITLE". A new group therefore needs the same names.
  const key = (name: string) => `${textGroup}.${name}`;
  return {
    navBarDetailsData: { title: key('TITLE'), defaultBackUrl: '/home' },
    ...introduction,
    dividerTitle: key('HOW-ASK-A-REFUND'),
    timelinesData: [
      {
        text: key('CARD-STICKER'),
        pictogram: './assets/icons/icon_vignettes_accent.svg',
        pictoStyle: 'start',
        backgroundColor: 'light-accent',
        ...button(key('CARD-STICKERS-BTN'), 'primary', ORDER_STICKERS),
      },
      {
        text: key('CARD-BY-POST'),
        description: address ? postalAddress(address, texts) : '',
        pictogram: './assets/icons/icon_enveloppe_accent.svg',
        pictoStyle: 'between',
        backgroundColorAroundTimeLine: 'light-accent',
        ...(canOrderEnvelopes && button(key('CARD-ENVELOPES-BTN'), 'primary', ORDER_ENVELOPES)),
      },
      {
        text: key('CARD-DROP-OFF-IN-AGENCY'),
        pictogram: './assets/icons/icon_guichetkelo_accent.svg',
        pictoStyle: 'end',
        backgroundColor: 'light-accent',
        ...button(key('AGENCIES'), 'alternative', '/i-cas/velora-agencies'),
      },
    ],
    secondaryBottomBtnContent: key('BTN-EATTEST'),
  };
}

function button(buttonContent: string, buttonStyle: TimelineData['buttonStyle'], redirection: string): TimelineData {
  return { buttonContent, buttonStyle, buttonAction: { action: ButtonAction.REDIRECTION, redirection } };
}

/**
 * Each line is escaped before the join. Escaping the joined text instead would turn the line
 * breaks into visible characters.
 */
function postalAddress({ street, streetNumber, postalCode, city }: FederationAddress, texts: TranslateService): string {
  const lines = [texts.instant('SHARED.PAYMENT-SERVICE'), `${street} ${streetNumber}`, `${postalCode} ${city}`];
  return lines.map(escapeMarkup).join('<br>');
}
