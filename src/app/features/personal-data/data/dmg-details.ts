/*
 * Turns what is known of a member's global medical file into the title, cards and cover blocks of
 * a page. `dmgDetails` is the way in: it hands the same `DmgSituation` to the helpers, which
 * choose the title, write the card about the file and sort the covers by what the member keeps or
 * loses. Nothing is stored between calls. An absent `DMGOrder` means an unknown status: a notice
 * takes the place of the file's card and no cover blocks are made, because nothing can be said
 * about the covers.
 */
import { ButtonAction } from '@core/model/app/button-action';
import { DmgStatus } from '@core/model/member/dmg-status';
import { Sex } from '@core/model/member/member-data';
import { DateUtils } from '@core/rules/date-utils';
import { escapeMarkup } from '@core/rules/escape-markup';
import type { MemberContext } from '@shell/session/member-context-service';
import type { CoverBlockData } from '@ui/components/cover-block/cover-block-data';
import type { CtContactUsData } from '@ui/components/ct-contact-us/ct-contact-us-data';
import type { Translate } from '@ui/translate';
import { daysLeft } from './dmg-days';
import type { DmgAdvantage } from './dmg-service';

export interface DmgSituation extends Pick<MemberContext, 'member' | 'isSelf' | 'firstName'> {
  /** Whether the contributions to the compulsory insurance (AO) are in order. */
  AOStatusIsInOrder: boolean;
  /** Absent when it could not be read. */
  DMGOrder?: DmgStatus;
  /**
   * Without it, the card of a file that is in order or ends soon has no description.
   */
  endOfLastDmgDate?: Date;
  advantages: DmgAdvantage[];
}

export interface DmgDetails {
  title: string;
  cards: CtContactUsData[];
  blocks: CoverBlockData[];
}

const CROSS = './assets/icons/icon_cross_primary.svg';
const CHECK = './assets/icons/icon_check_accent.svg';

type CoverKind = 'lost' | 'ending' | 'covered';

const NOT_IN_ORDER_CARD: CtContactUsData = {
  text: 'PERSONAL-DATA.VELORA-COVER.DMG-INFORMATION.3.UP-TO-DATE',
  pictogram: CROSS,
  pictoStyle: 'C04B',
  button: 'SHARED.CONTACT-VELORA',
  buttonType: 'C08C',
  buttonAction: { action: ButtonAction.MODAL, redirection: 'CONTACT', args: 'NOT-IN-ORDER' },
};

const STAY_IN_ORDER_CARD: CtContactUsData = {
  text: 'PERSONAL-DATA.VELORA-COVER.DMG-INFORMATION.1.UP-TO-DATE',
  description: 'PERSONAL-DATA.VELORA-COVER.DMG-INFORMATION.1.DESCRIPTION',
  pictogram: './assets/icons/icon_euro_accent.svg',
  button: 'PERSONAL-DATA.VELORA-COVER.DMG-INFORMATION.1.BUTTON',
  buttonType: 'C08C',
  buttonAction: { action: ButtonAction.MODAL, redirection: 'CONTACT', args: 'IN-ORDER' },
};

const UNAVAILABLE_CARD: CtContactUsData = {
  text: 'COVER.DMG.UNAVAILABLE',
  pictogram: './assets/icons/icon_info_dark.svg',
  pictoStyle: 'C04E',
};

/**
 * The cards have a fixed order: contributions out of order, the advice to stay in order, then the
 * file. The first is dropped when contributions are in order, so the file's card is then at index
 * 1, and otherwise at index 2.
 */
export function dmgDetails(situation: DmgSituation, translate: Translate): DmgDetails {
  const { AOStatusIsInOrder, DMGOrder, firstName } = situation;
  const firstCtContactUs = AOStatusIsInOrder ? undefined : NOT_IN_ORDER_CARD;
  const secondCtContactUs = STAY_IN_ORDER_CARD;
  const thirdCtContactUs = DMGOrder ? fileCard(DMGOrder, situation, translate) : UNAVAILABLE_CARD;
  return {
    title: translate(heading(situation), { firstName }),
    cards: [firstCtContactUs, secondCtContactUs, thirdCtContactUs].filter(card => !!card),
    blocks: DMGOrder ? coverBlocks(situation, translate) : [],
  };
}

/** A block that shows its first four covers, or all of them. */
export function coverBlock(header: string, advantages: DmgAdvantage[], pictogram: string): CoverBlockData {
  return {
    header,
    covers: advantages.map(({ title, subtitle }) => ({ text: title, description: subtitle, pictogram })),
    showAllButton: 'when-needed',
  };
}

/**
 * Contributions that are not in order outweigh the file: with `inOrder` files the title is still
 * the expired one. An unknown status and `under3Years` fall through to the title for a member in
 * order.
 */
function heading({ AOStatusIsInOrder, DMGOrder, isSelf }: DmgSituation): string {
  if (!AOStatusIsInOrder || DMGOrder === DmgStatus.expired) {
    return isSelf ? 'COVER.DMG.TITLE-EXPIRED-TITULAR' : 'COVER.DMG.TITLE-EXPIRED-PACH';
  }
  if (DMGOrder === DmgStatus.soonExpired) {
    return isSelf ? 'COVER.DMG.TITLE-SOON-EXPIRED-TITULAR' : 'COVER.DMG.TITLE-SOON-EXPIRED-PACH';
  }
  return 'COVER.DMG.TITLE-IN-ORDER';
}

