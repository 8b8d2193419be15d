/*
 * Builds the starting state of the filters sheet and answers whether anything in it is ticked. The
 * main method collects the boxes for members, years and types, then derives from the number of
 * members which section is open and which switch buttons appear. The service keeps no record
 * itself: each call returns a new one, and the check methods read whichever record they are given.
 * Boxes hold the value to filter on next to their label, so no label has to be parsed back.
 */
import { Injectable, inject } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';
import { ButtonAction } from '@core/model/app/button-action';
import type { MemberData } from '@core/model/member/member-data';
import { DateUtils } from '@core/rules/date-utils';
import { titleCase } from '@core/rules/title-case';
import { MobileMembersService } from '@shell/session/mobile-members-service';
import type { DateBounds } from '@ui/components/select-length-period/select-length-period-data';
import type { SwitchButtonData } from '@ui/components/switch-buttons/switch-button-data';
import {
  type CollapsableFiltersData,
  type FilterCheckbox,
  FilterSection,
  FilterType,
} from './collapsable-filters-data';

/** Makes the record of the filters sheet, and tells what is ticked in it. A list without a tick filters nothing. */
@Injectable({ providedIn: 'root' })
export class CollapsableFiltersService {
  private readonly mobileMembersService = inject(MobileMembersService);
  private readonly translateService = inject(TranslateService);

  /**
   * Reads the selected members and the clock at the time of the call, so a record kept across a
   * change of members or of day does not follow it. `withTypes` only governs the switch button:
   * the type boxes are made either way.
   */
  initCollapsableFiltersTemplateData(
    yearsToGoBack: number,
    description: string,
    withTypes: boolean,
    isLibraryDocument: boolean,
  ): CollapsableFiltersData {
    const membersCheckboxes = this.initMembersCheckboxes();
    // With one member or none there is nothing to choose between, so the section gets no button
    // and the years open instead. Exactly one of `showMembers` and `showYears` is true at the
    // start, and the active button has to match it.
    const showMembers = membersCheckboxes.length > 1;
    return {
      title: 'SHARED.FILTER-BY',
      description,
      membersCheckboxes,
      showMembers,
      yearsToGoBack,
      isLibraryDocument,
      yearsCheckboxes: this.initYearsCheckboxes(yearsToGoBack, isLibraryDocument),
      showYears: !showMembers,
      typesCheckboxes: this.initTypesCheckboxes(),
      showTypes: false,
      switchButtons: [
        ...(showMembers ? [this.getMembersSwitchButton(true)] : []),
        this.getYearsSwitchButton(!showMembers),
        ...(withTypes ? [this.getTypesSwitchButton(false)] : []),
      ],
      tertiaryContentButton: 'SHARED.RESET-FILTERS',
      primaryContentButton: 'SHARED.APPLY-FILTERS',
    };
  }

  initMembersCheckboxes(): FilterCheckbox<MemberData>[] {
    return this.mobileMembersService
      .getSelectedMembers()
      .map(({ value }) => toCheckbox([titleCase(value.firstName), value.lastName].filter(Boolean).join(' '), value));
  }

  initYearsCheckboxes(yearsToGoBack: number, isLibraryDocument: boolean): FilterCheckbox<DateBounds>[] {
    const today = DateUtils.getNewDateWithoutHoursAndMinutes();
    const currentYear = today.getFullYear();
    // The current year comes on top of the years to go back: 2 in 2026 gives 2026, 2025 and 2024.
    // With 0 there is no year box at all, only the custom period.
    const years = yearsToGoBack > 0 ? Array.from({ length: yearsToGoBack + 1 }, (_, i) => currentYear - i) : [];
    // The library holds documents from December 2023 on.
    const firstMonth = isLibraryDocument && currentYear <= 2025 ? 11 : 0;
    // The custom period stays last. A year box runs to 31 December, even for the current year,
    // while the custom period ends today. For the library in 2025 with 2 years back, it starts at
    // 2025 - 2 = 2023, month index 11, so on 1 December 2023.
    return [
      ...years.map(year => toCheckbox(`${year}`, toPeriod(new Date(year, 0, 1), new Date(year, 11, 31)))),
      toCustomPeriodCheckbox(new Date(currentYear - yearsToGoBack, firstMonth, 1), today),
    ];
  }

