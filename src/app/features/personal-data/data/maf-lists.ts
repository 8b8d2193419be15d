/*
 * Builds the data for the MAF list screens: the years to choose from, the figures of one person
 * with the household below, and the amounts per household member. The details and distribution
 * lists both get their members from householdRows, which fixes order and names, and pass it a
 * callback for the rest of the row. Most texts are translation keys; text is translated here where
 * it must be compared or formatted first. Apart from the current date, the results depend on the
 * arguments alone.
 */
import { ButtonAction } from '@core/model/app/button-action';
import {
  MafCeilingType,
  type MafDetails,
  MafManagementType,
  MafMemberType,
  type MafPerson,
} from '@core/model/maf/maf-details';
import { belgianNow } from '@core/rules/belgian-time';
import { NumberUtils } from '@core/rules/number-utils';
import { titleCase } from '@core/rules/title-case';
import type { NavBarDetailsData } from '@ui/components/nav-bar-details/nav-bar-details-data';
import type { RowLargeData } from '@ui/components/row-large/row-large-data';
import type { ListLargeData } from '@ui/templates/list-large/list-large-data';
import type { Translate } from '@ui/translate';
import { hasReachedCeiling } from './maf-timeline';

const ARROW = './assets/icons/icon_arrow-right_dark.svg';
const PERSON = './assets/icons/icon_me_accent.svg';
const SPENDING_LIMIT_PAGE = '/personal-data/maf/spending-limit';

export const HISTORY_HEADER = { title: 'HISTORY-MAF.HEADER', defaultBackUrl: SPENDING_LIMIT_PAGE };

/**
 * The record is partial: a type without an entry has no text, and ceilingTypeText then gives
 * undefined.
 */
const CEILING_TYPES: Partial<Record<MafCeilingType, string>> = {
  [MafCeilingType.Revenus]: 'MAF-DETAILS.THIRD-ARRAY.REVENU',
  [MafCeilingType.Children]: 'MAF-DETAILS.THIRD-ARRAY.CHILD',
  [MafCeilingType.Chronique]: 'MAF-DETAILS.THIRD-ARRAY.CHRONIQUE',
  [MafCeilingType.Social]: 'MAF-DETAILS.THIRD-ARRAY.SOCIAL',
};

const MANAGED_ELSEWHERE = { text: 'MAF-DETAILS.OTHER-OA', pictogram: './assets/icons/icon_info_accent.svg' };

/**
 * It takes the navigation bar from the caller, so an empty screen keeps its own title and way
 * back.
 */
export function noMafList(navBarDetailsData: NavBarDetailsData): ListLargeData {
  return {
    navBarDetailsData,
    noListTitle: 'SHARED.NO-MAF',
    noListTitleIsCentered: true,
    noListPictogram: './assets/icons/icon_cross_dark.svg',
  };
}

/**
 * Offers three years, newest first: 2026 gives 2026, 2025 and 2024. The year travels as a number
 * in the action's args, and the current one moves to the description because its label says "this
 * year".
 */
export function mafHistoryList(currentYear: number): ListLargeData {
  const rowsLargeData = [currentYear, currentYear - 1, currentYear - 2].map(year => ({
    ...(year === currentYear ? { label: 'SHARED.THIS-YEAR', description: String(year) } : { label: String(year) }),
    rightPictogram: ARROW,
    buttonAction: { action: ButtonAction.REDIRECTION, args: year },
  }));
  return {
    navBarDetailsData: HISTORY_HEADER,
    listLargeGroupItem: [{ dividerTitle: 'HISTORY-MAF.MAF-DETAIL', rowsLargeData }],
  };
}

