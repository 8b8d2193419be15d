import { Injectable, inject } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';
import { getISODay, isValid, set, startOfDay } from 'date-fns';
import type { IcasAgency, Timesheet, Unavailability } from '@core/model/agency/icas-agency';
import { belgianNow } from '@core/rules/belgian-time';
import { DateUtils } from '@core/rules/date-utils';
import { escapeMarkup } from '@core/rules/escape-markup';
import type { InformationComponentData } from '@ui/components/information/information-component-data';
import type { AgencySchedule } from '@ui/components/schedule/agency-schedule';
import type { InformationTimetable } from '@ui/templates/information/information-template-data';

const WEEK = [1, 2, 3, 4, 5, 6, 7];
const FOLDED_ICON = './assets/icons/icon_arrow-bottom_dark.svg';
const UNFOLDED_ICON = './assets/icons/icon_arrow-up_dark.svg';

/** An opening hour whose day, start and end are all known. The times read "09:00:00". */
interface OpeningSlot {
  day: number;
  dayName?: string | null;
  startTime: string;
  endTime: string;
}

/** When a place is open: its weekly hours and its closures. Days are numbered from 1, Monday, to 7, Sunday. */
@Injectable({ providedIn: 'root' })
export class MobileICasService {
  private readonly translateService = inject(TranslateService);

  /** It shows the first closure only, until `toggleClosures` unfolds the others. */
  initTimetable(title: string, timesheets: Timesheet[], unavailabilities: Unavailability[]): InformationTimetable {
    const closures = this.initInformationComponent(unavailabilities);
    return {
      title,
      informationComponents: closures.slice(0, 1),
      schedule: this.initSchedule(timesheets),
      ...(closures.length === 1 && { subtitle: 'AGENCY-INFORMATION.CLOSURE' }),
      ...(closures.length > 1 && { subtitle: 'AGENCY-INFORMATION.CLOSURES', icon: FOLDED_ICON }),
    };
  }

  toggleClosures(timetable: InformationTimetable | undefined, unavailabilities: Unavailability[] | undefined): void {
    if (timetable?.icon) {
      const isFolded = timetable.icon === FOLDED_ICON;
      timetable.informationComponents = this.initInformationComponent(unavailabilities, isFolded ? 0 : 1);
      timetable.icon = isFolded ? UNFOLDED_ICON : FOLDED_ICON;
    }
  }

  /** The whole week, or no day at all when no opening hour is in force. */
  initSchedule(timesheets: Timesheet[] | undefined): AgencySchedule {
    const slots = this.slotsInForce(timesheets);
    const days = WEEK.map(id => {
      const [first, second] = slots.filter(({ day }) => day === id).reduce(keepTwoSlots, []);
      return {
        id,
        name: first?.dayName || `SHARED.DAYS.${id}`,
        startTime: first ? this.slotLabel(first) : 'AGENCY-INFORMATION.CLOSED',
        ...(second && { endTime: this.slotLabel(second) }),
      };
    });
    return { days: slots.length > 0 ? days : [] };
  }

  /** The closures that end today or later, the earliest first. A `max` of 0 sets no limit. */
  initInformationComponent(unavailabilities: Unavailability[] | undefined, max = 0): InformationComponentData[] {
    const midnight = startOfDay(belgianNow());
    return (unavailabilities ?? [])
      .filter(({ endDateTime }) => endDateTime && endDateTime >= midnight)
      .sort((a, b) => Number(a.startDateTime) - Number(b.startDateTime))
      .slice(0, max || undefined)
      .map(closure => ({ text: escapeMarkup(closure.label), description: this.periodOf(closure) }));
  }

  isEffectiveTimesheet({ openingHours, effectiveDate, endDate }: Timesheet): boolean {
    const now = belgianNow();
    return openingHours?.length > 0 && (!effectiveDate || effectiveDate < now) && (!endDate || endDate > now);
  }

  /** Opening and closing times count to the second, and both are included. */
  isAgencyOpen({ timesheets, unavailabilities }: IcasAgency, now: Date): boolean {
    const moment = set(now, { milliseconds: 0 });
    const covers = (start: Date | null, end: Date | null) => !!start && !!end && start <= moment && moment <= end;
    const isInHours = this.slotsInForce(timesheets).some(
      ({ day, startTime, endTime }) => day === getISODay(now) && covers(atTime(now, startTime), atTime(now, endTime)),
    );
    return isInHours && !unavailabilities.some(({ startDateTime, endDateTime }) => covers(startDateTime, endDateTime));
  }

  /** "09h00 - 12h00" from the hours and minutes of both times. */
  completeLabelTime(start: string[], end: string[]): string | undefined {
    const label = ([hours, minutes]: string[]) => `${hours}h${minutes}`;
    if (start.length < 2) {
      return undefined;
    }
    return end.length < 2 ? label(start) : `${label(start)} - ${label(end)}`;
  }

  /** Several timesheets may be in force together. A slot that stands in more than one of them counts once. */
  private slotsInForce(timesheets: Timesheet[] | undefined): OpeningSlot[] {
    const slots = (timesheets ?? [])
      .filter(timesheet => this.isEffectiveTimesheet(timesheet))
      .flatMap(({ openingHours }) => openingHours)
      .flatMap(({ openingDayId, openingDay, startTime, endTime }) =>
        openingDayId && startTime?.includes(':') && endTime?.includes(':')
          ? [{ day: Number(openingDayId), dayName: openingDay?.label, startTime, endTime }]
          : [],
      );
    return [...new Map(slots.map(slot => [`${slot.day} ${this.slotLabel(slot)}`, slot])).values()];
  }

  private slotLabel({ startTime, endTime }: OpeningSlot): string | undefined {
    return this.completeLabelTime(startTime.split(':'), endTime.split(':'));
  }

  /** "Du Lundi 23/12/2024 à 12:00 au Jeudi 26/12/2024 à 09:00" */
  private periodOf({ startDateTime: start, endDateTime: end }: Unavailability): string | undefined {
    const text = (key: string): string => this.translateService.instant(key);
    const moment = (date: Date) =>
      `${text(`SHARED.DAYS.${getISODay(date)}`)} ${DateUtils.toNumericDate(date)} ${text('SHARED.AT')} ${DateUtils.toTime(date)}`;
    return start && end && isValid(start)
      ? `${text('SHARED.OF')} ${moment(start)} ${text('SHARED.THE')} ${moment(end)}`
      : undefined;
  }
}

/** A day has room for two slots, the earlier one first. A further slot is paired with the earliest so far. */
function keepTwoSlots([first]: OpeningSlot[], slot: OpeningSlot): OpeningSlot[] {
  if (!first) {
    return [slot];
  }
  return first.startTime < slot.startTime ? [first, slot] : [slot, first];
}

function atTime(day: Date, time: string): Date {
  const [hours, minutes, seconds = 0] = time.split(':').map(Number);
  return set(day, { hours, minutes, seconds, milliseconds: 0 });
}
