import { TestBed } from '@angular/core/testing';
import { provideTranslateService } from '@ngx-translate/core';
import { CalendarComponent } from './calendar-component';
import type { CalendarData } from './calendar-data';

describe('CalendarComponent', () => {
  const reported: string[] = [];
  let element: HTMLElement;

  function show(data: CalendarData): void {
    const fixture = TestBed.createComponent(CalendarComponent);
    fixture.componentRef.setInput('data', data);
    fixture.componentInstance.calendarComponentEventEmitter.subscribe(day =>
      reported.push(day.toString().slice(0, 24)),
    );
    fixture.detectChanges();
    vi.runAllTimers();
    fixture.detectChanges();
    element = fixture.nativeElement;
  }

  /** Each week in a line; a day that cannot be chosen stands in brackets, the chosen one between stars. */
  const weeks = () =>
    [...element.querySelectorAll('swiper-slide')].map(week =>
      [...week.querySelectorAll('button')]
        .map(({ textContent, disabled, ariaPressed }) => {
          const day = disabled ? `(${textContent.trim()})` : textContent.trim();
          return ariaPressed === 'true' ? `*${day}*` : day;
        })
        .join(' '),
    );

  beforeEach(() => {
    TestBed.configureTestingModule({ providers: [provideTranslateService()] });
    vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] });
    reported.length = 0;
  });
  afterEach(() => vi.useRealTimers());

  it.each<[days: string[], monthName: string, weeks: string[]]>([
    [['2024-02-05', '2024-02-09'], 'février', ['*5* (6) (7) (8) 9 (10) (11)']],
    [
      ['2024-02-01', '2024-02-12'],
      'janvier',
      ['(29) (30) (31) *1* (2) (3) (4)', '(5) (6) (7) (8) (9) (10) (11)', '12 (13) (14) (15) (16) (17) (18)'],
    ],
    [['2024-03-03'], 'février', ['(26) (27) (28) (29) (1) (2) *3*']],
    // The clocks go forward on 31 March 2024.
    [['2024-03-31', '2024-04-01'], 'mars', ['(25) (26) (27) (28) (29) (30) *31*', '1 (2) (3) (4) (5) (6) (7)']],
  ])('shows the weeks of %j, named after the first Monday', (days, monthName, expected) => {
    const data: CalendarData = { daysAvailable: days.map(day => new Date(`${day}T14:30`)) };
    show(data);
    expect(weeks()).toEqual(expected);
    expect(data.titleParams).toEqual({ monthName });
  });

  it('emits the first day, then each tapped day, and sets the host’s dates to midnight', () => {
    const daysAvailable = [new Date(2024, 1, 5, 9), new Date(2024, 1, 6, 10)];
    show({ daysAvailable });
    element.querySelectorAll<HTMLElement>('swiper-slide button').forEach(button => button.click());
    expect(reported).toEqual(['Mon Feb 05 2024 00:00:00', 'Mon Feb 05 2024 00:00:00', 'Tue Feb 06 2024 00:00:00']);
    expect(daysAvailable).toEqual([new Date(2024, 1, 5), new Date(2024, 1, 6)]);
  });

  it('has no week and reports nothing without days', () => {
    const data: CalendarData = { daysAvailable: [] };
    show(data);
    expect([weeks(), reported, data.titleParams]).toEqual([[], [], undefined]);
  });
});
