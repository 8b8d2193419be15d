/*
 * Builds the timeline that shows how far a member is from the yearly ceiling, as plain data for
 * the timeline template. There are three outcomes: ceiling passed with two steps, not yet passed
 * with three, and no figures at all with one. Steps start from shared constants that are spread
 * and then overridden, so the order of the spreads matters. hasReachedCeiling is the common test
 * for a passed ceiling, and the MAF lists use it too, which keeps both screens in agreement.
 */
import { environment } from '@core/config/environment';
import { ButtonAction } from '@core/model/app/button-action';
import type { MafPerson } from '@core/model/maf/maf-details';
import { DateUtils } from '@core/rules/date-utils';
import { NumberUtils } from '@core/rules/number-utils';
import type { InfoModal } from '@shell/modal-pages/dialog-service';
import type { MemberContext } from '@shell/session/member-context-service';
import type { TimelineData } from '@ui/components/timeline/timeline-data';
import type { TimelineTemplateData } from '@ui/templates/timeline/timeline-template-data';
import type { Translate } from '@ui/translate';

/**
 * What the texts need besides the amounts: who is addressed, the year and the translator. The year
 * comes from the caller, as nothing here reads the clock.
 */
export interface MafView extends Pick<MemberContext, 'isSelf' | 'firstName'> {
  year: number;
  translate: Translate;
}

export const SPENDING_LIMIT_HEADER = { title: 'SPENDING-LIMIT.HEADER', defaultBackUrl: '/personal-data/details' };

/**
 * The path is joined to `webSiteUrl` without a separator, so that setting has to end in a slash.
 */
export const MAF_CALCULATION: InfoModal = {
  navBarDetailsData: {
    title: 'MAF-CALCULATION.HEADER',
    defaultBackUrl: '/personal-data/details',
    hasToManagedCloseModalInsteadOfBack: true,
  },
  title: 'MAF-CALCULATION.TITLE',
  pictogram: './assets/icons/icon_help_alt_accent.svg',
  contacts: [
    { text: 'MAF-CALCULATION.TEXT-1', pictogram: './assets/icons/icon_euro_accent.svg' },
    { text: 'MAF-CALCULATION.TEXT-2', pictogram: './assets/icons/icon_economy_middle.svg' },
    { text: 'MAF-CALCULATION.TEXT-3', pictogram: './assets/icons/icon_me_accent.svg' },
  ],
  secondaryBottomBtnContent: 'SHARED.TO-KNOW-MORE',
  secondaryBottombtnActionData: {
    action: ButtonAction.WEBSITE,
    redirection: `${environment.webSiteUrl}fr/maximum-a-facturer`,
  },
};

const FRAME: TimelineTemplateData = {
  navBarDetailsData: SPENDING_LIMIT_HEADER,
  greyContent: true,
  tertiaryBottomBtnContent: 'SPENDING-LIMIT.SEE-HISTORY',
};

const SHOW_DETAILS = { action: ButtonAction.REDIRECTION, redirection: '/personal-data/maf/maf-details' };
/**
 * The action names no target, so whoever handles the button has to decide what to open.
 */
const EXPLAIN = { action: ButtonAction.MODAL };

/** The top step while the ceiling is still ahead. */
const AHEAD: TimelineData = {
  pictogram: './assets/icons/icon_sablier_primary.svg',
  pictoStyle: 'start',
  backgroundColor: 'light-primary',
  buttonContent: 'SPENDING-LIMIT.WAITING.BUTTON',
  buttonStyle: 'alternative',
  buttonAction: EXPLAIN,
};

/** The bottom step. */
const NEW_YEAR: TimelineData = {
  pictogram: './assets/icons/icon_calendrier_white.svg',
  pictoStyle: 'end',
  backgroundColor: 'primary',
};

/** A ceiling that is exactly reached counts as reached. */
export function hasReachedCeiling({ ceiling, actualSubtotal }: MafPerson): boolean {
  // Null and 0 on either side mean not reached. Without these checks 0 paid against a ceiling of 0
  // would count as reached, since 0 >= 0.
  return !!ceiling && !!actualSubtotal && actualSubtotal >= ceiling;
}

/** Where the member stands this year, with the latest event at the top. */
export function spendingLimitTimeline(person: MafPerson, view: MafView): TimelineTemplateData {
  // Access is enough by itself, even without any amounts. The title then tells apart those who
  // already benefit from those who reached the ceiling but still wait, such as 450 of 450 without
  // access.
  if (person.access || hasReachedCeiling(person)) {
    return {
      ...FRAME,
      mainTitle: person.access
        ? 'SPENDING-LIMIT.TITLE-CEILING-REACHED'
        : 'SPENDING-LIMIT.TITLE-CEILING-REACHED-NOT-YET-ACCESS',
      timelinesData: [subtotalStep(person, view), startOfCoverStep(view)],
    };
  }
  // A missing ceiling is treated like 0. Both lead to the title with the year and to a top step
  // without an amount, while the sum paid so far is still shown: 600 paid gives the steps no
  // amount, 600 and 0.
  const ceiling = person.ceiling ?? 0;
  return {
    ...notYetFrame(ceiling > 0 ? 'TITLE' : 'TITLE-YEAR', view),
    timelinesData: [
      ceiling > 0 ? ceilingToReachStep(ceiling, view) : ceilingLaterStep(view),
      paidSoFarStep(person),
      counterStartStep(view),
    ],
  };
}

