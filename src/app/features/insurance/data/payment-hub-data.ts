/*
 * Builds the hub page that tells a family what an unpaid or paid contract means for its cover. The
 * financial statement is first narrowed to a status that has its own title, pictogram and verbs.
 * Each group of beneficiaries in the contract then becomes a block, with a sentence naming the
 * people as its header and their coverages as its rows. The title part can be built alone, before
 * the contract is known.
 */
import { ButtonAction, type ButtonActionData } from '@core/model/app/button-action';
import type { MemberData } from '@core/model/member/member-data';
import type {
  BeneficiariesCoveragesAssociation,
  BeneficiariesCoveragesByContract,
  SmaBeneficiary,
} from '@core/model/policy/beneficiaries-coverages';
import { FinancialStatement } from '@core/model/policy/financial-statement';
import { belgianNow } from '@core/rules/belgian-time';
import { titleCase } from '@core/rules/title-case';
import type { CoverBlockData, CoverItem } from '@ui/components/cover-block/cover-block-data';
import type { NavBarDetailsData } from '@ui/components/nav-bar-details/nav-bar-details-data';
import type { ScrollDownButtonData } from '@ui/components/scroll-down-button/scroll-down-button-data';
import type { Translate } from '@ui/translate';
import { kindOf } from './insurance-kinds';
import { daysUntil, toCents } from './invoice-rules';

/**
 * Leaving out unknown guarantees that SITUATIONS has an entry for the status, so lookups need no
 * fallback. Use hubStatusOf to get from a raw statement to this type.
 */
export type HubStatus = Exclude<FinancialStatement, FinancialStatement.unknown>;

export interface HubPeopleSuffixesData {
  navBarDetailsData: NavBarDetailsData;
  title: string;
  subtitle?: string;
  coverBlocks: CoverBlockData[];
  scrollDownButtonData?: ScrollDownButtonData | null;
  /** The read has failed, and one line says so. */
  isUnavailable?: boolean;
}

export interface HubRow extends CoverItem {
  buttonAction?: ButtonActionData;
}

/**
 * Reminder and formal notice share these and differ in their title. The verb must agree with the
 * number of people named in the header.
 */
const AT_RISK = {
  pictogram: './assets/icons/icon_hour_primary.svg',
  verbForOne: 'HUB-PEOPLE-SUFFIXES.LOSES',
  verbForSeveral: 'HUB-PEOPLE-SUFFIXES.LOSE',
};
const SITUATIONS = {
  [FinancialStatement.inOrder]: {
    title: 'HUB-PEOPLE-SUFFIXES.IN-ORDER-TITLE',
    pictogram: './assets/icons/icon_couvert-full_accent.svg',
    verbForOne: 'HUB-PEOPLE-SUFFIXES.BENEFITS',
    verbForSeveral: 'HUB-PEOPLE-SUFFIXES.BENEFIT',
  },
  [FinancialStatement.reminder]: { title: 'HUB-PEOPLE-SUFFIXES.REMINDER-TITLE', ...AT_RISK },
  [FinancialStatement.formalNotice]: { title: 'HUB-PEOPLE-SUFFIXES.FORMAL-NOTICE-TITLE', ...AT_RISK },
};

export function hubStatusOf(statement: FinancialStatement): HubStatus {
  // An unknown statement is shown as in order, so it raises no alarm.
  return statement === FinancialStatement.unknown ? FinancialStatement.inOrder : statement;
}

export function hasSomethingToPay(
  contract: BeneficiariesCoveragesByContract | undefined,
): contract is BeneficiariesCoveragesByContract {
  // A missing or unreadable amount counts as 0 cents and so as nothing to pay; 0.004 also rounds
  // to 0, while 0.01 is 1 cent and passes. Once this holds, the compiler lets the caller use the
  // contract without a check for undefined.
  return (
    !!contract?.policyNum && toCents(contract.waitingAmount) > 0 && !!contract.beneficiariesCoveragesAssociation?.length
  );
}

