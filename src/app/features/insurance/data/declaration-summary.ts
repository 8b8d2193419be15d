/*
 * Builds the last part of the declaration: the summary of the answers, the search for a step that
 * is still incomplete, and the confirmation. The summary reads the contact data from the member
 * and the rest from the stay. The group names that mark its sections are also what the search
 * returns, so one identifier stands for both a section and the step that fills it.
 */
import { SummaryGroupName } from '@core/model/app/summary-group-name';
import type { MemberData } from '@core/model/member/member-data';
import { PhoneNumberPipe } from '@core/rules/pipes/phone-number-pipe';
import type { NavBarDetailsData } from '@ui/components/nav-bar-details/nav-bar-details-data';
import type { RowAmountData } from '@ui/components/row-amount/row-amount-data';
import type { ValidationData } from '@ui/templates/validation/validation-data';
import type { Hospitalization } from './declaration-draft';
import { hasAllInformations, checkIfFormIsFilled } from './declaration-rules';
import { roomLabel } from './declaration-steps';

export interface RowAmountGroup {
  label: string;
  groupName: SummaryGroupName;
  arrayOfRowAmount: RowAmountData[];
}

export interface SummarizedInfosTemplateData {
  navBardDetailsData: NavBarDetailsData;
  title: string | null;
  groupedRowAmountData: RowAmountGroup[];
}

/**
 * Unlike the steps, this header sets no disabled flag for its right button. Whether the answers
 * are complete is judged separately, in `firstIncompleteStep`.
 */
export function buildSummary(stay: Hospitalization, member: MemberData): SummarizedInfosTemplateData {
  // The accident type decides between yes and no, and the type and the date each add their own row
  // when present. With both, the context group has four rows; with neither, it has just the reason
  // and 'SHARED.NO'.
  const { hospitalizationContext: accidentType, accidentDate } = stay;
  return {
    navBardDetailsData: {
      title: 'SUMMARIZED-HOSPITALISATION-INFORMATIONS.TITLE',
      hasToManagedCloseModalInsteadOfBack: true,
      shouldUpperLeftButtonBeAnArrow: true,
      rightBtnText: 'SHARED.SEND',
    },
    title: null,
    groupedRowAmountData: [
      {
        label: 'SHARED.CONTACT-INFORMATION',
        groupName: SummaryGroupName.contactInfo,
        arrayOfRowAmount: [
          row('SHARED.E-MAIL', member.email?.toLowerCase()),
          row('SHARED.PHONE', new PhoneNumberPipe().transform(member.mobile)),
        ],
      },
      {
        label: 'HOSPITALIZATION-INFORMATIONS.TITLE',
        groupName: SummaryGroupName.hospitalizationInformations,
        arrayOfRowAmount: [
          row('SHARED.ROOM', stay.roomType && roomLabel(stay.roomType)),
          row('SHARED.HOSPITAL', stay.hospital),
          row('SHARED.ENTRY-DATE', stay.startDate),
          row('SHARED.DURATION', stay.duration),
        ],
      },
      {
        label: 'HOSPITALIZATION-CONTEXT.TITLE',
        groupName: SummaryGroupName.hospitalizationContext,
        arrayOfRowAmount: [
          row('SHARED.REASON', stay.hospitalizationReason),
          row('SHARED.ACCIDENT', accidentType ? 'SHARED.YES' : 'SHARED.NO'),
          ...(accidentDate ? [row('SHARED.ACCIDENT-DATE', accidentDate)] : []),
          ...(accidentType ? [row('SUMMARIZED-HOSPITALISATION-INFORMATIONS.ACCIDENT-TYPE', accidentType)] : []),
        ],
      },
    ],
  };
}

/** The back button can bring the member to the summary from a step that is only half filled. */
export function firstIncompleteStep(stay: Hospitalization): SummaryGroupName | undefined {
  // The steps are checked in the order of the form, so when both are incomplete the stay itself is
  // named first. Undefined means that both are complete.
  if (!hasAllInformations(stay)) {
    return SummaryGroupName.hospitalizationInformations;
  }
  return checkIfFormIsFilled(stay) ? undefined : SummaryGroupName.hospitalizationContext;
}

/**
 * Without an email address the confirmation has a title but no text.
 */
export function buildConfirmation({ email }: MemberData): ValidationData {
  return {
    pictogram: './assets/icons/icon_couvert-full_accent.svg',
    title: 'DECLARATION-HOSPITALISATION-MODAL.TITLE',
    text: email ? 'DECLARATION-HOSPITALISATION-MODAL.TEXT' : undefined,
    primaryBottomBtnContent: 'SHARED.FINISH',
  };
}

/**
 * The default replaces undefined, so an answer that is not given, such as a room type or an email
 * address, still has its row, with an empty amount.
 */
function row(text: string, amount = ''): RowAmountData {
  return { text, amount, amountIsGreyText: true };
}
