/*
 * Builds the view data of the two form steps of a declaration of a hospital stay, one for the stay
 * itself and one for its context. Both builders derive everything from the draft, a list that may
 * still be loading, and whether the step was opened from the summary. They keep no state, so they
 * have to be called again after a change to show it. The rules decide whether the validate button
 * is enabled, and small helpers shape the header, rows and radio lists.
 */
import { RoomType } from '@core/model/policy/sma-hospitalisation-declaration';
import { DateUtils } from '@core/rules/date-utils';
import { GtmToolCategory, GtmToolFunctionality, GtmToolName } from '@shell/analytics/gtm-tracker';
import type { NavBarDetailsData } from '@ui/components/nav-bar-details/nav-bar-details-data';
import type { RadioData } from '@ui/components/radio/radio-data';
import type { RowIonToggleData } from '@ui/components/row-ion-toggle/row-ion-toggle-data';
import type { RowLargeData } from '@ui/components/row-large/row-large-data';
import type { Hospitalization, SmaHospitalisationDeclaration } from './declaration-draft';
import { hasAllInformations, checkIfFormIsFilled, isAccident, needsComment } from './declaration-rules';

export const SUMMARY_ROUTE = '/hospitalization-declaration/summarized-hospi-infos';

export const DECLARATION_TOOL = {
  ToolName: GtmToolName.DECLARATION,
  ToolFunctionality: GtmToolFunctionality.DECLARATION_HOSPI,
  ToolCategory: GtmToolCategory.DECLARE,
};

export interface HospitalizationInformationsTemplateData {
  navBardDetailsData: NavBarDetailsData;
  title: string;
  roomTypeRadioData: RadioData<RoomType>;
  entryDateRowLargeData: RowLargeData;
  hospiRowLargeData: RowLargeData;
  /**
   * Null when the chosen hospital is no partner. This follows `isHospitalPartner` alone, not the
   * room or the entry date that `isPartnerStay` also weighs.
   */
  partnerInformation: { title: string; description: string; pictogram: string } | null;
  hospiDurationRadioData: RadioData<string>;
}

export interface HospitalizationContextTemplateData {
  navBardDetailsData: NavBarDetailsData;
  title: string;
  reasonRowLargeData: RowLargeData;
  showTextArea: boolean;
  comment: string;
  rowsIonToggleAccidentData: RowIonToggleData;
  environmentRadioData: RadioData<string>;
  /**
   * Null as long as the draft has no accident date, even if an accident type is already chosen.
   */
  accidentDateRowLargeData: RowLargeData | null;
  rowsIonToggleAnotherInsurance: RowIonToggleData;
}

const PARTNER_INFORMATION = {
  title: 'HOSPITALIZATION-INFORMATIONS.PARTNER-HOSPITAL-TITLE',
  description: 'HOSPITALIZATION-INFORMATIONS.PARTNER-HOSPITAL-TEXT',
  pictogram: './assets/icons/icon_info_accent.svg',
};

export function roomLabel(roomType: RoomType): string {
  // The enum value itself becomes the end of the text key, so changing a value of `RoomType` also
  // changes the key used here and in the summary.
  return `HOSPITALIZATION-INFORMATIONS.${roomType.toUpperCase()}`;
}

/** `durations` is missing while the list is being read. */
export function initializeHospiInfoSecondTemplateData(
  stay: Hospitalization,
  durations: string[] | undefined,
  isFromSummary: boolean,
): HospitalizationInformationsTemplateData {
  // Validation stays disabled until duration, room type, entry date and hospital are all filled
  // in. An empty hospital shows the invitation to select one in its place.
  return {
    navBardDetailsData: stepHeader('HOSPITALIZATION-INFORMATIONS.HEADER', hasAllInformations(stay), isFromSummary),
    title: 'HOSPITALIZATION-INFORMATIONS.TITLE',
    roomTypeRadioData: {
      title: 'HOSPITALIZATION-INFORMATIONS.ROOM-TYPE',
      selectItemsData: [RoomType.single, RoomType.shared].map(value => ({
        text: roomLabel(value),
        value,
        isChecked: value === stay.roomType,
      })),
    },
    entryDateRowLargeData: dateRow(stay.startDate),
    hospiRowLargeData: choiceRow(stay.hospital || 'HOSPITALIZATION-INFORMATIONS.HOSPITAL-SELECTION'),
    partnerInformation: completeHospitalPartner(stay),
    hospiDurationRadioData: { title: 'HOSPITALIZATION-INFORMATIONS.DURATION', ...radioOf(durations, stay.duration) },
  };
}

