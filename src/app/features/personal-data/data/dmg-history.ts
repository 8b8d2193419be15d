/*
 * Writes a member's files as a timeline, and the page about the covers that were lost between two
 * files. `sortAndFormatDmgsAsTimelines` gives each file one step, which is ended, upcoming or
 * active, and adds a step after it when a period without cover separates it from the next file in
 * the list. The button of that extra step carries both dates as `args`, in the shape that
 * `lostCovers` takes. One `now` is used for the whole timeline, so that its steps agree with each
 * other.
 */
import { startOfDay } from 'date-fns';
import { ButtonAction } from '@core/model/app/button-action';
import type { Dmg } from '@core/model/member/member-data';
import { belgianNow } from '@core/rules/belgian-time';
import { DateUtils } from '@core/rules/date-utils';
import { escapeMarkup } from '@core/rules/escape-markup';
import { titleCase } from '@core/rules/title-case';
import type { MemberContext } from '@shell/session/member-context-service';
import type { TimelineData } from '@ui/components/timeline/timeline-data';
import type { CoveredData } from '@ui/templates/cover-block/covered-data';
import type { Translate } from '@ui/translate';
import { daysLeft, hasEnded } from './dmg-days';
import { coverBlock } from './dmg-details';
import type { DmgAdvantage } from './dmg-service';
import { inOneBand } from './timeline-steps';

/** The time between two global medical files. */
export interface PeriodWithoutCover {
  /**
   * The last day of the older file, so still a covered day.
   */
  startNoCover: Date;
  /**
   * The first day of the newer file, when cover starts again.
   */
  endNoCover: Date;
}

/**
 * The limit itself is not included: 29 days left gives a warning, 30 days left gives the normal
 * period.
 */
const DAYS_OF_WARNING = 30;

/** The files keep the gateway's order, so a period without cover is found only when the newest file comes first. */
export function sortAndFormatDmgsAsTimelines(files: Dmg[], translate: Translate, now = belgianNow()): TimelineData[] {
  // A file without a readable end counts as endless, so it gets no warning and outlasts any file
  // that has an end.
  const daysOf = ({ endDate }: Dmg) => daysLeft(endDate, now) ?? Infinity;
  // Compares strictly, so a file does not prolong itself and two files with the same days left do
  // not prolong each other.
  const isProlonged = (file: Dmg) => files.some(other => daysOf(other) > daysOf(file));
  // A file that begins later today already counts as active, because the start of its first day is
  // compared. An active file that another one outlasts gets Infinity as its days, which keeps the
  // warning away: with 5 days left and a successor of 370 days, there is nothing to urge.
  const openStep = (file: Dmg) =>
    file.beginDate && startOfDay(file.beginDate) > now
      ? upcomingStep(file.beginDate, translate)
      : activeStep(file, isProlonged(file) ? Infinity : daysOf(file), translate);
  // Each file looks at the next one in the list, which is the older one, for the gap before its
  // own begin. The last file has no neighbour, so `at` gives undefined and no gap follows.
  return inOneBand(
    files.flatMap((file, index) => [
      hasEnded(file.endDate, now) ? endedStep(file, translate) : openStep(file),
      ...gapSteps(files.at(index + 1)?.endDate, file.beginDate, translate),
    ]),
  );
}

export function lostCovers(
  advantages: DmgAdvantage[],
  { startNoCover, endNoCover }: PeriodWithoutCover,
  { isSelf, firstName }: Pick<MemberContext, 'isSelf' | 'firstName'>,
  translate: Translate,
): CoveredData {
  // The dates are used only in the header for a dependant; the member's own header does without
  // them.
  const [first, second] = [startNoCover, endNoCover].map(date => DateUtils.toNumericDate(date));
  return {
    navBarDetailsData: { title: 'COVER-PERIOD.TITLE', hasToManagedCloseModalInsteadOfBack: true },
    mainTitle: 'COVER-PERIOD.TITLE',
    explanation: isSelf
      ? 'COVER-PERIOD.TITULAR-TEXT2'
      : translate('COVER-PERIOD.TEXT-PACH', { firstName: escapeMarkup(firstName) }),
    unCovered: coverBlock(
      isSelf ? 'SHARED.YOU-LOST' : translate('SHARED.NO_COVER_HE', { first, second, firstName }),
      advantages.filter(({ condition_DMG }) => condition_DMG),
      './assets/icons/icon_cross_primary.svg',
    ),
    primaryButtonText: 'SHARED.UNDERSTOOD',
  };
}