function fileCard(DMGOrder: DmgStatus, situation: DmgSituation, translate: Translate): CtContactUsData {
  const view = situation.isSelf ? 'TITULAR' : 'PACH';
  const days = daysLeft(situation.endOfLastDmgDate);
  const endDate = DateUtils.toNumericDate(situation.endOfLastDmgDate);
  // The name is escaped because the card's texts are shown as markup: a name `<b>` must come out
  // as `&lt;b&gt;`. `days` stays undefined without a readable end date.
  const parameters = { days, firstName: escapeMarkup(situation.firstName) };
  const text = (name: string) => translate(`PERSONAL-DATA.VELORA-COVER.DMG-INFORMATION.2.${name}`, parameters);

  const buttonAction = { action: ButtonAction.REDIRECTION, redirection: 'VELORA-ADVANTAGES' };
  const calm: CtContactUsData = { pictogram: CHECK, pictoStyle: 'C04A', buttonType: 'C08C', buttonAction };
  const urgent: CtContactUsData = {
    pictogram: CROSS,
    pictoStyle: 'C04B',
    button: text('BUTTON-EXPIRATION'),
    buttonAction,
  };
  // There is no default on purpose of the return type: a status added to `DmgStatus` needs its own
  // case here, or the function would end without a card.
  switch (DMGOrder) {
    case DmgStatus.inOrder: {
      // The date is glued to the end of the translated text, so that text must finish with the
      // words that lead up to a date.
      const description = endDate ? text(`DESCRIPTION-${view}`) + endDate : undefined;
      return { ...calm, text: text('TEXT'), description, button: text('BUTTON') };
    }
    case DmgStatus.soonExpired: {
      const name = situation.isSelf ? 'DESCRIPTION-SOON-EXPIRED' : 'DESCRIPTION-SOON-EXPIRED-PACH';
      // Both 0 and undefined drop the description, so on the last day the card does not speak of 0
      // days left.
      return { ...urgent, text: text(`TEXT-SOON-EXPIRED-${view}`), description: days ? text(name) : undefined };
    }
    case DmgStatus.expired:
      return { ...urgent, text: text(`TEXT-EXPIRED-${view}`), description: text(`DESCRIPTION-EXPIRED-${view}`) };
    case DmgStatus.under3Years:
      return {
        ...calm,
        text: text(`TEXT-UNDER-3-YEARS-${view}`),
        description: text(`DESCRIPTION-UNDER-3-YEARS-${view}`),
        button: text('BUTTON-ACTIVATION'),
      };
  }
}

function coverBlocks(situation: DmgSituation, translate: Translate): CoverBlockData[] {
  // The same `kind` picks the header and filters the covers, so the two cannot drift apart.
  const block = (kind: CoverKind, pictogram: string) =>
    coverBlock(
      translate(blockHeader(kind, situation), { firstName: situation.firstName }),
      situation.advantages.filter(advantage => kindOf(advantage, situation) === kind),
      pictogram,
    );
  const notCoveredBlockData = block('lost', CROSS);
  const soonExpiredBlockData = block('ending', './assets/icons/icon_hour_primary.svg');
  const coveredBlockData = block('covered', CHECK);
  // Losses come first, then what is about to end, then what remains. A kind without covers gets no
  // block, so its header never stands alone.
  return [notCoveredBlockData, soonExpiredBlockData, coveredBlockData].filter(({ covers }) => covers?.length);
}

function kindOf(
  { condition_AO, condition_DMG }: DmgAdvantage,
  { AOStatusIsInOrder, DMGOrder }: DmgSituation,
): CoverKind {
  // A loss is tested before an approaching end. A cover with both conditions, for a member whose
  // contributions are not in order and whose file is `soonExpired`, is therefore lost and not
  // ending.
  if ((condition_AO && !AOStatusIsInOrder) || (condition_DMG && DMGOrder === DmgStatus.expired)) {
    return 'lost';
  }
  // A cover without conditions always ends up here as covered. So does one that needs a file while
  // the status is `under3Years`.
  return condition_DMG && DMGOrder === DmgStatus.soonExpired ? 'ending' : 'covered';
}

function blockHeader(kind: CoverKind, { isSelf, member }: DmgSituation): string {
  if (kind === 'lost') {
    return isSelf ? 'SHARED.YOU-LOST' : 'SHARED.HE-LOST';
  }
  const sex = member.sex === Sex.Female ? 'WOMAN' : 'MAN';
  // Both names are built and one is picked by `kind`, which can no longer be 'lost' here. Only the
  // header of the covered block depends on the member's sex.
  const name = {
    ending: isSelf ? 'SOON-EXPIRED-TITULAR' : 'SOON-EXPIRED-PACH',
    covered: isSelf ? `IN-ORDER-TITULAR-${sex}` : `IN-ORDER-PACH-PART-TWO-${sex}-1`,
  }[kind];
  return `PERSONAL-DATA.VELORA-COVER.DMG-INFORMATION.HEADERS.${name}`;
}
