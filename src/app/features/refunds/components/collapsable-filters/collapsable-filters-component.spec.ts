/*
 * Drives the rendered filters sheet with taps and picked days, then checks the record that the
 * sheet writes into. The record comes from the real filters service, under a fixed date and with
 * two selected members, while the modal service is a mock that records what the sheet hands back.
 * No translations are loaded, so boxes and buttons are found by their keys.
 */
import { type ComponentFixture, TestBed } from '@angular/core/testing';
import { provideTranslateService } from '@ngx-translate/core';
import type { MemberData } from '@core/model/member/member-data';
import { MobileMembersService } from '@shell/session/mobile-members-service';
import { MultiModalBaseService } from '@ui/modal/multi-modal-base-service';
import type { CollapsableFiltersData } from '../../data/collapsable-filters-data';
import { CollapsableFiltersService } from '../../data/collapsable-filters-service';
import { CollapsableFiltersComponent } from './collapsable-filters-component';

const PERIOD = 'DOCUMENTS-LIBRARY.FILTERS.CUSTOM-PERIOD';

describe('CollapsableFiltersComponent', () => {
  const goBack = vi.fn();
  let data: CollapsableFiltersData;
  let fixture: ComponentFixture<CollapsableFiltersComponent>;

  // Clicks the first element whose text starts with the given one, so "Anne" finds "Anne Martin".
  // The elements are queried again for each text, because a tap can open a section with new boxes.
  function tap(...texts: string[]): void {
    for (const text of texts) {
      const elements = [...fixture.nativeElement.querySelectorAll('label, button, ion-button')] as HTMLElement[];
      elements.find(element => element.textContent?.trim().startsWith(text))!.click();
      fixture.detectChanges();
    }
  }

  // Reaches only the first picker in the page, so the beginning picker has to be closed before a
  // day is picked for the end.
  function pickDay(value: string): void {
    const picker: HTMLElement = fixture.nativeElement.querySelector('ion-datetime');
    picker.dispatchEvent(new CustomEvent('ionChange', { detail: { value } }));
    fixture.detectChanges();
  }

  // Lists members, then years, then types, whatever the order of the taps. It reads the record
  // afresh on each call because a reset replaces the three arrays.
  const ticked = () =>
    [...data.membersCheckboxes, ...data.yearsCheckboxes, ...data.typesCheckboxes]
      .filter(({ isChecked }) => isChecked)
      .map(({ text }) => text);

  beforeEach(() => {
    // The test browser has neither.
    Element.prototype.scrollIntoView = vi.fn();
    vi.stubGlobal(
      'IntersectionObserver',
      class {
        observe = vi.fn();
        disconnect = vi.fn();
      },
    );
    TestBed.configureTestingModule({
      providers: [
        provideTranslateService(),
        { provide: MultiModalBaseService, useValue: { goBack, getModalContainer: () => undefined } },
      ],
    });
    const members = ['Anne', 'Léa'].map(firstName => ({ firstName, lastName: 'Martin' }) as MemberData);
    TestBed.inject(MobileMembersService).setSelectedMembers(members.map(value => ({ value, isChecked: true })));
    // Must come before the record is built, as its years and limits follow from today: 5 February
    // 2026 and 2 years back give 2024 to 2026. Only `Date` is faked, so real timers keep running.
    vi.useFakeTimers({ toFake: ['Date'], now: new Date(2026, 1, 5, 15) });
    data = TestBed.inject(CollapsableFiltersService).initCollapsableFiltersTemplateData(2, '', true, false);
    fixture = TestBed.createComponent(CollapsableFiltersComponent);
    fixture.componentRef.setInput('collapsableFiltersData', data);
    fixture.detectChanges();
    // The mock is shared by all tests, and the call counts below have to start from zero.
    goBack.mockReset();
  });
  afterEach(() => vi.useRealTimers());

  it.each<[taps: string[], ticked: string[]]>([
    [
      ['Anne', 'Léa', 'Anne', 'SHARED.TYPE', 'SHARED.REFUNDS-TYPE'],
      ['Léa Martin', 'SHARED.REFUNDS-TYPE'],
    ],
    [
      ['SHARED.DATE', '2026', '2024'],
      ['2026', '2024'],
    ],
    [['SHARED.DATE', '2026', '2024', PERIOD], [PERIOD]],
    [['SHARED.DATE', PERIOD, 'SHARED.BEGINNING', '2025'], ['2025']],
  ])('after taps on %j has %j ticked', (taps, expected) => {
    tap(...taps);
    expect(ticked()).toEqual(expected);
    // Only the last row opens the beginning picker; there, ticking 2025 has to close it as well as
    // untick the period.
    expect(data.yearsCheckboxes.at(-1)?.customPeriod?.showBeginningSelectLengthPeriodData).toBe(false);
  });

  it('filters by the chosen days, each of which limits the other picker', () => {
    tap('SHARED.DATE', PERIOD, 'SHARED.BEGINNING');
    pickDay('2024-03-10');
    tap('SHARED.BEGINNING', 'SHARED.END');
    pickDay('2025-06-20T15:00:00');
    const { value, customPeriod } = data.yearsCheckboxes.at(-1)!;
    expect(value).toEqual({
      minDate: new Date(2024, 2, 10),
      minString: '2024-03-10',
      maxDate: new Date(2025, 5, 20, 15),
      maxString: '2025-06-20T15:00:00',
    });
    // Each picker keeps its own outer limit, 2024-01-01 and 2026-02-05, and takes the day chosen
    // in the other as its inner one.
    expect(customPeriod?.selectLengthPeriodData).toMatchObject({
      startDate: { minString: '2024-01-01', maxString: '2025-06-20T15:00:00', selectedValueString: '2024-03-10' },
      endDate: { minString: '2024-03-10', maxString: '2026-02-05' },
    });
  });

  it('hands back the record that it was given, as it is or emptied', () => {
    tap('Anne', 'SHARED.APPLY-FILTERS');
    expect(goBack).toHaveBeenLastCalledWith(data);
    expect(ticked()).toEqual(['Anne Martin']);
    tap('SHARED.RESET-FILTERS');
    expect(goBack).toHaveBeenCalledTimes(2);
    // `toBe` checks identity: a reset empties the lists inside the same record, which the screen
    // still holds.
    expect(goBack.mock.lastCall?.[0]).toBe(data);
    expect(ticked()).toEqual([]);
  });
});