/** `userNiss` is the signed-in user's, whose row says "Moi". */
export function mafDetailsList(
  details: MafDetails,
  person: MafPerson,
  userNiss: string | undefined,
  translate: Translate,
): ListLargeData {
  // The total row is kept out of the informative mapping, since it is the one row here that leads
  // on to the distribution page.
  const figures = {
    dividerTitle: 'SHARED.DETAIL',
    smallText: person.access ? 'MAF-DETAILS.NOTE' : undefined,
    rowsLargeData: [totalRow(person), ...figureRows(person, details.selectedYear, translate).map(informative)],
  };
  // A member whose ceiling type has no text gets no description at all, rather than a sentence
  // with a gap in it.
  const household = householdRows(details, translate, member => ({
    description: ceilingTypeText(member, translate) && 'MAF-DETAILS.THIRD-ARRAY.MAF-TYPE',
    descriptionTranslateParams: { MAFType: ceilingTypeText(member, translate) },
    leftPictogram:
      member.typeOfCeiling === MafCeilingType.Children ? './assets/icons/icon_maternite_accent.svg' : PERSON,
    rightSmallText: member.niss === userNiss ? 'SHARED.ME' : undefined,
  })).map(informative);
  // With no household rows the second group is left out, so its divider does not stand above
  // nothing.
  return {
    navBarDetailsData: { title: 'MAF-DETAILS.HEADER', defaultBackUrl: SPENDING_LIMIT_PAGE },
    informationText:
      details.typeOfMafManagement === MafManagementType.ManageOutsideVelora ? MANAGED_ELSEWHERE : undefined,
    listLargeGroupItem:
      household.length > 0
        ? [figures, { dividerTitle: 'MAF-DETAILS.SECOND-ARRAY.FOR', rowsLargeData: household }]
        : [figures],
  };
}

export function mafDistributionList(details: MafDetails | null, isSelf: boolean, translate: Translate): ListLargeData {
  // This is built before the check for details, so that the empty screen and the filled one share
  // the same title and back address.
  const navBarDetailsData = {
    title: isSelf ? 'MAF-DISTRIBUTION.HEADER-TITULAR' : 'MAF-DISTRIBUTION.HEADER-PACH',
    defaultBackUrl: '/personal-data/maf/maf-details',
  };
  if (!details) {
    return noMafList(navBarDetailsData);
  }
  const rowsLargeData = householdRows(details, translate, member => ({ leftPictogram: PERSON, ...shareOf(member) }));
  return {
    navBarDetailsData,
    smallText: 'MAF-DISTRIBUTION.INFO',
    listLargeGroupItem: [{ dividerTitle: 'MAF-DISTRIBUTION.DIVIDER', rowsLargeData }],
  };
}

/** A ceiling of 0 is none yet, but a counter of 0 is one. */
function totalRow(person: MafPerson): RowLargeData {
  const { actualSubtotal, ceiling, counter, access } = person;
  // A total of 0 is turned into null before formatting, so it shows the same way as a missing one.
  const row = {
    label: 'MAF-DETAILS.FIRST-ARRAY.TOTAL',
    rightText: NumberUtils.toPlainAmount(actualSubtotal || null),
    rightPictogram: ARROW,
    buttonAction: { action: ButtonAction.REDIRECTION, redirection: '/personal-data/maf/maf-distribution' },
  };
  // Null and 0 are both caught here, which also keeps percentOf from dividing by zero. With 20
  // paid and a ceiling of 0, the row shows just the total.
  if (!actualSubtotal || !ceiling) {
    return row;
  }
  const share = `${NumberUtils.toPlainAmount(actualSubtotal)} / ${NumberUtils.toPlainAmount(ceiling)}`;
  // The note is for someone who has reached the ceiling but has no access yet, for example 600 of
  // 450 with access false.
  const note = !access && hasReachedCeiling(person) ? 'MAF-DETAILS.FIRST-ARRAY.NOT-YET-ACCESS' : undefined;
  // The test is for null and not for any falsy value: 225 of 450 with a counter of 0 must still
  // draw a bar at 50.
  if (counter === null) {
    // A row draws its second line only with a progress bar, so these texts go under its label.
    return { ...row, text: share, description: note };
  }
  return {
    ...row,
    progressBar: percentOf(actualSubtotal, ceiling),
    secondRowRightSmallText: share,
    smallDescriptionProgressBar: note,
  };
}

/** Whole cents keep floating point from turning 29 % into 28 %. */
function percentOf(amount: number, ceiling: number): number {
  // For 130.50 of 450 this is 13050 * 100 / 45000 = 29, where 130.5 / 450 * 100 falls just short
  // of 29 and would be cut to 28. Truncating instead of rounding keeps 449.99 of 450 at 99, so the
  // bar is not full before the ceiling is reached. Amounts above the ceiling stop at 100. The
  // ceiling must not be 0.
  return amount > ceiling ? 100 : Math.trunc((Math.round(amount * 100) * 100) / Math.round(ceiling * 100));
}

