/*
 * Builds the rows and groups for the list of contact choices, the member's coming meetings and the
 * details of one meeting. `comingMeetingRows` joins each meeting with its agency into a
 * `MeetingDetails`, which the row carries along as the argument of its button.
 * `meetingDetailsGroups` takes such an object and lays it out, with the same `day` and `hour`
 * texts as in the row. Names and addresses stay raw in the details and are escaped only when a
 * text for display is made.
 */
import { format } from 'date-fns';
import { ButtonAction } from '@core/model/app/button-action';
import type { IrdvAgency } from '@core/model/appointment/irdv-agency';
import { MeetingStatus, type UserMeeting } from '@core/model/appointment/user-meeting';
import { belgianNow } from '@core/rules/belgian-time';
import { DateUtils } from '@core/rules/date-utils';
import { escapeMarkup } from '@core/rules/escape-markup';
import type { RowRegularData } from '@ui/components/row-regular/row-regular-data';
import type { ListRegularGroup } from '@ui/templates/list-regular/list-regular-data';
import type { MeetingDetails } from './irdv-booking-draft';

export enum ContactHubRowId {
  RENDEZVOUS = 'RENDEZVOUS',
  QUESTION = 'QUESTION',
  COMPLAINT = 'COMPLAINT',
  CALL_US = 'CALL_US',
  AGENCY = 'AGENCY',
  CANCEL_RDV = 'CANCEL_RDV',
}

/**
 * The texts are translation keys. The arrow on the right is the same for all rows, so
 * `contactChoices` adds it.
 */
const CONTACT_CHOICES: readonly RowRegularData[] = [
  {
    rowId: ContactHubRowId.RENDEZVOUS,
    text: 'CONTACT-VELORA.ROWS.RENDEZVOUS.TEXT',
    description: 'CONTACT-VELORA.ROWS.RENDEZVOUS.DESCRIPTION',
    leftPictogram: './assets/icons/icon_calendrier_accent.svg',
  },
  {
    rowId: ContactHubRowId.QUESTION,
    text: 'ORDER_DOCUMENTS.SECTION_CONTACT_ITEMS.ASK_QUESTION',
    description: 'CONTACT-VELORA.ROWS.QUESTION.DESCRIPTION',
    leftPictogram: './assets/icons/icon_chat_accent.svg',
  },
  {
    rowId: ContactHubRowId.COMPLAINT,
    text: 'CONTACT-VELORA.ROWS.COMPLAINT.TEXT',
    leftPictogram: './assets/icons/icon_thumb_down_accent.svg',
  },
  {
    rowId: ContactHubRowId.CALL_US,
    text: 'CONTACT-VELORA.ROWS.CALL-US.TEXT',
    leftPictogram: './assets/icons/icon_mobile_accent.svg',
  },
  {
    rowId: ContactHubRowId.AGENCY,
    text: 'CONTACT-VELORA.ROWS.AGENCY.TEXT',
    description: 'CONTACT-VELORA.ROWS.AGENCY.DESCRIPTION',
    leftPictogram: './assets/icons/icon_pin_accent.svg',
  },
];

export function contactChoices(): ListRegularGroup {
  const rightPictogram = './assets/icons/icon_arrow-right_dark.svg';
  // Each row is copied, so the shared constant stays as it is and every caller gets rows of its
  // own.
  return {
    dividerTitle: 'CONTACT-VELORA.HOW',
    rowsRegularData: CONTACT_CHOICES.map(row => ({ ...row, rightPictogram })),
  };
}

/** The scheduled meetings that are still to come, in the gateway's order. */
export function comingMeetingRows(meetings: readonly UserMeeting[], agencies: readonly IrdvAgency[]): RowRegularData[] {
  // A meeting that starts exactly now is no longer to come, as the comparison is strict. An
  // invalid date compares as false and drops out here, before `hour` would throw on it.
  return meetings
    .filter(({ meetingStatus, date }) => meetingStatus === MeetingStatus.scheduled && date > belgianNow())
    .map(({ id, date, subjectId, agenceId }) => {
      // A meeting whose agency is not in the list keeps its row, only without a name and address.
      const agency = agencies.find(one => one.id === agenceId);
      return meetingRow({
        id,
        agency: agency?.name ?? '',
        agencyDescription: agency?.address ?? '',
        subjectMeetingId: subjectId,
        date,
      });
    });
}

/** A subject or an agency that isn't known has no group. */
export function meetingDetailsGroups(details: MeetingDetails, subjectRow?: RowRegularData): ListRegularGroup[] {
  const { agency, agencyDescription, date } = details;
  // Gives a list of one group or of none, so that the spread below adds nothing for a missing row.
  // A row that is still loading has no text yet but keeps its group.
  const group = (dividerTitle: string, row?: RowRegularData) =>
    row?.text || row?.dataAreLoading ? [{ dividerTitle, rowsRegularData: [row] }] : [];
  // With an unknown agency the text is empty, and `group` leaves the first group out.
  const agencyRow = { text: escapeMarkup(agency), description: escapeMarkup(agencyDescription) };
  return [
    ...group('IRDV.RDV-DETAILS.DIVIDER-1', agencyRow),
    ...group('IRDV.RDV-DETAILS.DIVIDER-2', subjectRow),
    ...group('IRDV.RDV-DETAILS.DIVIDER-3', { text: day(date), description: hour(date) }),
  ];
}

/**
 * `trim` removes the space that is left when the name or the address is empty. The details in
 * `args` are passed on unescaped, because `meetingDetailsGroups` escapes them itself; doing it
 * twice would show "&amp;" on the screen.
 */
function meetingRow(details: MeetingDetails): RowRegularData {
  return {
    rowId: ContactHubRowId.CANCEL_RDV,
    text: day(details.date),
    description: escapeMarkup(`${details.agency} ${details.agencyDescription}`.trim()),
    leftPictogram: './assets/icons/icon_calendrier_accent.svg',
    rightInfo: hour(details.date),
    buttonAction: { action: ButtonAction.REDIRECTION, args: details },
  };
}

function day(date: Date): string {
  // Only the first character changes, so a date that begins with "jeudi" begins with "Jeudi".
  return DateUtils.formatDateToLongString(date).replace(/^./, letter => letter.toUpperCase());
}

function hour(date: Date): string {
  // The hour has no leading zero but the minutes do, as in "9:05".
  return format(date, 'H:mm');
}
