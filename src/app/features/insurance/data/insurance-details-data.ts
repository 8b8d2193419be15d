import { ButtonAction, type ButtonActionData } from '@core/model/app/button-action';
import { CoverageStatus } from '@core/model/policy/coverage-status';
import { SmaCoverageType } from '@core/model/policy/sma-coverage-type';
import type { SmaInvoices } from '@core/model/policy/sma-invoices';
import { DateUtils } from '@core/rules/date-utils';
import type { Translate } from '@features/personal-data/data/translate';
import type { MemberContext } from '@shell/session/member-context-service';
import type { CoverBlockData } from '@ui/components/cover-block/cover-block-data';
import type { CtContactUsData } from '@ui/components/ct-contact-us/ct-contact-us-data';
import type { NavBarDetailsData } from '@ui/components/nav-bar-details/nav-bar-details-data';
import { stackOfType } from './advantage-stacks';
import { contractStartOf, isActiveStatus, isBehindWithPayment } from './coverage-cards';
import { isComplementary, isHospitalization, kindOf } from './insurance-kinds';
import { keyFor } from './insurance-viewpoint';
import { invoiceCard, subscriptionCard } from './payment-cards';
import type { CoverageCard, SmaAdvantage, SmaInsuranceDetails } from './sma-insurance-details';

export interface InsuranceDetailsData {
  navBarDetailsData: NavBarDetailsData;
  title: string;
  contractBlock?: CtContactUsData;
  paymentBlocks: CtContactUsData[];
  additionalInformationBlocks: CtContactUsData[];
  /** What the formula in its waiting period will add. */
  stageBasicAndPlenaAdvantages?: CoverBlockData;
  insuranceAdvantages?: CoverBlockData;
  complementaryAdvantages?: CoverBlockData;
}

/** All that the page knows about one insurance. */
export interface InsuranceFacts {
  context: MemberContext;
  card: CoverageCard;
  /** Only beside a hospitalisation insurance. */
  complementaryCard?: CoverageCard;
  invoices?: SmaInvoices;
  allAdvantages: SmaAdvantage[];
  /** The state, with its stacks filled for this insurance. */
  stacks: SmaInsuranceDetails;
  now: Date;
}

interface Situation {
  title: string;
  pictogram: string;
  header: string;
  complementHeader?: string;
}

const COVERED: Situation = {
  title: 'INSURANCE.COVER-TITULAR-TITLE',
  pictogram: './assets/icons/icon_check_accent.svg',
  header: 'INSURANCE.INSURANCE-ADVANTAGES.TITULAR-COVERED-AND-IN-ORDER-MAN',
  complementHeader: 'INSURANCE.COMPLEMENTARY-TITLE.TITULAR-COMPLEMENTARY-COVER-MAN',
};
const NOT_COVERED: Situation = {
  title: 'INSURANCE.NO-COVER-TITULAR-TITLE',
  pictogram: './assets/icons/icon_cross_dark.svg',
  header: 'INSURANCE.INSURANCE-ADVANTAGES.TITULAR-NOT-COVERED-MAN',
};
const NOT_IN_ORDER: Situation = {
  title: 'INSURANCE.NO-PAYMENT-TITULAR-TITLE',
  pictogram: './assets/icons/icon_info_primary.svg',
  header: 'INSURANCE.INSURANCE-ADVANTAGES.TITULAR-COVERED-AND-NOT-IN-ORDER-MAN',
};
const SITUATIONS: Readonly<Record<CoverageStatus, Situation>> = {
  [CoverageStatus.couvert]: COVERED,
  [CoverageStatus.preavis]: { ...COVERED, title: 'INSURANCE.RESILIATION-TITULAR-TITLE' },
  [CoverageStatus.stage_attente]: {
    title: COVERED.title,
    pictogram: './assets/icons/icon_hour_dark.svg',
    header: 'INSURANCE.INSURANCE-ADVANTAGES.TITULAR-STAGE-MAN',
    complementHeader: 'INSURANCE.COMPLEMENTARY-TITLE.TITULAR-NOT-YET-COMPLEMENTARY-COVER-MAN',
  },
  [CoverageStatus.inactif_moins_de_3ans]: NOT_COVERED,
  [CoverageStatus.inactif_plus_de_3ans_ou_Jamais]: NOT_COVERED,
};

const OPTION_NAMES: Partial<Record<SmaCoverageType, string>> = {
  [SmaCoverageType.hospitalizationPlena100]: ' (plena 100)',
  [SmaCoverageType.hospitalizationPlena150]: ' (plena 150)',
  [SmaCoverageType.hospitalizationPlena200]: ' (plena 200)',
};

const CONTRACT_BLOCK: CtContactUsData = {
  button: 'CONTACT-INFORMATION.SEE-CONTRACT',
  buttonType: 'C08D',
  buttonAction: { action: ButtonAction.REDIRECTION, redirection: 'CONTRACT-INFO' },
};

export function insuranceTypeOf({ currentCoverage }: CoverageCard): SmaCoverageType {
  return currentCoverage.type ?? SmaCoverageType.hospitalizationBase;
}

