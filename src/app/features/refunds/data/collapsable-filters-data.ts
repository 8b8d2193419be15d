import type { MemberData } from '@core/model/member/member-data';
import type { DateBounds, SelectLengthPeriodData } from '@ui/components/select-length-period/select-length-period-data';
import type { SwitchButtonData } from '@ui/components/switch-buttons/switch-button-data';

export enum FilterType {
  REFUNDS = 'REFUNDS',
  INDEMNITIES = 'INDEMNITIES',
  INSURANCES = 'INSURANCES',
}

/** The parts of the filters sheet, of which one is shown at a time. */
export enum FilterSection {
  MEMBERS = 'MEMBERS',
  YEARS = 'YEARS',
  TYPES = 'TYPES',
}

/**
 * What a list is filtered by. The screen keeps the record for as long as it lives, and the filters sheet writes into it.
 * Texts are translation keys or ready texts.
 */
export interface CollapsableFiltersData {
  title: string;
  /** Which years there are; shown with them. */
  description: string;
  membersCheckboxes: FilterCheckbox<MemberData>[];
  showMembers: boolean;
  yearsToGoBack: number;
  isLibraryDocument: boolean;
  /** The newest year first, the custom period last. */
  yearsCheckboxes: FilterCheckbox<DateBounds>[];
  showYears: boolean;
  typesCheckboxes: FilterCheckbox<FilterType>[];
  showTypes: boolean;
  switchButtons: SwitchButtonData[];
  tertiaryContentButton: string;
  primaryContentButton: string;
}

export interface FilterCheckbox<T> {
  text: string;
  /** What the list is filtered by while the box is ticked. */
  value: T;
  isChecked: boolean;
  /** Only where the member chooses the first and the last day. */
  customPeriod?: CustomPeriodData;
}

interface CustomPeriodData {
  beginningText: string;
  beginningDate: Date;
  showBeginningSelectLengthPeriodData: boolean;
  endText: string;
  endDate: Date;
  showEndSelectLengthPeriodData: boolean;
  /** The limits and the chosen days of the two pickers. */
  selectLengthPeriodData: Required<Pick<SelectLengthPeriodData, 'startDate' | 'endDate'>>;
}
