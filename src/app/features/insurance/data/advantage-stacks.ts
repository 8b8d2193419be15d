import { CoverageStatus } from '@core/model/policy/coverage-status';
import { SmaCoverageType, getSmaCoveragesEnum } from '@core/model/policy/sma-coverage-type';
import { type SmaCoverageOption, SmaOptionName } from '@core/model/policy/sma-policies';
import { type Dto, numberOrNull, textOrAbsent, textsOf } from '@core/model/readers';
import { isComplementary, isHospitalization } from './insurance-kinds';
import type { SmaAdvantage, SmaInsuranceDetails } from './sma-insurance-details';

/** Only the base formula lists these two, because every higher formula has a better advantage in their place. */
const BASE_ONLY = ['hospiCommonRoom', 'baseHospiFullPeramedicRefund'];

const FORMULA_OF_OPTION: Partial<Record<SmaOptionName, SmaCoverageType>> = {
  [SmaOptionName.base]: SmaCoverageType.hospitalizationBase,
  [SmaOptionName.plena100]: SmaCoverageType.hospitalizationPlena100,
  [SmaOptionName.plena150]: SmaCoverageType.hospitalizationPlena150,
  [SmaOptionName.plena200]: SmaCoverageType.hospitalizationPlena200,
};

/** The advantages of one insurance. The title, when there is one, is also the last entry. */
type Stack = [entries: SmaAdvantage[], title: SmaAdvantage | undefined];

export function advantageOf(document: Dto): SmaAdvantage {
  return {
    benefitId: textOrAbsent(document.benefitId) ?? '',
    category: textsOf(document.category).flatMap(text => getSmaCoveragesEnum(text) ?? []),
    title: textOrAbsent(document.title) ?? '',
    subtitle: textOrAbsent(document.subtitle),
    general_message: textOrAbsent(document.general_message),
    general_submessage: textOrAbsent(document.general_submessage),
    position: numberOrNull(document.position) ?? undefined,
  };
}

export function isTitleAdvantage({ benefitId }: SmaAdvantage): boolean {
  return benefitId.includes('title');
}

/** Sorts in place. An advantage without a position comes last. */
function sortArrayAdvantagesByPosition(advantages: SmaAdvantage[]): SmaAdvantage[] {
  const rank = ({ position }: SmaAdvantage) => (Number.isFinite(position) ? position! : Number.MAX_SAFE_INTEGER);
  return advantages.sort((one, other) => rank(one) - rank(other));
}

/** Fills the stack of the formula, that of the formula in force during a waiting period, and that of the complement. */
export function fillHospitalStacks(
  details: SmaInsuranceDetails,
  advantages: readonly SmaAdvantage[],
  type: SmaCoverageType | undefined,
  status: CoverageStatus | undefined,
  options: readonly SmaCoverageOption[] = [],
): void {
  const inForce = status === CoverageStatus.stage_attente ? optionsInForce(options) : [];
  details.actualOption = inForce.at(-1) ?? details.actualOption;
  const formulaInForce = inForce.flatMap(({ name }) => (name && FORMULA_OF_OPTION[name]) ?? []).at(-1);

  const candidates = type ? advantages : [];
  const isBaseOnly = ({ benefitId }: SmaAdvantage) => BASE_ONLY.includes(benefitId);
  const baseOnly =
    type === SmaCoverageType.hospitalizationBase ? listedUnder(candidates.filter(isBaseOnly), isHospitalization) : [];
  const others = candidates.filter(advantage => !baseOnly.includes(advantage));
  const own = listedUnder(others, one => one === type && isHospitalization(one)).filter(one => !isBaseOnly(one));
  const meanwhile = listedUnder(others, one => one === formulaInForce);
  const complement = listedUnder(candidates, one => one === SmaCoverageType.complementaryHospitalization);

  const isOnlyOwn = (advantage: SmaAdvantage) => isTitleAdvantage(advantage) || !meanwhile.includes(advantage);
  [details.stackBasicAndPlenaAdvantages, details.titleHospitalAdvantages] = stackOf(
    sortArrayAdvantagesByPosition([...baseOnly, ...own.filter(one => !one.general_message && isOnlyOwn(one))]),
    own.filter(one => one.general_message),
  );
  [details.stackStageBasicAndPlenaAdvantages, details.titleStageHospitalAdvantages] = sortedStackOf(meanwhile);
  [details.stackComplementaryAdvantages, details.titleComplementaryAdvantages] = sortedStackOf(complement);
}

/** For the dental and the serious-illness insurance, which keep the order of the collection. */
export function plainStackOf(advantages: readonly SmaAdvantage[], type: SmaCoverageType, titleId: string): Stack {
  const titles = advantages.filter(({ benefitId, general_message }) => benefitId === titleId && general_message);
  const entries = advantages.filter(advantage => advantage.title && !titles.includes(advantage));
  return stackOf(
    listedUnder(entries, one => one === type),
    titles,
  );
}

/** The stack that was filled last for this insurance. */
export function stackOfType(details: SmaInsuranceDetails, type: SmaCoverageType | undefined): SmaAdvantage[] {
  if (isHospitalization(type)) {
    return details.stackBasicAndPlenaAdvantages;
  }
  if (isComplementary(type)) {
    return details.stackComplementaryAdvantages;
  }
  if (type === SmaCoverageType.dentalCoverage) {
    return details.stackDentalAdvantages;
  }
  return type === SmaCoverageType.seriousIllness ? details.stackSeriousIllnessAdvantages : [];
}

/** The covered options that were subscribed no later than the last one. */
function optionsInForce(options: readonly SmaCoverageOption[]): SmaCoverageOption[] {
  const limit = options.at(-1)?.subscriptionDate;
  return options.filter(
    ({ covered, subscriptionDate }) => covered && limit && subscriptionDate && subscriptionDate <= limit,
  );
}

/** An advantage is taken once for each of its categories that is wanted. */
function listedUnder(advantages: readonly SmaAdvantage[], isWanted: (type: SmaCoverageType) => boolean) {
  return advantages.flatMap(advantage => advantage.category.filter(isWanted).map(() => advantage));
}

function sortedStackOf(advantages: SmaAdvantage[]): Stack {
  return stackOf(
    sortArrayAdvantagesByPosition(advantages.filter(one => !isTitleAdvantage(one))),
    advantages.filter(isTitleAdvantage),
  );
}

function stackOf(entries: SmaAdvantage[], titles: SmaAdvantage[]): Stack {
  return [[...entries, ...titles.slice(-1)], titles.at(-1)];
}
