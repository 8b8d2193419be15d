import { CoverageStatus } from '@core/model/policy/coverage-status';
import { FinancialStatement } from '@core/model/policy/financial-statement';
import { PolicyholderType } from '@core/model/policy/policyholder-type';
import { SmaCoverageType } from '@core/model/policy/sma-coverage-type';
import {
  PolicyStatus,
  type SmaCoverage,
  type SmaCoverageOption,
  type SmaPolicies,
  type SmaPolicy,
} from '@core/model/policy/sma-policies';
import { HOSPITALIZATION_TYPES } from './insurance-kinds';
import type { CoverageCard, CoverageSlots } from './sma-insurance-details';

interface Slot {
  field: keyof CoverageSlots;
  /** The first one is the type of the slot's placeholder. */
  types: readonly SmaCoverageType[];
  /** Analytics reports count by these exact texts, the misspelt one included. */
  label: string;
}

/** In the order in which the cards are shown. */
const SLOTS: readonly Slot[] = [
  {
    field: 'hospitalizationCoverageCard',
    types: HOSPITALIZATION_TYPES,
    label: 'Assurance Hospitalisation',
  },
  { field: 'dentalCoverageCard', types: [SmaCoverageType.dentalCoverage], label: 'Assurance Dentaire' },
  { field: 'seriousIllnessCoverageCard', types: [SmaCoverageType.seriousIllness], label: 'Assurance Maladies Graves' },
  {
    field: 'complementaryCoverageCard',
    types: [SmaCoverageType.complementaryHospitalization],
    label: 'Assurance Hospitaliation Complémentaire',
  },
];

const INSURED_HOLDERS: readonly (PolicyholderType | undefined)[] = [
  PolicyholderType.subscriber,
  PolicyholderType.subscriberDORV,
  PolicyholderType.beneficiary,
  PolicyholderType.beneficiaryDORV,
  PolicyholderType.forcedBeneficiary,
];

const STATUS_RANK: Readonly<Record<CoverageStatus, number>> = {
  [CoverageStatus.couvert]: 0,
  [CoverageStatus.preavis]: 0,
  [CoverageStatus.stage_attente]: 1,
  [CoverageStatus.inactif_moins_de_3ans]: 2,
  [CoverageStatus.inactif_plus_de_3ans_ou_Jamais]: 2,
};
const PLACEHOLDER_RANK = 3;

/** The first rule that fits counts. An option that fits none gives no card. */
function statusOfOption(policy: SmaPolicy, option: SmaCoverageOption, now: Date): CoverageStatus | undefined {
  const threeYearsAgo = new Date(now.getFullYear() - 3, now.getMonth(), now.getDate());
  const endDate = policy.resiliation?.endDate;
  const hasEndedRecently = isEarlier(threeYearsAgo, endDate);

  if (!isRunning(policy) || !INSURED_HOLDERS.includes(policy.policyholderType)) {
    return hasEndedRecently ? CoverageStatus.inactif_moins_de_3ans : CoverageStatus.inactif_plus_de_3ans_ou_Jamais;
  }
  if (option.covered) {
    const isEnding = isEarlier(now, endDate) || policy.status === PolicyStatus.closedInProgress;
    return isEnding ? CoverageStatus.preavis : CoverageStatus.couvert;
  }
  if (hasEndedRecently) {
    return CoverageStatus.inactif_moins_de_3ans;
  }
  if (isEarlier(endDate, threeYearsAgo)) {
    return CoverageStatus.inactif_plus_de_3ans_ou_Jamais;
  }
  const isWaiting = isEarlier(option.subscriptionDate, now) && isEarlier(now, option.contractStartDate);
  return isWaiting ? CoverageStatus.stage_attente : undefined;
}

/** Offers a card for every option of every policy, in the gateway's order. */
export function fillSlots(slots: CoverageSlots, policies: SmaPolicies | undefined, now: Date): void {
  for (const policy of policies?.policies ?? []) {
    for (const currentCoverage of policy.coverages ?? []) {
      for (const option of currentCoverage.options ?? []) {
        const status = statusOfOption(policy, option, now);
        if (status) {
          offerCard(slots, { policy, currentCoverage, status }, option, policies?.activePolicyNum);
        }
      }
    }
  }
}

