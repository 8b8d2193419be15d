/*
 * Builds the content of three explanation pages about the global medical file: what it is, how to
 * extend it and how to activate it. The last two share their outline: `frame` gives the header,
 * title and main button, and `steps` gives three timeline steps whose first text the caller
 * chooses. Most of the wording is returned as translation keys, which differ between the member's
 * own file and that of a dependant.
 */
import type { TimelineData } from '@ui/components/timeline/timeline-data';
import type { ContentTextData } from '@ui/templates/content-text/content-text-data';
import type { TimelineTemplateData } from '@ui/templates/timeline/timeline-template-data';
import type { Translate } from '@ui/translate';
import { inOneBand } from './timeline-steps';

const CHECK = './assets/icons/icon_check_accent.svg';

/** For a member whose global medical file is in order. */
export function whatIsDmg(isSelf: boolean): ContentTextData {
  return {
    navBarDetailsData: { title: 'VELORA-ADVANTAGES.WHAT-IS-DMG.HEADER', defaultBackUrl: '/home' },
    title: 'VELORA-ADVANTAGES.WHAT-IS-DMG.TITLE',
    centeredTitle: true,
    contacts: [
      {
        pictogram: CHECK,
        text: 'VELORA-ADVANTAGES.WHAT-IS-DMG.FIRST-TEXT',
        description: 'VELORA-ADVANTAGES.WHAT-IS-DMG.FIRST-DESCRIPTION',
      },
      { pictogram: CHECK, text: 'VELORA-ADVANTAGES.WHAT-IS-DMG.SECOND-TEXT' },
      {
        pictogram: CHECK,
        text: 'VELORA-ADVANTAGES.WHAT-IS-DMG.THIRD-TEXT',
        description: 'VELORA-ADVANTAGES.WHAT-IS-DMG.THIRD-DESCRIPTION',
      },
    ],
    primaryButton: isSelf ? 'VELORA-ADVANTAGES.MY-DMG' : 'VELORA-ADVANTAGES.PACH-DMG',
  };
}

/** Without any day left, or without a known end, the member is told to go as soon as possible. */
export function howToExtendDmg(isSelf: boolean, days: number | undefined, translate: Translate): TimelineTemplateData {
  // The dependant's key has its own ending, so it cannot be made with `textOf`.
  const withinDays = isSelf
    ? 'VELORA-ADVANTAGES.EXTEND-COVER.FIRST-TEXT'
    : 'VELORA-ADVANTAGES.EXTEND-COVER.FIRST-TEXT-PART-ONE-PACH';
  // With 12 days left this is a finished sentence that contains the number; with 0 or undefined it
  // is still a translation key. Whatever shows the step must cope with both.
  const firstText = days ? translate(withinDays, { days }) : asSoonAsPossible(isSelf);
  return {
    ...frame('EXTEND-COVER', isSelf, '/home'),
    timelinesData: steps('EXTEND-COVER', isSelf, firstText),
    secondaryBottomBtnContent: 'VELORA-ADVANTAGES.MY-DMG',
  };
}

/**
 * `hasHistory` decides on the second button: a member who never had a file has no history to open,
 * so the button is left out.
 */
export function howToActivateDmg(isSelf: boolean, hasHistory: boolean): TimelineTemplateData {
  return {
    ...frame('NO-COVER', isSelf, '/personal-data/dmg/dmg-details'),
    timelinesData: inOneBand(steps('NO-COVER', isSelf, asSoonAsPossible(isSelf))),
    secondaryBottomBtnContent: hasHistory ? 'VELORA-ADVANTAGES.MY-DMG' : undefined,
  };
}

type Topic = 'EXTEND-COVER' | 'NO-COVER';

function frame(topic: Topic, isSelf: boolean, defaultBackUrl: string): TimelineTemplateData {
  return {
    navBarDetailsData: { title: textOf(`${topic}.HEADER`, isSelf), defaultBackUrl },
    isCenter: true,
    mainTitle: textOf(`${topic}.TITLE`, isSelf),
    primaryBottomBtnContent: 'SHARED.UNDERSTOOD',
  };
}

/**
 * Only the first text comes from outside. The third has one key for everybody, which is why it
 * does not go through `textOf`.
 */
function steps(topic: Topic, isSelf: boolean, firstText: string): TimelineData[] {
  return [
    { pictoStyle: 'start', pictogram: './assets/icons/icon_doctor_accent.svg', text: firstText },
    {
      pictoStyle: 'between',
      pictogram: './assets/icons/icon_cross-hospital_accent.svg',
      text: textOf(`${topic}.SECOND-TEXT`, isSelf),
      description: textOf(`${topic}.SECOND-DESCRIPTION`, isSelf),
    },
    {
      pictoStyle: 'end',
      pictogram: './assets/icons/icon_euro_accent.svg',
      text: `VELORA-ADVANTAGES.${topic}.THIRD-TEXT`,
    },
  ];
}

/**
 * The keys belong to NO-COVER, but the page on extending a file borrows them too.
 */
function asSoonAsPossible(isSelf: boolean): string {
  return isSelf ? 'VELORA-ADVANTAGES.NO-COVER.FIRST-TEXT' : 'VELORA-ADVANTAGES.NO-COVER.FIRST-TEXT-PACH';
}

/**
 * Adds `-PACH` for a dependant: 'NO-COVER.TITLE' becomes 'VELORA-ADVANTAGES.NO-COVER.TITLE-PACH'.
 * A name passed here needs a translation under both keys.
 */
function textOf(name: string, isSelf: boolean): string {
  return `VELORA-ADVANTAGES.${name}${isSelf ? '' : '-PACH'}`;
}
