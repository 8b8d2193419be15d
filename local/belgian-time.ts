import { addBusinessDays, addDays, format, parseISO } from 'date-fns';

const timeZone = 'Europe/Brussels';

/** The day that lies this many days after today in Belgium, as "2026-03-05". */
export function dayAfter(days: number): string {
  return format(addDays(today(), days), 'yyyy-MM-dd');
}

export function workingDayAfter(days: number): string {
  return format(addBusinessDays(today(), days), 'yyyy-MM-dd');
}

/** A Belgian clock time with its offset, "2026-03-05T09:00:00+01:00", whatever the time zone of this server is. */
export function atBelgianTime(day: string, time: string): string {
  const noon = new Date(`${day}T12:00:00Z`).toLocaleString('en', { timeZone, timeZoneName: 'longOffset' });
  return `${day}T${time}:00${noon.split('GMT')[1]}`;
}

function today(): Date {
  // The Swedish locale writes a date as year-month-day.
  return parseISO(new Date().toLocaleDateString('sv', { timeZone }));
}