/** `accidentTypes` is missing while the list is being read. */
export function initializeHospitalizationContextTemplateData(
  { hospitalization: stay, hasExternalInsurance }: SmaHospitalisationDeclaration,
  accidentTypes: string[] | undefined,
  isFromSummary: boolean,
): HospitalizationContextTemplateData {
  // `comment` passes on the draft's text as it was typed, while the check for completeness trims
  // it. For the reason 'Autre', a comment of spaces alone therefore leaves the validate button
  // disabled. The text is passed on even when the text area is hidden, since the draft may still
  // hold one from an earlier reason.
  return {
    navBardDetailsData: stepHeader('HOSPITALIZATION-CONTEXT.HEADER', checkIfFormIsFilled(stay), isFromSummary),
    title: 'HOSPITALIZATION-CONTEXT.TITLE',
    reasonRowLargeData: choiceRow(stay.hospitalizationReason || 'HOSPITALIZATION-CONTEXT.REASON'),
    showTextArea: needsComment(stay),
    comment: stay.hospitalizationReasonComment ?? '',
    rowsIonToggleAccidentData: { text: 'HOSPITALIZATION-CONTEXT.LINKED-TO-AN-ACCIDENT', isChecked: isAccident(stay) },
    environmentRadioData: radioOf(accidentTypes, stay.hospitalizationContext),
    accidentDateRowLargeData: initAccidentDateRow(stay),
    rowsIonToggleAnotherInsurance: {
      text: 'HOSPITALIZATION-CONTEXT.COVERED-BY-OTHER-INSURANCE',
      isChecked: hasExternalInsurance,
    },
  };
}

function completeHospitalPartner({ isHospitalPartner }: Hospitalization): typeof PARTNER_INFORMATION | null {
  // The same constant object is returned on each call, so changing it would affect every later
  // result.
  return isHospitalPartner ? PARTNER_INFORMATION : null;
}

function initAccidentDateRow({ accidentDate }: Hospitalization): RowLargeData | null {
  return accidentDate ? dateRow(accidentDate) : null;
}

/** A step that was opened from the summary handles its left button itself, to return there. */
function stepHeader(title: string, isComplete: boolean, isFromSummary: boolean): NavBarDetailsData {
  // The two back flags are always opposites: from the summary the first is false and the second
  // true, and in the normal flow the other way round.
  return {
    title,
    hasToManagedCloseModalInsteadOfBack: !isFromSummary,
    showNoActionBackButton: isFromSummary,
    shouldUpperLeftButtonBeAnArrow: true,
    rightBtnText: 'SHARED.VALIDATE',
    rightBtnIsDisabled: !isComplete,
  };
}

function choiceRow(label: string): RowLargeData {
  return { label, leftPictogram: './assets/icons/icon_add_accent.svg' };
}

function dateRow(date: string): RowLargeData {
  // The draft keeps dates as dd/mm/yyyy texts, so the text is parsed before it is written out in
  // long form. The entry date arrives here as an empty text until one is chosen, whereas the
  // accident date is checked beforehand.
  return choiceRow(DateUtils.formatDateToLongString(DateUtils.fromNumericDate(date)));
}

function radioOf(names: string[] | undefined, chosen: string | null | undefined): RadioData<string> {
  // A missing list and an empty one mean different things. Undefined gives two skeleton entries
  // marked as loading, while an empty list has been read and gives a single entry saying that the
  // information is unavailable.
  if (!names) {
    return { isLoading: true, selectItemsData: [{ value: 'skeleton 0' }, { value: 'skeleton 1' }] };
  }
  // The name serves as both text and value, and the choice is found by exact comparison. With the
  // names 'A' and 'B' and 'B' chosen, just the second is checked; a chosen name that is not in the
  // list checks none.
  const choices = names.map(name => ({ text: name, value: name, isChecked: name === chosen }));
  // The entry for unavailable information has no value, unlike the real choices.
  return { selectItemsData: choices.length > 0 ? choices : [{ text: 'SHARED.INFORMATION-UNAVAILABLE' }] };
}