/** `days` are those that are left to prolong the file. */
function activeStep(file: Dmg, days: number, translate: Translate): TimelineData {
  return {
    pictogram: './assets/icons/icon_check_accent.svg',
    text: 'COVER.DMG.DMG-POPUP-INFO.TIMELINE.ACTIVE.TEXT',
    description: days < DAYS_OF_WARNING ? warning(days, translate) : activePeriod(file, translate),
  };
}

function warning(days: number, translate: Translate): string {
  const text = (part: number) => translate(`COVER.DMG.DMG-POPUP-INFO.TIMELINE.ACTIVE.DESCRIPTION-SOON-EXPIRED.${part}`);
  // With 0 days left a count makes no sense, so the member is told to go as soon as possible.
  return days ? `${text(1)} ${days} ${text(2)}` : translate('VELORA-ADVANTAGES.NO-COVER.FIRST-TEXT');
}

/** The file that follows the active one, which a doctor has prolonged before its end. */
function upcomingStep(beginDate: Date, translate: Translate): TimelineData {
  return {
    pictogram: './assets/icons/icon_check_accent.svg',
    text: 'COVER.DMG.DMG-POPUP-INFO.TIMELINE.UPCOMING.TEXT',
    description: `${translate('SHARED.FROM-THE')} ${DateUtils.toNumericDate(beginDate)}`,
  };
}

/** What the gateway did not send is left out, together with the words that lead up to it. */
function activePeriod(file: Dmg, translate: Translate): string {
  const dmgBeginDate = DateUtils.toNumericDate(file.beginDate);
  const dmgEndDate = DateUtils.toNumericDate(file.endDate);
  // The case is changed before escaping, so that it works on the plain name and not on the
  // entities: 'DR <B>' becomes 'Dr &lt;b&gt;'.
  const providerName = escapeMarkup(titleCase(file.providerName));
  if (dmgBeginDate && dmgEndDate && providerName) {
    return translate('COVER.DMG.DMG-POPUP-INFO.DMG-DESCRIPTION', { dmgBeginDate, dmgEndDate, providerName });
  }
  // A missing date or name must be an empty string here, since undefined would be printed by the
  // template below.
  const since = dmgBeginDate && translate('SHARED.SINCE-THE', { date: dmgBeginDate });
  const by = providerName && translate('COVER.DMG.DMG-POPUP-INFO.BY-PROVIDER', { providerName });
  const until = dmgEndDate && translate('SHARED.UNTIL-THE-PARAM', { value: dmgEndDate });
  // `trim` removes the space that stays when the begin or the provider is missing, and `filter`
  // drops an empty half, so that no line break stands alone. With only an end date, just the
  // "until" part remains.
  return [`${since} ${by}`.trim(), until].filter(Boolean).join('<br>');
}

function endedStep({ beginDate, endDate }: Dmg, translate: Translate): TimelineData {
  return {
    pictogram: './assets/icons/icon_cross_accent.svg',
    text: 'COVER.DMG.DMG-POPUP-INFO.TIMELINE.EXPIRED.TEXT',
    description: period('COVER.DMG.DMG-POPUP-INFO.TIMELINE.EXPIRED.DESCRIPTION.1', beginDate, endDate, translate),
  };
}

/** A file that begins the day after the older one ended leaves no gap. */
function gapSteps(startNoCover: Date | undefined, endNoCover: Date | undefined, translate: Translate): TimelineData[] {
  // An end on 20 June and a begin on 21 June are 1 day apart, so there is no gap; 8 January to 10
  // January is 2 and gives one. Overlapping files give a number below 1, and a missing date also
  // means no gap.
  if (!(startNoCover && endNoCover && DateUtils.daysBetween(startNoCover, endNoCover) > 1)) {
    return [];
  }
  const args: PeriodWithoutCover = { startNoCover, endNoCover };
  return [
    {
      pictogram: './assets/icons/icon_info_accent.svg',
      text: 'COVER.DMG.DMG-POPUP-INFO.TIMELINE.LESS-COVERED.TEXT',
      description: period('SHARED.OF', startNoCover, endNoCover, translate),
      buttonContent: 'COVER.DMG.DMG-POPUP-INFO.TIMELINE.LESS-COVERED.BUTTON',
      buttonStyle: 'alternative',
      buttonAction: { action: ButtonAction.REDIRECTION, redirection: 'less-covered-period', args },
    },
  ];
}

/**
 * Without a start, only the "until" wording is left, whatever the `opening`.
 */
function period(opening: string, start: Date | undefined, end: Date | undefined, translate: Translate): string {
  const [first, last] = [start, end].map(date => DateUtils.toNumericDate(date));
  return first
    ? `${translate(opening)} ${first} ${translate('SHARED.THE')} ${last}`
    : translate('SHARED.UNTIL-THE-PARAM', { value: last });
}
