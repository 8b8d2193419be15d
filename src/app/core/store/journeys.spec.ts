import { NgZone, inject } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { format } from 'date-fns';
import { Journeys } from './journeys';
import { MemberState } from './member-state';

describe('Journeys', () => {
  afterEach(() => void vi.unstubAllEnvs());

  it.each([
    ['Atlantic/Canary', 'Europe/Brussels'],
    ['Europe/Brussels', 'America/New_York'],
    // These two differ by a whole day.
    ['Pacific/Kiritimati', 'Pacific/Honolulu'],
    // Only summer tells them apart.
    ['Europe/Brussels', 'Africa/Lagos'],
  ])('leaves every date in memory its day and hour on the way from %s to %s', (from, to) => {
    vi.stubEnv('TZ', from);
    const [winter, summer] = [new Date(2026, 0, 15), new Date(2026, 6, 15, 9, 30)];
    const page = { list: [{ winter }, { winter }], byName: new Map([['stay', { summer }]]), read: winter };
    TestBed.runInInjectionContext(() => inject(Journeys).keepDates(() => page));
    vi.stubEnv('TZ', to);
    TestBed.inject(NgZone).run(() => (page.read = new Date(2026, 0, 16)));
    const dates = [winter, summer, page.read].map(date => format(date, 'dd/MM HH:mm'));
    expect(dates).toEqual(['15/01 00:00', '15/07 09:30', '16/01 00:00']);
  });

  it('leaves them also what a reload finds in the session storage', () => {
    vi.stubEnv('TZ', 'Europe/Brussels');
    TestBed.inject(MemberState)
      .value('meeting')
      .set(new Date(2026, 6, 15, 9, 30));
    TestBed.resetTestingModule();
    vi.stubEnv('TZ', 'America/New_York');
    expect(TestBed.inject(MemberState).value('meeting').get()).toEqual(new Date(2026, 6, 15, 9, 30));
  });
});
