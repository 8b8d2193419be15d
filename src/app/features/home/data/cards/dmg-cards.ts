/*
 * Makes the cards about global medical files that have expired or soon will, and puts them in
 * their place among the cards of the page. The subject gives the situation, the `niss` gives the
 * member, and the two together pick one of four card makers. The makers are built once, when the
 * module loads, and receive the member, the time and the translations when a card is made. Results
 * are written into the object that the caller passes, so the order of the calls decides which card
 * leads and which become its rows.
 */
import { endOfYear } from 'date-fns';
import { TileAction } from '@core/model/app/tile-action';
import { HomeTileSubject } from '@core/model/home-tile/home-tile-subject';
import type { LifeEvent } from '@core/model/home-tile/life-event';
import { DmgStatus } from '@core/model/member/dmg-status';
import type { MemberData } from '@core/model/member/member-data';
import { DateUtils } from '@core/rules/date-utils';
import { firstNameOf } from '@core/rules/full-name';
import { hasFileThatRunsOn } from '@features/personal-data/data/dmg-days';
import type { CardSituationData } from '@ui/components/cards/card-situation-data';
import type { DmgHomeCard, DynamicHomeCardsData } from '../dynamic-home-cards-data';
import type { HomeCardContext } from './home-card-context';

/** Smaller children need no global medical file. */
const AGE_OF_FIRST_FILE = 3;

type Texts = Record<'subtitle' | 'title' | 'footer', string>;
type DmgCardMaker = (member: MemberData, context: HomeCardContext) => CardSituationData;

/**
 * `dmgCard` is a hoisted function declaration, which is why it can be called here, above its own
 * text. As a `const` it would fail while the module loads.
 */
const initDmgSelfSoonExpiredSituationCard = dmgCard(DmgStatus.soonExpired, {
  subtitle: 'HOME.DMG-CARD.TITULAR.SOON-EXPIRED-TITLE',
  title: 'HOME.DMG-CARD.TITULAR.SOON-EXPIRED-TEXT',
  footer: 'HOME.DMG-CARD.TITULAR.SOON-EXPIRED-FOOTER',
});

const initDmgPachSoonExpiredSituationCard = dmgCard(DmgStatus.soonExpired, {
  subtitle: 'HOME.DMG-CARD.TITULAR.SOON-EXPIRED-TITLE',
  title: 'HOME.DMG-CARD.PACH.SOON-EXPIRED-TEXT',
  footer: 'HOME.DMG-CARD.PACH.SOON-EXPIRED-FOOTER',
});

const initDmgSelfExpiredSituationCard = dmgCard(DmgStatus.expired, {
  subtitle: 'HOME.DMG-CARD.TITULAR.EXPIRED-TITLE',
  title: 'HOME.DMG-CARD.TITULAR.EXPIRED-TEXT',
  footer: 'HOME.DMG-CARD.TITULAR.EXPIRED-FOOTER',
});

const initDmgPachExpiredSituationCard = dmgCard(DmgStatus.expired, {
  subtitle: 'HOME.DMG-CARD.PACH.EXPIRED-TITLE',
  title: 'HOME.DMG-CARD.PACH.EXPIRED-TEXT',
  footer: 'HOME.DMG-CARD.PACH.EXPIRED-FOOTER',
});

interface DmgSituation {
  /**
   * The slot of `dmgHomeCard` that a titular's home page uses for this situation. The first card
   * fills it and later ones go into its rows.
   */
  place: keyof DmgHomeCard;
  own: DmgCardMaker;
  dependant: DmgCardMaker;
}

const SOON_EXPIRED: DmgSituation = {
  place: 'cardDmgSoonExpiredData',
  own: initDmgSelfSoonExpiredSituationCard,
  dependant: initDmgPachSoonExpiredSituationCard,
};

const EXPIRED: DmgSituation = {
  place: 'cardDmgExpiredData',
  own: initDmgSelfExpiredSituationCard,
  dependant: initDmgPachExpiredSituationCard,
};