export function buildInsuranceDetails(facts: InsuranceFacts, translate: Translate): InsuranceDetailsData {
  const { context, card } = facts;
  const type = insuranceTypeOf(card);
  const header = isComplementary(type) ? undefined : kindOf(type)?.header;
  const insuranceName = header ? translate(header).toLowerCase() : '';
  return {
    navBarDetailsData: { title: header ?? '', defaultBackUrl: '/personal-data/details' },
    title: translate(keyFor(context, situationOf(card).title), { firstName: context.firstName, insuranceName }),
    contractBlock: isActiveStatus(card.status) ? CONTRACT_BLOCK : undefined,
    paymentBlocks: context.user.isTitular ? paymentBlocks(facts, insuranceName, translate) : [],
    additionalInformationBlocks: additionalInformationBlocks(facts, insuranceName, translate),
    ...advantageBlocks(facts, translate),
  };
}

/** A late payment counts for more than the status of the cover. */
function situationOf(card: CoverageCard | undefined, status = card?.status): Situation {
  if (isBehindWithPayment(card?.policy)) {
    return NOT_IN_ORDER;
  }
  return status ? SITUATIONS[status] : NOT_COVERED;
}

function paymentBlocks(facts: InsuranceFacts, insuranceName: string, translate: Translate): CtContactUsData[] {
  const { context, card, complementaryCard } = facts;
  const complementName = translate('INSURANCE.PAYMENT-CARD.ADDITIONAL-HOSPITALIZATION');
  return [
    isActiveStatus(card.status)
      ? invoiceCard(card, insuranceName, facts, translate)
      : subscriptionCard(context, insuranceName, translate),
    complementaryCard && invoiceCard(complementaryCard, complementName, facts, translate),
  ].filter(block => !!block);
}

function additionalInformationBlocks(
  { card, complementaryCard }: InsuranceFacts,
  insuranceName: string,
  translate: Translate,
): CtContactUsData[] {
  const waiting = (optioName = '') => translate('INSURANCE.ADDITIONAL-INFORMATION.STAGE.STAGE', { optioName });
  const insurance = translate('INSURANCE.ADDITIONAL-INFORMATION.STAGE.INSURANCE-TEXT') + insuranceName;
  const complement = translate('INSURANCE.ADDITIONAL-INFORMATION.STAGE.COMPLEMENT-TEXT');
  return [
    delayCard(card, insurance + waiting(OPTION_NAMES[insuranceTypeOf(card)]), translate),
    complementaryCard && delayCard(complementaryCard, waiting(complement), translate),
  ].filter(block => !!block);
}

/** Tells until when a waiting period or a notice period runs. */
function delayCard(card: CoverageCard, whatIsWaiting: string, translate: Translate): CtContactUsData | undefined {
  const button = { button: 'INSURANCE.ADDITIONAL-INFORMATION.DELAY', buttonType: 'C08C' } as const;
  const leadTo = (redirection: string): ButtonActionData => ({
    action: ButtonAction.REDIRECTION,
    redirection,
    args: card,
  });
  if (card.status === CoverageStatus.stage_attente) {
    const date = DateUtils.toNumericDate(contractStartOf(card.currentCoverage));
    return {
      pictogram: './assets/icons/icon_hour_dark.svg',
      pictoStyle: 'C04E',
      text: translate('INSURANCE.ADDITIONAL-INFORMATION.STAGE.COVERED', { date }),
      description: whatIsWaiting,
      ...button,
      buttonAction: leadTo('DELAY'),
    };
  }
  const endDate = DateUtils.toNumericDate(card.policy?.resiliation?.endDate);
  if (card.status === CoverageStatus.preavis && endDate) {
    return {
      pictogram: './assets/icons/icon_check_accent.svg',
      text: `${translate('SHARED.UNTIL-THE')} ${endDate}`,
      description: 'INSURANCE.ADDITIONAL-INFORMATION.COVERED',
      ...button,
      buttonAction: leadTo('PREAVIS'),
    };
  }
  return undefined;
}

function advantageBlocks(facts: InsuranceFacts, translate: Translate): Partial<InsuranceDetailsData> {
  const { context, card, complementaryCard, allAdvantages, stacks } = facts;
  const words = (key: string) => translate(keyFor(context, key), { firstName: context.firstName });
  const block = (advantages: SmaAdvantage[], status = card.status) => {
    const { header, pictogram } = situationOf(card, status);
    return coverBlock(words(header), pictogram, advantages);
  };
  const type = insuranceTypeOf(card);
  const own = stackOfType(stacks, type);
  if (!isHospitalization(type)) {
    return isComplementary(type) ? {} : { insuranceAdvantages: block(own) };
  }

  const { header, complementHeader = header, pictogram } = situationOf(complementaryCard);
  const introductions = allAdvantages.flatMap(
    ({ benefitId, general_submessage }) => (benefitId === 'title_lch' && general_submessage?.trim()) || [],
  );
  const meanwhile = stacks.stackStageBasicAndPlenaAdvantages;
  const hasFormulaInForce = meanwhile.length > 0;
  return {
    stageBasicAndPlenaAdvantages: hasFormulaInForce ? block(own, CoverageStatus.stage_attente) : undefined,
    insuranceAdvantages: hasFormulaInForce ? block(meanwhile, CoverageStatus.couvert) : block(own),
    complementaryAdvantages: coverBlock(
      [...introductions, words(complementHeader)].join(', '),
      pictogram,
      stacks.stackComplementaryAdvantages,
    ),
  };
}

function coverBlock(header: string, pictogram: string, advantages: SmaAdvantage[]): CoverBlockData | undefined {
  const covers = advantages.map(({ title, subtitle, general_message }) => ({
    text: title,
    description: subtitle || general_message || '',
    pictogram: title ? pictogram : undefined,
  }));
  return covers.length > 0 ? { header, covers, showAllButton: 'when-needed' } : undefined;
}
