/*
 * Makes situation cards from maintenance warnings, either scheduled or active. The titles are
 * translation keys, and the footer is a finished sentence from `warningDate`, where a flag chooses
 * between the two wordings. Only the wording of an active warning depends on the current time.
 */
import { differenceInCalendarDays, isSameDay } from 'date-fns';
import { TileAction } from '@core/model/app/tile-action';
import type { MaintenanceWarning } from '@core/model/warning/maintenance-warning';
import { DateUtils } from '@core/rules/date-utils';
import type { CardSituationData } from '@ui/components/cards/card-situation-data';
import type { HomeCardContext } from './home-card-context';

export function scheduledWarningToSituationCard(
  warning: MaintenanceWarning,
  context: HomeCardContext,
): CardSituationData {
  return {
    subtitle: 'WARNING.SCHEDULED-WARNINGS-CARD.TITLE',
    title: 'WARNING.SCHEDULED-WARNINGS-CARD.SUBTITLE',
    footer: warningDate(warning, true, context),
    pictogram: './assets/icons/icon_maintenance_accent.svg',
    tileActionData: { action: TileAction.WARNING, args: warning },
  };
}

export function activeWarningToSituationCard(warning: MaintenanceWarning, context: HomeCardContext): CardSituationData {
  return {
    subtitle: 'WARNING.ACTIVE-WARNINGS-CARD.TITLE',
    title: 'WARNING.ACTIVE-WARNINGS-CARD.SUBTITLE',
    footer: warningDate(warning, false, context),
    pictogram: './assets/icons/icon_travaux_primary.svg',
    tileActionData: { action: TileAction.WARNING, args: warning },
  };
}

/** When a scheduled maintenance takes place, or until when an active one lasts. */
function warningDate(
  { startMaintenance, endMaintenance }: Pick<MaintenanceWarning, 'startMaintenance' | 'endMaintenance'>,
  isScheduled: boolean,
  { now, translateService }: HomeCardContext,
): string {
  const text = (key: string): string => translateService.instant(key);
  const [startDate, startTime] = [DateUtils.toNumericDate(startMaintenance), DateUtils.toTime(startMaintenance)];
  const [endDate, endTime] = [DateUtils.toNumericDate(endMaintenance), DateUtils.toTime(endMaintenance)];

  // Maintenance from 22:00 to 23:30 on one day names that day once. From 22:00 to 02:00 it crosses
  // midnight, so the next branch writes both dates.
  if (isScheduled && isSameDay(startMaintenance, endMaintenance)) {
    // The word for "until" stands in the middle of the sentence here, hence the lower case.
    const [the, at, until] = [text('INDEMNITY-DETAIL.THE'), text('SHARED.AT'), text('SHARED.UNTIL').toLowerCase()];
    return `${the} ${startDate} ${at} ${startTime} ${until} ${endTime}`;
  }
  if (isScheduled) {
    return `${text('SHARED.OF')} ${startDate} ${startTime} ${text('SHARED.THE')} ${endDate} ${endTime}`;
  }
  // Counts calendar days, not spans of 24 hours. At 23:00, an end at 01:00 is two hours away but
  // gives 1, so the text says tomorrow. An end on a past day gives a negative number and, like one
  // several days ahead, gets the full date.
  switch (differenceInCalendarDays(endMaintenance, now)) {
    case 0:
      return `${text('SHARED.UNTIL-TODAY')} ${endTime}`;
    case 1:
      return `${text('HOME.INDEMNITY-CARD.UNTIL-TOMORROW')} ${endTime}`;
    default:
      return translateService.instant('SHARED.UNTIL-THE-PARAM', { value: `${endDate} ${endTime}` });
  }
}
