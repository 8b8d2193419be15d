/*
 * Supplies the two pick lists of the hospitalisation declaration, one for hospitals and one for
 * reasons. Each picker holds its own texts and analytics step, and knows how to read its choices
 * from the service and turn them into rows. A single function then builds the list for either
 * picker, with placeholder rows during the read and filtered rows after it. A chosen row carries
 * the values that go into the draft.
 */
import { type Observable, map } from 'rxjs';
import type {
  SMAHospitalisationDeclarationHospital,
  SMAHospitalisationDeclarationReason,
} from '@core/model/policy/sma-hospitalisation-declaration';
import { normaliseForSearch } from '@core/rules/normalise-for-search';
import type { GtmValues } from '@shell/analytics/gtm-analytics-item';
import { GtmToolStep, GtmToolStepName } from '@shell/analytics/gtm-tracker';
import type { RowLargeData } from '@ui/components/row-large/row-large-data';
import type { ListLargeData } from '@ui/templates/list-large/list-large-data';
import type { Hospitalization } from './declaration-draft';
import type { SMAService } from './sma-service';

export interface PickerChoice extends RowLargeData {
  /**
   * The texts a search looks through, which may differ from what the row shows; an entry may be
   * null.
   */
  searchedTexts: (string | null)[];
  /** What a tap writes into the draft. */
  args: Partial<Hospitalization>;
}

export interface ReferencePicker {
  pageName: string;
  title: string;
  dividerTitle: string;
  searchBarText: string;
  noListTitle: string;
  failureLabel: string;
  /** The choice itself is health data, and never goes to analytics. */
  step: GtmValues;
  /**
   * The service is an argument, so the pickers can be plain constants that need no injection. The
   * request is described here, and the caller subscribes.
   */
  read(smaService: SMAService): Observable<PickerChoice[]>;
}

const ARROW = './assets/icons/icon_arrow-right_light.svg';
/**
 * The number of empty rows that hold the place of the list during the read.
 */
const SKELETON_ROWS = 15;

export const HOSPITAL_PICKER: ReferencePicker = {
  pageName: 'hospitalization-declaration/select-hospital',
  title: 'SELECT-HOSPITAL.HEADER',
  dividerTitle: 'SELECT-HOSPITAL.HOSPITALS',
  searchBarText: 'SELECT-HOSPITAL.NAME-CITY-POSTAL-CODE',
  noListTitle: 'SELECT-HOSPITAL.NO-HOSPITAL',
  failureLabel: 'SelectHospitalPage - initHospitalRows() - err',
  step: { ToolStepName: GtmToolStepName.SELECT_HOSPI },
  // The choices arrive ready for display, with the draft values already attached to each row.
  read: smaService => smaService.getHospitalisationDeclarationHospitals().pipe(map(hospitalsToArrayRowLargeData)),
};

export const REASON_PICKER: ReferencePicker = {
  pageName: 'hospitalization-declaration/select-reason',
  title: 'SELECT-REASON.HEADER',
  dividerTitle: 'SELECT-REASON.REASONS',
  searchBarText: 'SELECT-REASON.SEARCH-A-MOTIF',
  noListTitle: 'SELECT-REASON.NO-REASON',
  failureLabel: 'SelectReasonPage - initReasonRows() - err',
  step: { ToolStep: GtmToolStep.FOUR, ToolStepName: GtmToolStepName.SELECT_HOSPI_REASON, ToolSubstepName: 'Reason' },
  read: smaService => smaService.getHospitalisationDeclarationReasons().pipe(map(reasonsToArrayRowLargeData)),
};

/** `choices` is missing while the list is being read. */
export function initListLargeTemplateData(
  picker: ReferencePicker,
  choices?: PickerChoice[],
  search?: string,
): ListLargeData {
  // One single text must contain the whole search. Postal code and locality are compared
  // separately, although the row shows them side by side.
  const wanted = normaliseForSearch(search);
  // Missing and empty differ here: undefined gives the placeholder rows, while an empty array, or
  // a search without a match, stays empty.
  const rowsLargeData =
    choices?.filter(({ searchedTexts }) => searchedTexts.some(text => normaliseForSearch(text).includes(wanted))) ??
    Array.from({ length: SKELETON_ROWS }, () => ({ label: '' }));
  // Without rows the group is left out as well, so no divider title stands above nothing and the
  // list is truly empty beside noListTitle.
  return {
    navBarDetailsData: { title: picker.title },
    showSearchBarText: true,
    searchBarText: picker.searchBarText,
    listLargeGroupItem: rowsLargeData.length > 0 ? [{ dividerTitle: picker.dividerTitle, rowsLargeData }] : [],
    noListPictogram: './assets/icons/icon_hospital_accent.svg',
    noListTitle: picker.noListTitle,
    noListTitleIsCentered: true,
  };
}

function hospitalsToArrayRowLargeData(hospitals: SMAHospitalisationDeclarationHospital[]): PickerChoice[] {
  return hospitals.flatMap(
    ({ firstname: name, street, postalCode, locality, singleRoomPartner, commonRoomPartner }) => {
      // The name is both the label and the value written into the draft, so a hospital without one
      // cannot be offered.
      if (!name) {
        return [];
      }
      // Empty parts are removed before joining, which avoids stray spaces and commas: "Main Street
      // 1", "1000" and "Brussels" give "Main Street 1, 1000 Brussels", and without the street
      // "1000 Brussels".
      const town = [postalCode, locality].filter(Boolean).join(' ');
      // The two room partner values go into the draft with the name, so a new choice of hospital
      // replaces all three together.
      return {
        label: name,
        description: [street, town].filter(Boolean).join(', '),
        leftPictogram: './assets/icons/icon_hospital_accent.svg',
        rightButtonPictogram: ARROW,
        searchedTexts: [name, street, postalCode, locality],
        args: { hospital: name, singleRoomPartner, commonRoomPartner },
      };
    },
  );
}

function reasonsToArrayRowLargeData(reasons: SMAHospitalisationDeclarationReason[]): PickerChoice[] {
  // A missing or empty title becomes an empty array, which flatMap removes. The remaining title
  // serves as label, search text and draft value, so the draft holds the wording itself and no
  // identifier.
  return reasons
    .flatMap(({ title }) => title || [])
    .map(label => ({
      label,
      rightButtonPictogram: ARROW,
      searchedTexts: [label],
      args: { hospitalizationReason: label },
    }));
}