function figureRows(person: MafPerson, year: number | null, translate: Translate): RowLargeData[] {
  // Access counts as passed even when the amounts are missing or below the ceiling.
  const isPassed = person.access || hasReachedCeiling(person);
  const rows = [
    {
      label: isPassed ? 'MAF-DETAILS.FIRST-ARRAY.ROOF' : 'MAF-DETAILS.FIRST-ARRAY.ROOF-TO-REACH-TITLE',
      description: ceilingNote(person.ceiling, isPassed, year),
      rightText: NumberUtils.toPlainAmount(person.ceiling || null),
    },
    { label: 'MAF-DETAILS.FIRST-ARRAY.YEAR', rightText: String(year ?? '') },
    { label: 'MAF-DETAILS.FIRST-ARRAY.REFUNDED', rightText: NumberUtils.toPlainAmount(person.alreadyPaidback) },
    { label: 'MAF-DETAILS.FIRST-ARRAY.TO-REFUND', rightText: NumberUtils.toPlainAmount(person.payback) },
  ];
  const type = { label: 'SHARED.MAF-TYPE', rightText: titleCase(ceilingTypeText(person, translate)) };
  // The row disappears for the type None alone. Another type without a text keeps its row, with an
  // empty value.
  return person.typeOfCeiling === MafCeilingType.None ? rows : [...rows, type];
}

function ceilingNote(ceiling: number | null, isPassed: boolean, year: number | null): string | undefined {
  // The year is compared with the Belgian date, not that of the device's time zone. In the current
  // year the note says that a ceiling is still to be calculated, so it shows only while there is
  // none. In another year, or with no year, it says that the ceiling was not reached: 449 of 450
  // gets the note, 450 of 450 does not.
  if (year === belgianNow().getFullYear()) {
    return ceiling ? undefined : 'MAF-DETAILS.FIRST-ARRAY.ROOF-TO-REACH-DESCRIPTION';
  }
  return isPassed ? undefined : 'MAF-DETAILS.FIRST-ARRAY.ROOF-NOT-REACHED-DESCRIPTION';
}

function ceilingTypeText({ typeOfCeiling }: MafPerson, translate: Translate): string | undefined {
  const key = CEILING_TYPES[typeOfCeiling];
  // The check on the key keeps undefined from being passed to translate.
  return key && translate(key);
}

/** The amounts of people outside the member's own file are confidential. */
function shareOf({ typeOfMafMember, counter }: MafPerson): RowLargeData {
  // Only this one type shows its counter. Any other value, a missing one included, falls through
  // to the hidden amount, so a new type stays hidden until it is added here.
  if (typeOfMafMember === MafMemberType.MafMember) {
    return { rightSmallText: NumberUtils.toPlainAmount(counter) };
  }
  const isAffiliate = typeOfMafMember === MafMemberType.internalOtherMafMember;
  return {
    description: isAffiliate ? 'SHARED.VELORA-AFFILIATE' : 'SHARED.NO-VELORA-AFFILIATE',
    rightSmallText: 'MAF-DISTRIBUTION.NO-AMOUNT-AVAILABLE',
  };
}

/** Titulars stand at the top, the last one of the answer first. */
function householdRows(
  { persons }: MafDetails,
  translate: Translate,
  rest: (member: MafPerson) => RowLargeData,
): RowLargeData[] {
  // Unnamed members are recognised by comparing their name with this translation, ignoring case.
  // Rewording the translation so that it differs from the name in the answer would stop the
  // replacement of the label.
  const hiddenName = translate('MAF-DETAILS.OTHER-FAMILY-MEMBER').toLocaleUpperCase();
  // The filter makes a new array, so reversing it leaves the order of the details untouched.
  // Titulars A and B come out as B, A, followed by the others in the order of the answer.
  const titulars = persons.filter(({ titular }) => titular).reverse();
  // The caller's part is spread last, so a label or rowId in it would win over the ones set here.
  return [...titulars, ...persons.filter(({ titular }) => !titular)].map(member => ({
    rowId: member.niss ?? undefined,
    label: member.name?.toLocaleUpperCase() === hiddenName ? 'SHARED.OTHER-HOUSEHOLD-MEMBER' : titleCase(member.name),
    ...rest(member),
  }));
}

function informative(row: RowLargeData): RowLargeData {
  return { ...row, isNotTappable: true };
}