export function isDynamicHomeCardAboutDmg(subject: HomeTileSubject): boolean {
  return subject === HomeTileSubject.expiredDMG || subject === HomeTileSubject.soonExpiredDMG;
}

/**
 * Finds the place of a card about somebody's global medical file (DMG).
 *
 * | page           | signed in     | whose files count                   | place                                        |
 * | home           | a titular     | their own, dependants' from 3 years | a card for each kind, the next ones its rows |
 * | home           | somebody else | their own                           | always that of a file that soon expires      |
 * | a member's own | anybody       | that member's, from 3 years         | among the situations                         |
 */
export function generateDmgCards(
  { dmgHomeCard, cardsSituationData }: DynamicHomeCardsData,
  { subjectKey, niss }: LifeEvent,
  context: HomeCardContext,
): void {
  const { user, member } = context;
  // Any subject other than `expiredDMG` counts as soon expired, so callers must first ask
  // `isDynamicHomeCardAboutDmg`, as `decisionFor` does.
  const situation = subjectKey === HomeTileSubject.expiredDMG ? EXPIRED : SOON_EXPIRED;
  const concerned = findConcernedMember(niss, context);
  // A `niss` that matches nobody shown on this page gives no card. Neither does a member for whom
  // `hasFileThatRunsOn` holds, even though the tile announces an expiry.
  if (!concerned || hasFileThatRunsOn(concerned)) {
    return;
  }
  // The comparison is with the signed-in user, not with the member of the page. A titular on a
  // child's page thus gets the dependant's wording, and on their own page the wording addressed to
  // themselves.
  const toCard = concerned.userId === user.userId ? situation.own : situation.dependant;
  const card = toCard(concerned, context);
  const rows = dmgHomeCard[situation.place]?.subSituationCardData;
  if (member) {
    cardsSituationData.push(card);
  } else if (!user.isTitular) {
    dmgHomeCard.cardDmgSoonExpiredData = card;
  } else if (rows) {
    rows.push(card);
  } else {
    // The empty list marks the slot as taken. With three expired files on a titular's home page,
    // the first card lands here, and the second and third find `rows` and are pushed there.
    // Without the list, each would overwrite the one before.
    dmgHomeCard[situation.place] = { ...card, subSituationCardData: [] };
  }
}

function findConcernedMember(niss: string | null, { user, member }: HomeCardContext): MemberData | undefined {
  const shown = member ? [member] : [user, ...(user.isTitular ? user.dependentMembers : [])];
  // The age limit does not apply to the signed-in user. An unknown age counts as 0, so such a
  // dependant gets no card: age 2 is left out, age 3 is accepted.
  return shown.find(
    ({ userId, age }) => userId === niss && (userId === user.userId || (age ?? 0) >= AGE_OF_FIRST_FILE),
  );
}

/** A file that is still valid can be prolonged until the end of the year, so its footer ends with that day. */
function dmgCard(dmgOrder: DmgStatus, { subtitle, title, footer }: Texts): DmgCardMaker {
  return ({ userId, firstName, lastName }, { now, translateService }) => {
    // Used for the texts that are combined with a name or a date. `title` needs neither and stays
    // a translation key.
    const text = (key: string, parameters?: object): string => translateService.instant(key, parameters);
    return {
      header: [text('SHARED.FOR'), firstName, lastName].filter(Boolean).join(' '),
      subtitle: text(subtitle, { firstName: firstNameOf({ firstName, lastName }) }),
      title,
      footer: text(footer) + (dmgOrder === DmgStatus.soonExpired ? DateUtils.toNumericDate(endOfYear(now)) : ''),
      pictogram: './assets/icons/icon_billet-ailes_accent.svg',
      tileActionData: {
        action: TileAction.DMG,
        redirection: 'personal-data/dmg/dmg-details',
        args: { niss: userId, dmgOrder },
      },
    };
  };
}
