import { Component, inject, input } from '@angular/core';
import type { DatetimeCustomEvent } from '@ionic/angular/standalone';
import { parseISO } from 'date-fns';
import { DateUtils } from '@core/rules/date-utils';
import { ButtonComponent } from '@ui/components/button-component';
import { ChoiceComponent } from '@ui/components/choices/choice-component';
import { ChoicesComponent } from '@ui/components/choices/choices-component';
import { DateFieldComponent } from '@ui/components/date-field-component';
import { DayPickerDirective } from '@ui/components/day-picker-directive';
import { InSightDirective } from '@ui/components/in-sight-directive';
import { PageComponent } from '@ui/components/page-component';
import type { DateBounds } from '@ui/components/select-length-period/select-length-period-data';
import type { SwitchButtonData } from '@ui/components/switch-buttons/switch-button-data';
import { SwitchButtonsComponent } from '@ui/components/switch-buttons/switch-buttons-component';
import { TextPipe } from '@ui/components/text-pipe';
import { MultiModalBaseService } from '@ui/modal/multi-modal-base-service';
import { type CollapsableFiltersData, type FilterCheckbox, FilterSection } from '../../data/collapsable-filters-data';
import { CollapsableFiltersService } from '../../data/collapsable-filters-service';

/** Where the record holds the first and the last day of the custom period. */
const PERIOD_ENDS = [
  {
    isBeginning: true,
    text: 'beginningText',
    day: 'beginningDate',
    isOpen: 'showBeginningSelectLengthPeriodData',
    bounds: 'startDate',
  },
  { isBeginning: false, text: 'endText', day: 'endDate', isOpen: 'showEndSelectLengthPeriodData', bounds: 'endDate' },
] as const;

/**
 * The bottom sheet in which a member narrows a list. It writes into the screen's own record at once, but only its two
 * buttons hand the record back: swiped away, the sheet leaves the list as it was and keeps the ticks for the next time.
 */
@Component({
  selector: 'app-collapsable-filters',
  imports: [
    ButtonComponent,
    ChoiceComponent,
    ChoicesComponent,
    DateFieldComponent,
    DayPickerDirective,
    InSightDirective,
    PageComponent,
    SwitchButtonsComponent,
    TextPipe,
  ],
  templateUrl: './collapsable-filters-component.html',
  styleUrl: './collapsable-filters-component.scss',
  host: { class: 'ion-page' },
})
export class CollapsableFiltersComponent {
  readonly collapsableFiltersData = input<CollapsableFiltersData | null>();
  /** Called at the tap on either button, so that the list can change while the sheet is still sliding away. */
  readonly onApply = input<(data: CollapsableFiltersData) => void>();

  private readonly multiModalBaseService = inject(MultiModalBaseService);
  private readonly collapsableFiltersService = inject(CollapsableFiltersService);

  protected readonly periodEnds = PERIOD_ENDS;
  protected readonly toText = DateUtils.toNumericDate;

  protected clickOnSwitchButton({ buttonAction }: SwitchButtonData): void {
    const section = buttonAction?.redirection?.toUpperCase() as FilterSection;
    if (section in FilterSection) {
      Object.assign(this.collapsableFiltersData()!, {
        showMembers: section === FilterSection.MEMBERS,
        showYears: section === FilterSection.YEARS,
        showTypes: section === FilterSection.TYPES,
      });
    }
  }

  protected itemClicked(item: FilterCheckbox<unknown>): void {
    item.isChecked = !item.isChecked;
  }

  /** Years and the custom period exclude each other. */
  protected yearsCheckboxClicked(item: FilterCheckbox<DateBounds>): void {
    this.itemClicked(item);
    if (!item.isChecked) {
      return;
    }
    this.collapsableFiltersData()!
      .yearsCheckboxes.filter(other => !other.customPeriod !== !item.customPeriod)
      .forEach(other => {
        other.isChecked = false;
        PERIOD_ENDS.forEach(({ isOpen }) => other.customPeriod && (other.customPeriod[isOpen] = false));
      });
  }

  /** A chosen day limits the other picker, so that the period cannot end before it begins. */
  protected ionDatetimeChangeDateEvent(
    { detail: { value } }: DatetimeCustomEvent,
    item: FilterCheckbox<DateBounds>,
    isBeginning: boolean,
  ): void {
    const period = item.customPeriod;
    if (typeof value !== 'string' || !value || !period) {
      return;
    }
    const date = parseISO(value);
    const { startDate, endDate } = period.selectLengthPeriodData;
    if (isBeginning) {
      period.beginningDate = date;
      Object.assign(startDate, { minDate: date, selectedValueString: value });
      endDate.minString = value;
    } else {
      period.endDate = date;
      Object.assign(endDate, { maxDate: date, selectedValueString: value });
      startDate.maxString = value;
    }
    item.value = {
      minDate: startDate.minDate,
      minString: endDate.minString,
      maxDate: endDate.maxDate,
      maxString: startDate.maxString,
    };
  }

  protected tertiaryContentButtonTapped(): void {
    const data = this.collapsableFiltersData()!;
    data.membersCheckboxes = this.collapsableFiltersService.initMembersCheckboxes();
    data.yearsCheckboxes = this.collapsableFiltersService.initYearsCheckboxes(
      data.yearsToGoBack,
      data.isLibraryDocument,
    );
    data.typesCheckboxes = this.collapsableFiltersService.initTypesCheckboxes();
    this.closeModal();
  }

  protected closeModal(): void {
    const data = this.collapsableFiltersData()!;
    this.multiModalBaseService.goBack(data);
    this.onApply()?.(data);
  }
}