/** Gives the card an empty slot, or that of a card which it supersedes. */
export function offerCard(
  slots: CoverageSlots,
  card: CoverageCard & { policy: SmaPolicy },
  option: SmaCoverageOption,
  activePolicyNum: string | null | undefined,
): void {
  const field = SLOTS.find(({ types }) => types.some(type => type === card.currentCoverage.type))?.field;
  if (!field) {
    return;
  }
  const held = slots[field];
  if (!held || supersedes(card, option, held, activePolicyNum)) {
    slots[field] = card;
  }
}

/** Always four cards, with a placeholder for each empty slot. */
export function cardsOf(slots: CoverageSlots): CoverageCard[] {
  return SLOTS.map(({ field, types: [type] }) => slots[field] ?? { currentCoverage: { type } });
}

/** Covered first, then waiting, then ended, then the placeholders. */
export function cardsByStatus(slots: CoverageSlots): CoverageCard[] {
  const rank = ({ status }: CoverageCard) => (status ? STATUS_RANK[status] : PLACEHOLDER_RANK);
  return cardsOf(slots).sort((one, other) => rank(one) - rank(other));
}

export function activeInsuranceLabels(slots: CoverageSlots): string[] {
  return SLOTS.filter(({ field }) => insuranceIsActive(slots[field]?.status)).map(({ label }) => label);
}

export function insuranceIsActive(status: CoverageStatus | null | undefined): boolean {
  return [CoverageStatus.couvert, CoverageStatus.preavis, CoverageStatus.stage_attente].some(one => one === status);
}

export function insuranceFinancialStatementIsNotInOrder(policy: SmaPolicy | null | undefined): boolean {
  const statement = policy?.financialStatement;
  return statement === FinancialStatement.reminder || statement === FinancialStatement.formalNotice;
}

/** Late payments endanger the insurance. One that has ended cannot be lost any more. */
export function isInDanger({ policy, status }: CoverageCard): boolean {
  return insuranceIsActive(status) && insuranceFinancialStatementIsNotInOrder(policy);
}

/** The start of the latest option that has one. */
export function defineContractStartDate(coverage: SmaCoverage | null | undefined): Date | undefined {
  return coverage?.options?.filter(({ contractStartDate }) => contractStartDate).at(-1)?.contractStartDate;
}

export function isActivePolicy({ policyNum, status }: SmaPolicy, activePolicyNum: string | null | undefined): boolean {
  return (policyNum ?? null) === (activePolicyNum ?? null) && status !== PolicyStatus.closed;
}

/**
 * An insurance that the member has wins over one that they only pay for, have asked for or have lost. Of two others, the
 * second wins if it is the next option of the same policy, or if it belongs to the household's active policy and is running
 * or has a more recent option.
 */
function supersedes(
  { policy, status }: CoverageCard & { policy: SmaPolicy },
  option: SmaCoverageOption,
  held: CoverageCard,
  activePolicyNum: string | null | undefined,
): boolean {
  const isActive = insuranceIsActive(status);
  if (isActive !== insuranceIsActive(held.status)) {
    return isActive;
  }
  return (
    policy === held.policy ||
    (isActivePolicy(policy, activePolicyNum) &&
      (held.currentCoverage.options ?? []).some(
        ({ subscriptionDate, contractStartDate }) =>
          isRunning(policy) ||
          isEarlier(subscriptionDate, option.subscriptionDate) ||
          isEarlier(contractStartDate, option.contractStartDate),
      ))
  );
}

function isRunning({ status }: SmaPolicy): boolean {
  return status === PolicyStatus.open || status === PolicyStatus.closedInProgress;
}

/** False when either date is missing. */
function isEarlier(date: Date | undefined, other: Date | undefined): boolean {
  return !!date && !!other && date < other;
}
