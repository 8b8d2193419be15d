/*
 * Checks how the record of the filters sheet is made: which section opens first, how members and
 * years are labelled, where the custom period starts and when a filter counts as active. The
 * service is real and only its source of members is replaced. The clock stands at 5 February 2026,
 * 15:00, unless a test moves it. The last test hands a year's bounds to filterList, since the two
 * must agree on what a day is.
 */
import { TestBed } from '@angular/core/testing';
import { provideTranslateService } from '@ngx-translate/core';
import type { MemberData } from '@core/model/member/member-data';
import { MobileMembersService } from '@shell/session/mobile-members-service';
import type { CollapsableFiltersData } from './collapsable-filters-data';
import { CollapsableFiltersService } from './collapsable-filters-service';
import { NO_FILTER, filterList } from './list-filter';

describe('CollapsableFiltersService', () => {
  let service: CollapsableFiltersService;
  let firstNames: string[];

  // Shortens each button to its section, with a star when it is active, so that one comparison
  // covers order, presence and active state.
  const sections = ({ switchButtons }: CollapsableFiltersData) =>
    switchButtons.map(({ buttonAction, isActive }) => `${buttonAction?.redirection}${isActive ? '*' : ''}`);

  beforeEach(() => {
    // Reads `firstNames` at the moment of the call, so it may be filled after the providers are
    // configured and replaced inside a test.
    const getSelectedMembers = () =>
      firstNames.map(firstName => ({ value: { firstName, lastName: 'DE Smet' } as MemberData, isChecked: true }));
    TestBed.configureTestingModule({
      providers: [provideTranslateService(), { provide: MobileMembersService, useValue: { getSelectedMembers } }],
    });
    service = TestBed.inject(CollapsableFiltersService);
    firstNames = ['ANNE-sophie', 'léa'];
    // Only Date is faked; timers go on running for real.
    vi.useFakeTimers({ toFake: ['Date'], now: new Date(2026, 1, 5, 15) });
  });
  afterEach(() => vi.useRealTimers());

  it.each<[members: string[], withTypes: boolean, shown: 'showMembers' | 'showYears', sections: string[]]>([
    [['Anne', 'Léa'], true, 'showMembers', ['MEMBERS*', 'YEARS', 'TYPES']],
    [['Anne'], true, 'showYears', ['YEARS*', 'TYPES']],
    [[], false, 'showYears', ['YEARS*']],
  ])('begins, for members %j and types %s, with %s', (members, withTypes, shown, expected) => {
    firstNames = members;
    const data = service.initCollapsableFiltersTemplateData(2, '', withTypes, false);
    expect(sections(data)).toEqual(expected);
    expect([data.showMembers, data.showYears, data.showTypes]).toEqual([
      shown === 'showMembers',
      shown === 'showYears',
      false,
    ]);
  });

  it('names the members as their identity cards do', () => {
    expect(service.initMembersCheckboxes().map(({ text }) => text)).toEqual(['Anne-Sophie DE Smet', 'Léa DE Smet']);
  });

  it.each<[year: number, yearsToGoBack: number, isLibraryDocument: boolean, years: string[], firstDay: string]>([
    [2026, 2, false, ['2026', '2025', '2024'], '01/01/2024'],
    [2026, 2, true, ['2026', '2025', '2024'], '01/01/2024'],
    [2025, 2, true, ['2025', '2024', '2023'], '01/12/2023'],
    [2025, 2, false, ['2025', '2024', '2023'], '01/01/2023'],
    [2024, 1, true, ['2024', '2023'], '01/12/2023'],
    [2026, 0, false, [], '01/01/2026'],
  ])('offers in %i, %i years back (library: %s), the years %j', (year, yearsToGoBack, isLibrary, years, firstDay) => {
    // Overrides the date from beforeEach. The service reads the clock on each call, so the
    // instance already injected sees the new year.
    vi.setSystemTime(new Date(year, 1, 5, 15));
    const checkboxes = service.initYearsCheckboxes(yearsToGoBack, isLibrary);
    expect(checkboxes.map(({ text }) => text)).toEqual([...years, 'DOCUMENTS-LIBRARY.FILTERS.CUSTOM-PERIOD']);
    expect(checkboxes.at(-1)?.value).toMatchObject({ minString: firstDay, maxString: `05/02/${year}` });
    // The picker wants the same day the other way round: 01/12/2023 is expected there as
    // 2023-12-01.
    const [day, month] = firstDay.split('/');
    expect(checkboxes.at(-1)?.customPeriod?.selectLengthPeriodData).toMatchObject({
      startDate: { minString: `${firstDay.slice(6)}-${month}-${day}`, maxString: `${year}-02-05` },
      endDate: { selectedValueString: `${year}-02-05` },
    });
  });

  it('counts any ticked box as an active filter, the custom period included', () => {
    const data = service.initCollapsableFiltersTemplateData(2, '', true, false);
    expect([undefined, data].map(record => service.checkIfAFilterIsApplied(record))).toEqual([false, false]);
    // Takes one box from each list and unticks it again at the end, so each round proves that its
    // box alone is enough.
    for (const checkbox of [data.membersCheckboxes[1], data.yearsCheckboxes.at(-1)!, data.typesCheckboxes[0]]) {
      checkbox.isChecked = true;
      expect(service.checkIfAFilterIsApplied(data)).toBe(true);
      checkbox.isChecked = false;
    }
  });

  it.each<[date: Date, isIn: boolean]>([
    [new Date(2024, 11, 31, 23, 59), false],
    [new Date(2025, 0, 1), true],
    [new Date(2025, 11, 31, 18), true],
    [new Date(2026, 0, 1), false],
  ])('counts %s by its day', (date, isIn) => {
    // The second box is the year before the current one, 2025 here. Its upper bound is 31 December
    // at midnight, so the case of 18:00 on that day passes only because filterList widens the
    // bounds to whole days.
    const [, lastYear] = service.initYearsCheckboxes(2, false);
    expect(filterList([{ niss: null, date }], { ...NO_FILTER, periods: [lastYear.value] })).toHaveLength(Number(isIn));
  });
});
