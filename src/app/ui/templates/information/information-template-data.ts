import type { ButtonActionData } from '@core/model/app/button-action';
import type { InformationComponentData } from '../../components/information/information-component-data';
import type { NavBarDetailsData } from '../../components/nav-bar-details/nav-bar-details-data';
import type { RowLargeData } from '../../components/row-large/row-large-data';
import type { AgencySchedule } from '../../components/schedule/agency-schedule';

/** Texts are translation keys or ready texts; title and subtitle may hold markup. */
export interface InformationTemplateData {
  navBarDetailsData?: NavBarDetailsData;
  greyBackground?: boolean;
  title?: string;
  subtitle?: string;
  primaryButton?: { text?: string; buttonAction?: ButtonActionData };
  rowsLargeData?: RowLargeData[];
  /** Not shown, closures included, unless its schedule has days. */
  timetable?: InformationTimetable;
}

export interface InformationTimetable {
  title?: string;
  /** Can be tapped, with or without an icon. */
  subtitle?: string;
  icon?: string;
  informationComponents?: InformationComponentData[];
  schedule?: AgencySchedule;
}
