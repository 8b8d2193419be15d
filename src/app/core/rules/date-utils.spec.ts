import { DateUtils } from './date-utils';

describe('DateUtils', () => {
  const date = new Date(2024, 2, 5, 9, 5);

  it('writes dates as members in Belgium read them', () => {
    expect([
      DateUtils.toNumericDate(date),
      DateUtils.toLongDate(date),
      DateUtils.toPaddedLongDate(date),
      DateUtils.formatDateToLongString(date),
      DateUtils.toTime(date),
      DateUtils.toMonthName(date),
    ]).toEqual(['05/03/2024', '5 mars 2024', '05 mars 2024', 'mardi 5 mars 2024', '09:05', 'mars']);
  });

  it.each([null, undefined, new Date('unreadable')])('writes nothing for %s', missing => {
    expect(DateUtils.toNumericDate(missing)).toBe('');
  });

  it('sends the gateway the local day, and never an invalid one', () => {
    expect(DateUtils.changeDateForISO8601DatetimeFormat(new Date(2024, 2, 5, 0, 30))).toBe('2024-03-05');
    expect(DateUtils.changeDateForISO8601DatetimeFormat(new Date(2024, 2, 5, 23, 30))).toBe('2024-03-05');
    expect(() => DateUtils.changeDateForISO8601DatetimeFormat(new Date('unreadable'))).toThrow();
  });

  it.each([
    ['05/03/2024', new Date('2024-03-05')],
    ['05-03-2024', new Date('2024-03-05')],
    ['45/13/2024', new Date('unreadable')],
    ['05/2024', null],
    ['', null],
    [undefined, null],
  ])('reads the French date %s', (text, expected) => {
    expect(DateUtils.transformFrenchDateFormatToDate(text)).toEqual(expected);
  });

  it('cuts the time off at local midnight', () => {
    expect(DateUtils.getDateWithoutHoursAndMinutes(new Date(2024, 2, 5, 0, 30))).toEqual(new Date(2024, 2, 5));
  });

  it('moves dates', () => {
    expect(DateUtils.addOrRemoveMonthsToADate(new Date(2023, 0, 31, 8), 1)).toEqual(new Date(2023, 2, 3, 8));
    expect(DateUtils.addOrRemoveMonthsToADate(new Date(2024, 0, 15), -2)).toEqual(new Date(2023, 10, 15));
    expect(DateUtils.addOrRemoveYearsToADate(new Date(2024, 1, 29, 0, 30), 1)).toEqual(new Date('2025-03-01'));
    expect(DateUtils.addOrRemoveDaysToADate(new Date(2024, 2, 30, 12), 1)).toEqual(new Date(2024, 2, 31, 13));
  });

  it.each([
    [new Date(2021, 0, 3, 23), 53],
    [new Date(2021, 0, 4), 1],
    [new Date(2024, 11, 30), 1],
  ])('knows the week of %s', (day, week) => {
    expect(DateUtils.getWeekNumber(day)).toBe(week);
  });
});