/** For a year of which the gateway has no figures yet. */
export function noCeilingTimeline(view: MafView): TimelineTemplateData {
  // The step stands alone, so its style must come after the spread to replace the "start" of
  // AHEAD.
  const step: TimelineData = {
    ...AHEAD,
    pictoStyle: 'solo',
    text: 'SPENDING-LIMIT.NO-CEILING-TEXT',
    description: 'SPENDING-LIMIT.NO-CEILING-DESCRIPTION',
  };
  return { ...notYetFrame('TITLE-YEAR', view), timelinesData: [step] };
}

/**
 * The key is put together from parts, for example SPENDING-LIMIT.PACH.TITLE-YEAR, so a search for
 * the full key will not find its use here. The title is translated on the spot because it needs
 * parameters, and the name is passed as `firstname`, in lower case.
 */
function notYetFrame(title: string, { isSelf, firstName, year, translate }: MafView): TimelineTemplateData {
  return {
    ...FRAME,
    mainTitle: translate(`SPENDING-LIMIT.${isSelf ? 'TITULAR' : 'PACH'}.${title}`, { firstname: firstName, year }),
    smallText: 'SPENDING-LIMIT.DESCRIPTION',
  };
}

/**
 * Serves both kinds of passed ceiling. Somebody with access but no known subtotal sees an amount
 * of 0. The end date is written straight from the year, so 2026 gives 31/12/2026.
 */
function subtotalStep({ access, actualSubtotal }: MafPerson, { year, translate }: MafView): TimelineData {
  return {
    title: NumberUtils.toPlainAmount(actualSubtotal ?? 0),
    text: access ? 'SPENDING-LIMIT.CEILING-REACHED' : 'SPENDING-LIMIT.CEILING-REACHED-NOT-YET-ACCESS',
    description: access
      ? translate('SHARED.UNTIL-EXCLUSIVE', { date: `31/12/${year}` })
      : 'SPENDING-LIMIT.DESCRIPTION-NOT-YET-ACCESS',
    pictogram: './assets/icons/icon_economy_white.svg',
    pictoStyle: 'start',
    backgroundColor: 'primary',
    buttonContent: 'SPENDING-LIMIT.PAID.BUTTON',
    buttonStyle: 'alternative',
    buttonAction: SHOW_DETAILS,
  };
}

/**
 * Below a passed ceiling the last step tells about the cover and has no amount as its title,
 * unlike counterStartStep, which uses the same base.
 */
function startOfCoverStep({ year, translate }: MafView): TimelineData {
  return {
    ...NEW_YEAR,
    text: translate('SPENDING-LIMIT.START-MAF-TEXT', { year }),
    description: translate('SPENDING-LIMIT.START-MAF-DESCRIPTION', { year }),
    link: 'SPENDING-LIMIT.WAITING.BUTTON',
    buttonAction: EXPLAIN,
  };
}

/**
 * The title gets the formatted amount, but the translation gets the bare number, so any formatting
 * in that sentence is up to the translation. The pictogram replaces the one from AHEAD.
 */
function ceilingToReachStep(amount: number, { translate }: MafView): TimelineData {
  return {
    ...AHEAD,
    pictogram: './assets/icons/icon_economy_primary.svg',
    title: NumberUtils.toPlainAmount(amount),
    text: 'SPENDING-LIMIT.WAITING.AMOUNT-TITLE',
    description: translate('SPENDING-LIMIT.WAITING.AMOUNT-DESCRIPTION', { amount }),
  };
}

/**
 * There is no title, as there is no amount to show yet.
 */
function ceilingLaterStep({ year, translate }: MafView): TimelineData {
  return {
    ...AHEAD,
    text: 'SPENDING-LIMIT.CEILING-TEXT',
    description: translate('SPENDING-LIMIT.CEILING-DESCRIPTION', { year }),
  };
}

/**
 * Sits between the other two steps, hence the "between" style. A missing subtotal reads as 0.
 */
function paidSoFarStep({ actualSubtotal }: MafPerson): TimelineData {
  return {
    title: NumberUtils.toPlainAmount(actualSubtotal ?? 0),
    text: 'SPENDING-LIMIT.PAID.AMOUNT-TITLE',
    description: 'SPENDING-LIMIT.PAID.AMOUNT-DESCRIPTION',
    pictogram: './assets/icons/icon_euro_white.svg',
    pictoStyle: 'between',
    backgroundColor: 'primary',
    backgroundColorAroundTimeLine: 'light-primary',
    link: 'SPENDING-LIMIT.PAID.BUTTON',
    buttonAction: SHOW_DETAILS,
  };
}

function counterStartStep({ year }: MafView): TimelineData {
  // Months count from 0, so this is 1 January of the year, when the counter stands at 0.
  return {
    ...NEW_YEAR,
    title: NumberUtils.toPlainAmount(0),
    text: DateUtils.toNumericDate(new Date(year, 0, 1)),
    description: 'SPENDING-LIMIT.START.AMOUNT-DESCRIPTION',
  };
}