/** The member comes first, then the dependants in the gateway's order. People outside the family have no name. */
export function getPeopleFullName(beneficiaries: SmaBeneficiary[], user: MemberData): string[] {
  const isInsured = beneficiaries.some(({ niss }) => niss === user.userId);
  // Going through the beneficiaries, not the dependants, keeps the gateway's order. A number that
  // matches no dependant adds nothing, which also skips the member, who is put in front below.
  const dependants = beneficiaries.flatMap(({ niss }) => user.dependentMembers.filter(one => one.userId === niss));
  return (isInsured ? [user, ...dependants] : dependants).map(displayName);
}

export function initHubPeopleSuffixesTemplateData(status: HubStatus): HubPeopleSuffixesData {
  // The blocks start empty; buildHub spreads this object and replaces them.
  return {
    navBarDetailsData: { title: 'HUB-PEOPLE-SUFFIXES.HEADER', defaultBackUrl: '/home' },
    title: SITUATIONS[status].title,
    coverBlocks: [],
  };
}

export function buildHub(
  status: HubStatus,
  contract: BeneficiariesCoveragesByContract,
  user: MemberData,
  translate: Translate,
  now = belgianNow(),
): HubPeopleSuffixesData {
  // Days count for a formal notice alone. A missing deadline gives 0 and a passed one a negative
  // number, and both leave out the subtitle, as does a deadline that falls today.
  const days = status === FinancialStatement.formalNotice ? (daysUntil(contract.deadline, now) ?? 0) : 0;
  return {
    ...initHubPeopleSuffixesTemplateData(status),
    subtitle: days > 0 ? translate('HUB-PEOPLE-SUFFIXES.SUBTITLE', { days }) : undefined,
    coverBlocks: groupsOf(contract).map(group => ({
      header: headerOf(group, status, user, translate),
      covers: rowsOf(group, status),
    })),
  };
}

function groupsOf(contract: BeneficiariesCoveragesByContract): BeneficiariesCoveragesAssociation[] {
  // A group without beneficiaries must go, because headerOf would otherwise name the member as the
  // person covered.
  return (contract.beneficiariesCoveragesAssociation ?? []).filter(({ beneficiaries }) => beneficiaries.length > 0);
}

function headerOf(group: BeneficiariesCoveragesAssociation, status: HubStatus, user: MemberData, translate: Translate) {
  const names = getPeopleFullName(group.beneficiaries, user);
  const { verbForOne, verbForSeveral } = SITUATIONS[status];
  // One name takes the singular verb. If no beneficiary belongs to the family, the list is empty
  // and the member's own name stands in.
  if (names.length < 2) {
    return `${names.at(0) ?? displayName(user)} ${translate(verbForOne)}`;
  }
  // With three names, the first two are joined by a comma and the last goes into the "and" text:
  // "A, B" and "C".
  const people = translate('SHARED.AND', { first: names.slice(0, -1).join(', '), second: names.at(-1) });
  return `${people} ${translate(verbForSeveral)}`;
}

function rowsOf({ beneficiaries, coverageSuffix }: BeneficiariesCoveragesAssociation, status: HubStatus): HubRow[] {
  // Entries without a coverage give no row. The tap hands over the coverage together with all
  // beneficiaries of the group, not one person.
  return coverageSuffix
    .filter(({ coverage }) => coverage)
    .map(({ coverage: coverageType }) => ({
      text: kindOf(coverageType)?.header,
      pictogram: SITUATIONS[status].pictogram,
      buttonAction: { action: ButtonAction.REDIRECTION, args: { coverageType, beneficiaries } },
    }));
}

/** "Léa M.", or the whole last name if that is all the fund knows. */
function displayName({ firstName, lastName }: MemberData): string {
  // The initial is read after both names are known to be filled, so lastName[0] exists. A first
  // name without a last name stands alone.
  return titleCase(firstName && lastName ? `${firstName} ${lastName[0]}.` : firstName || lastName);
}