  initTypesCheckboxes(): FilterCheckbox<FilterType>[] {
    return [
      toCheckbox('SHARED.REFUNDS-TYPE', FilterType.REFUNDS),
      toCheckbox('SHARED.INDEMNITIES-TYPE', FilterType.INDEMNITIES),
      toCheckbox('SHARED.INSURANCES-TYPE', FilterType.INSURANCES),
    ];
  }

  getMembersSwitchButton(isActive: boolean): SwitchButtonData {
    // Translated here, unlike the keys of the other two buttons, because titleCase must work on
    // the final text. The translations therefore have to be loaded before the record is made.
    const text = titleCase(this.translateService.instant('SHARED.PERSON'));
    return toSwitchButton(text, FilterSection.MEMBERS, isActive);
  }

  getYearsSwitchButton(isActive: boolean): SwitchButtonData {
    return toSwitchButton('SHARED.DATE', FilterSection.YEARS, isActive);
  }

  getTypesSwitchButton(isActive: boolean): SwitchButtonData {
    return toSwitchButton('SHARED.TYPE', FilterSection.TYPES, isActive);
  }

  /**
   * A missing record counts as no filter, since each of the three checks below answers true for
   * it.
   */
  checkIfAFilterIsApplied(data: CollapsableFiltersData | null | undefined): boolean {
    return !(
      this.checkIfAllMembersCheckboxAreNotChecked(data) &&
      this.checkIfAllYearsCheckboxAreNotChecked(data) &&
      this.checkIfAllTypesCheckboxAreNotChecked(data)
    );
  }

  checkIfAllMembersCheckboxAreNotChecked(data: CollapsableFiltersData | null | undefined): boolean {
    // A missing record, a missing list and an empty list all end in true: `some` gives undefined
    // or false, and the negation covers both.
    return !data?.membersCheckboxes?.some(isChecked);
  }

  checkIfAllYearsCheckboxAreNotChecked(data: CollapsableFiltersData | null | undefined): boolean {
    return !data?.yearsCheckboxes?.some(isChecked);
  }

  checkIfAllTypesCheckboxAreNotChecked(data: CollapsableFiltersData | null | undefined): boolean {
    return !data?.typesCheckboxes?.some(isChecked);
  }
}

function isChecked(checkbox: FilterCheckbox<unknown>): boolean {
  return checkbox.isChecked;
}

function toCheckbox<T>(text: string, value: T): FilterCheckbox<T> {
  return { text, value, isChecked: false };
}

/**
 * `toText` decides the format of both strings: numeric dates for the box, ISO dates for the
 * pickers. The Date objects are passed on as they are, not copied.
 */
function toPeriod(minDate: Date, maxDate: Date, toText = DateUtils.toNumericDate): DateBounds {
  return { minDate, minString: toText(minDate), maxDate, maxString: toText(maxDate) };
}

function toCustomPeriodCheckbox(firstDay: Date, lastDay: Date): FilterCheckbox<DateBounds> {
  const toIso = DateUtils.changeDateForISO8601DatetimeFormat;
  // Both pickers get the same limits and differ only in the day chosen beforehand: the first
  // possible day for the beginning, today for the end.
  const toPicker = (chosenDay: Date) => ({
    ...toPeriod(firstDay, lastDay, date => toIso(date!)),
    selectedValueString: toIso(chosenDay),
  });
  // The value of the box, the beginning and end dates and the pickers share the same two Date
  // objects. Replace a date to change one of them; altering it in place would change them all.
  return {
    ...toCheckbox('DOCUMENTS-LIBRARY.FILTERS.CUSTOM-PERIOD', toPeriod(firstDay, lastDay)),
    customPeriod: {
      beginningText: 'SHARED.BEGINNING',
      beginningDate: firstDay,
      showBeginningSelectLengthPeriodData: false,
      endText: 'SHARED.END',
      endDate: lastDay,
      showEndSelectLengthPeriodData: false,
      selectLengthPeriodData: { startDate: toPicker(firstDay), endDate: toPicker(lastDay) },
    },
  };
}

/**
 * `redirection` holds the section to show here, not a route.
 */
function toSwitchButton(text: string, section: FilterSection, isActive: boolean): SwitchButtonData {
  return { text, isActive, buttonAction: { action: ButtonAction.OTHER, redirection: section } };
}
