import { WarningMapper } from './warning-mapper';

describe('WarningMapper', () => {
  it.each([
    ['a timestamp', { seconds: 1700000000, nanoseconds: 999000000 }, 1700000000000],
    ['a date text', '2024-03-05T10:00:00Z', Date.UTC(2024, 2, 5, 10)],
    ['milliseconds', 1700000000000, 1700000000000],
    ['a timestamp of the year 1970', { seconds: 0, nanoseconds: 0 }, NaN],
    ['null', null, NaN],
    ['nothing', undefined, NaN],
  ])('reads a date from %s', (_, startMaintenance, expected) => {
    expect(WarningMapper.warningDtoToWarning({ startMaintenance }).startMaintenance.getTime()).toBe(expected);
  });

  it('always gives arrays for the list fields, whatever the document holds', () => {
    const dto = { actions: {}, disabledPages: 'home', features: null, uuids: [null, 'device', 7] };

    expect(WarningMapper.warningDtoToWarning(dto)).toMatchObject({
      actions: [],
      disabledPages: [],
      features: [],
      platforms: [],
      uuids: ['device'],
      unaffectedVersions: [],
      description: null,
    });
  });

  it('reads the buttons', () => {
    const dto = { actions: [{ action: 'WEBSITE', contentText: '' }, null] };

    expect(WarningMapper.warningDtoToWarning(dto).actions).toEqual([
      { action: 'WEBSITE', contentText: null, target: null },
    ]);
  });
});
