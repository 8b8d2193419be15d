import { isSameDay, isValid, startOfDay } from 'date-fns';
import type { Availability } from '@core/model/appointment/availability';
import { DateUtils } from '@core/rules/date-utils';
import type { RadioData } from '@ui/components/radio/radio-data';

export interface Slot {
  startDate: Date;
  endDate: Date;
  availabilitiesIds: number[];
}

/** Earliest first, as the calendar needs them. They are new dates, because the calendar changes those it is given. */
export function freeDays(availabilities: readonly Availability[]): Date[] {
  return availabilities
    .flatMap(({ occurenceDate }) => (isDate(occurenceDate) ? [startOfDay(occurenceDate)] : []))
    .sort((a, b) => a.getTime() - b.getTime());
}

/** The slots of one local calendar day. Without any, one item that cannot be chosen says so. */
export function hoursOf(day: Date, availabilities: readonly Availability[]): RadioData<Slot> {
  const items = availabilities
    .filter(({ occurenceDate }) => occurenceDate && isSameDay(occurenceDate, day))
    .flatMap(({ groupedAvailabilities }) => groupedAvailabilities)
    .flatMap(({ startDate, endDate, availabilitiesIds }) =>
      isDate(startDate) && isDate(endDate) ? [{ startDate, endDate, availabilitiesIds }] : [],
    )
    .map(slot => ({ text: DateUtils.toTime(slot.startDate), value: slot, isChecked: false }));
  return {
    title: 'RENDEZVOUS.HOURS-AVAILABLE',
    selectItemsData: items.length > 0 ? items : [{ text: 'RENDEZVOUS.NO-HOURS-AVAILABLE' }],
  };
}

function isDate(date: Date | null): date is Date {
  return isValid(date);
}
