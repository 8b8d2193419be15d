import { format, isValid } from 'date-fns';
import { belgianNow, momentOf, readBelgianDate } from './belgian-time';
import { DateUtils } from './date-utils';
import { JsonDateParser } from './json-date-parser';

describe.each(['Europe/Brussels', 'Atlantic/Canary', 'America/New_York', 'Pacific/Auckland'])('In %s', zone => {
  beforeEach(() => void vi.stubEnv('TZ', zone));
  afterEach(() => {
    vi.useRealTimers();
    vi.unstubAllEnvs();
  });

  it.each([
    ['2026-11-22', '2026-11-22 01:00', '2026-11-22T00:00:00.000Z'],
    ['2026-11-22T14:15:00', '2026-11-22 14:15', '2026-11-22T13:15:00.000Z'],
    ['2026-07-22T12:15:00Z', '2026-07-22 14:15', '2026-07-22T12:15:00.000Z'],
    ['2026-11-22T08:15:00.5-05:00', '2026-11-22 14:15', '2026-11-22T13:15:00.500Z'],
    // The clocks of New York change on this night, and those of Belgium two weeks later.
    ['2026-03-08T03:30:00Z', '2026-03-08 04:30', '2026-03-08T03:30:00.000Z'],
    ['2026-03-29T01:30:00Z', '2026-03-29 03:30', '2026-03-29T01:30:00.000Z'],
    // In this night the Canary Islands have no time between one and two o'clock.
    ['2026-03-29', expect.stringContaining('2026-03-29'), expect.stringContaining('2026-03-29')],
    // The form in which the gateway says that there is no date.
    ['0001-01-01T12:00:00', '0001-01-01 12:00', expect.any(String)],
  ])('%s reads %s and is sent back as %s', (text, clock, moment) => {
    const date = readBelgianDate(text);
    expect(format(date, 'yyyy-MM-dd HH:mm')).toEqual(clock);
    expect(momentOf(date).toISOString()).toEqual(moment);
  });

  it('it is the day that Belgium has', () => {
    vi.useFakeTimers({ now: new Date('2026-11-21T23:30:00Z'), toFake: ['Date'] });
    expect(format(belgianNow(), 'yyyy-MM-dd HH:mm')).toBe('2026-11-22 00:30');
  });

  it('a date is written with the day and the hour that it shows there', () => {
    const dates = ['2026-01-15', '2026-07-15T23:30:00'].map(readBelgianDate);
    expect(dates.map(DateUtils.toNumericDate)).toEqual(['15/01/2026', '15/07/2026']);
    expect(dates.map(DateUtils.toTime)).toEqual(['01:00', '23:30']);
  });

  it('a day that was stored as the fund wrote it stays that day', () => {
    expect(JsonDateParser.parse('"2026-11-22"')).toEqual(readBelgianDate('2026-11-22'));
  });

  it('the days that pass are those of Belgium, also when the clocks change', () => {
    const [start, end] = ['2026-09-25T01:30:00', '2026-11-01'].map(readBelgianDate);
    expect(DateUtils.daysBetween(start, end)).toBe(37);
    expect(DateUtils.addOrRemoveDaysToADate(start, 37)).toEqual(readBelgianDate('2026-11-01T00:30:00'));
  });

  it.each(['soon', NaN, undefined])('%s is no date', value => {
    expect(isValid(readBelgianDate(value))).toBe(false);
  });
});
