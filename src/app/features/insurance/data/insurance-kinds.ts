import { SmaCoverageType } from '@core/model/policy/sma-coverage-type';

/** An insurance as the member knows it, whatever its formula. */
interface InsuranceKind {
  /** The first one gives the kind its name. */
  types: readonly SmaCoverageType[];
  /** Translation keys of its name: in a row, as the title of a page, and inside a sentence. */
  header: string;
  title: string;
  lowerCase: string;
}

const HOSPITALIZATION: InsuranceKind = {
  types: [
    SmaCoverageType.hospitalizationBase,
    SmaCoverageType.hospitalizationPlena100,
    SmaCoverageType.hospitalizationPlena150,
    SmaCoverageType.hospitalizationPlena200,
  ],
  header: 'INSURANCE.HOSPITALIZATION-HEADER',
  title: 'PERSONAL-DATA.INSURANCE.HOSPITALIZATION.TITLE',
  lowerCase: 'PERSONAL-DATA.INSURANCE.HOSPITALIZATION_LOWER_CASE',
};

const COMPLEMENTARY: InsuranceKind = {
  types: [
    SmaCoverageType.complementaryHospitalization,
    SmaCoverageType.complementaryHospitalizationIndemnity1,
    SmaCoverageType.complementaryHospitalizationIndemnity2,
  ],
  header: 'INSURANCE.LCH-HEADER',
  title: 'PERSONAL-DATA.INSURANCE.LCH.TITLE',
  lowerCase: 'PERSONAL-DATA.INSURANCE.LCH_LOWER_CASE',
};

/** In the order in which the translation keys of combined insurances name them. */
const KINDS: readonly InsuranceKind[] = [
  HOSPITALIZATION,
  COMPLEMENTARY,
  {
    types: [SmaCoverageType.seriousIllness],
    header: 'INSURANCE.SERIOUSILLNESS-HEADER',
    title: 'PERSONAL-DATA.INSURANCE.ILLNESS.TITLE',
    lowerCase: 'PERSONAL-DATA.INSURANCE.ILLNESS_LOWER_CASE',
  },
  {
    types: [SmaCoverageType.dentalCoverage],
    header: 'INSURANCE.DENTAL-HEADER',
    title: 'PERSONAL-DATA.INSURANCE.DENTAL.TITLE',
    lowerCase: 'PERSONAL-DATA.INSURANCE.DENTAL_LOWER_CASE',
  },
];

export const HOSPITALIZATION_TYPES = HOSPITALIZATION.types;

export function kindOf(type: SmaCoverageType | undefined): InsuranceKind | undefined {
  return type && KINDS.find(({ types }) => types.includes(type));
}

export function isHospitalization(type: SmaCoverageType | undefined): boolean {
  return kindOf(type) === HOSPITALIZATION;
}

export function isComplementary(type: SmaCoverageType | undefined): boolean {
  return kindOf(type) === COMPLEMENTARY;
}

/** One name for several insurances, such as "hospitalizationBasedentalCoverage". */
function policyToCoverageName(coverages: readonly SmaCoverageType[]): string {
  return KINDS.filter(kind => coverages.some(type => kindOf(type) === kind))
    .map(({ types: [name] }) => name)
    .join('');
}

/** The translation key that names these insurances together. */
export function combinationLabel(coverages: readonly SmaCoverageType[]): string {
  const name = policyToCoverageName(coverages);
  return name ? `PAYMENT-HUB.INSURANCE-COMBINATION.${name}` : 'SHARED.INSURANCES';
}

/** The translation key of a formula's short name, such as "Plena 100". */
export function formulaLabel(type: SmaCoverageType): string {
  return `CONTRACT-INFORMATION.${type}`;
}
