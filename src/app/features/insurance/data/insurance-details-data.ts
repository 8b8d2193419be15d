/*
 * Turns the facts about one insurance into the data of its details page, already translated where
 * a name or a date has to be filled in. The cover status, overruled by a payment problem, selects
 * a situation, and that situation supplies the title, the headers and the pictograms, so the
 * blocks agree with each other. Payment, delay and advantage blocks are then worked out separately
 * from the same facts. The advantage stacks must be filled for this insurance beforehand, because
 * they are only read here. A block with nothing to say is undefined or left out of its list.
 */
import { ButtonAction, type ButtonActionData } from '@core/model/app/button-action';
import { CoverageStatus } from '@core/model/policy/coverage-status';
import { SmaCoverageType } from '@core/model/policy/sma-coverage-type';
import type { SmaInvoices } from '@core/model/policy/sma-invoices';
import { DateUtils } from '@core/rules/date-utils';
import type { MemberContext } from '@shell/session/member-context-service';
import type { CoverBlockData } from '@ui/components/cover-block/cover-block-data';
import type { CtContactUsData } from '@ui/components/ct-contact-us/ct-contact-us-data';
import type { NavBarDetailsData } from '@ui/components/nav-bar-details/nav-bar-details-data';
import type { Translate } from '@ui/translate';
import { stackOfType } from './advantage-stacks';
import { defineContractStartDate, insuranceIsActive, isInDanger } from './coverage-cards';
import { isComplementary, isHospitalization, kindOf } from './insurance-kinds';
import { keyFor } from './insurance-viewpoint';
import { managePaymentBlocks, subscriptionCard } from './payment-cards';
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
  allSmaAdvantages: SmaAdvantage[];
  /** The state, with its stacks filled for this insurance. */
  stacks: SmaInsuranceDetails;
  now: Date;
}

/**
 * Holds translation keys, not texts. Without a complementHeader, the block of the complement falls
 * back on header.
 */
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
/**
 * Stands outside the table by status, because it follows from the payments and can apply to a
 * member whose cover is active or still waiting.
 */
const NOT_IN_ORDER: Situation = {
  title: 'INSURANCE.NO-PAYMENT-TITULAR-TITLE',
  pictogram: './assets/icons/icon_info_primary.svg',
  header: 'INSURANCE.INSURANCE-ADVANTAGES.TITULAR-COVERED-AND-NOT-IN-ORDER-MAN',
};
/**
 * The Record type makes the compiler demand an entry for each status. Notice keeps the look of
 * full cover, as the member is still insured, and differs in its title alone; that title must come
 * after the spread or it would be overwritten.
 */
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

/**
 * The leading space is part of the value, since the name is glued into a sentence. Types that are
 * absent here add nothing.
 */
const OPTION_NAMES: Partial<Record<SmaCoverageType, string>> = {
  [SmaCoverageType.hospitalizationPlena100]: ' (plena 100)',
  [SmaCoverageType.hospitalizationPlena150]: ' (plena 150)',
  [SmaCoverageType.hospitalizationPlena200]: ' (plena 200)',
};

/**
 * One object shared by all pages with an active insurance, so changing it in place would show up
 * on the others.
 */
const CONTRACT_BLOCK: CtContactUsData = {
  button: 'CONTACT-INFORMATION.SEE-CONTRACT',
  buttonType: 'C08D',
  buttonAction: { action: ButtonAction.REDIRECTION, redirection: 'CONTRACT-INFO' },
};

export function insuranceTypeOf({ currentCoverage }: CoverageCard): SmaCoverageType {
  // A coverage without a type counts as basic hospitalisation. The page then also gets the block
  // of the complement, which depends on this type.
  return currentCoverage.type ?? SmaCoverageType.hospitalizationBase;
}

export function buildInsuranceDetails(facts: InsuranceFacts, translate: Translate): InsuranceDetailsData {
  const type = insuranceTypeOf(facts.card);
  // A complementary insurance gets no name of its own here, so the page title is empty and the
  // sentences receive an empty insuranceName. The same happens for a type that belongs to no known
  // kind.
  const header = isComplementary(type) ? undefined : kindOf(type)?.header;
  const insuranceName = header ? translate(header).toLowerCase() : '';
  return {
    navBarDetailsData: { title: header ?? '', defaultBackUrl: '/personal-data/details' },
    title: defineTemplateTitle(facts, insuranceName, translate),
    contractBlock: initContractInformations(facts.card),
    paymentBlocks: initPaymentBlocks(facts, insuranceName, translate),
    additionalInformationBlocks: manageAdditionalInformationBlock(facts, insuranceName, translate),
    stageBasicAndPlenaAdvantages: completeStageAdvantagesCoverBlock(facts, translate),
    insuranceAdvantages: completeAdvantagesCoverBlock(facts, translate),
    complementaryAdvantages: completeComplementaryCoverBlock(facts, translate),
  };
}

function defineTemplateTitle({ context, card }: InsuranceFacts, insuranceName: string, translate: Translate): string {
  return translate(keyFor(context, situationOf(card).title), { firstName: context.firstName, insuranceName });
}

function initContractInformations({ status: insuranceStatus }: CoverageCard): CtContactUsData | undefined {
  return insuranceIsActive(insuranceStatus) ? CONTRACT_BLOCK : undefined;
}

/** A late payment counts for more than the status of the cover. */
function situationOf(card: CoverageCard | undefined, status = card?.status): Situation {
  // This test comes first, so even a status passed in by a caller gives way to a payment problem.
  // A missing card skips it and, without a status, ends as not covered.
  if (card && isInDanger(card)) {
    return NOT_IN_ORDER;
  }
  return status ? SITUATIONS[status] : NOT_COVERED;
}

/** Only the holder of the file is asked to pay or to subscribe. */
function initPaymentBlocks(facts: InsuranceFacts, insuranceName: string, translate: Translate): CtContactUsData[] {
  const { context, card, complementaryCard } = facts;
  if (!context.user.isTitular) {
    return [];
  }
  const complementName = translate('INSURANCE.PAYMENT-CARD.ADDITIONAL-HOSPITALIZATION');
  // The first entry is always there: a payment card for an active insurance, otherwise an
  // invitation to subscribe. The second can be false and is removed by the filter.
  return [
    insuranceIsActive(card.status)
      ? managePaymentBlocks(card, insuranceName, facts, translate)
      : subscriptionCard(context, insuranceName, translate),
    isPaidApart(complementaryCard, card) && managePaymentBlocks(complementaryCard, complementName, facts, translate),
  ].filter(block => !!block);
}

/** The invoices are those of the contract of `card`, and one amount pays all insurances that share a suffix. */
function isPaidApart(
  complement: CoverageCard | undefined,
  { policy, status }: CoverageCard,
): complement is CoverageCard {
  // With both insurances active under suffix 01, the first card already asks for the whole amount,
  // so a second card would ask for it twice. With suffixes 01 and 02 on the same policy number,
  // each gets its own. If the main insurance is inactive, its card offers a subscription, and an
  // active complement on the same suffix must still be paid apart.
  const isPaidWithCard = insuranceIsActive(status) && complement?.policy?.suffix === policy?.suffix;
  return (
    insuranceIsActive(complement?.status) && complement?.policy?.policyNum === policy?.policyNum && !isPaidWithCard
  );
}

function manageAdditionalInformationBlock(
  { card, complementaryCard }: InsuranceFacts,
  insuranceName: string,
  translate: Translate,
): CtContactUsData[] {
  // The default covers formulas without an entry in OPTION_NAMES, whose lookup gives undefined.
  // For Plena 150 the placeholder receives " (plena 150)"; for the complement it receives the
  // whole complement text instead.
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
  // The const assertion keeps the button type a literal; widened to string it could be refused as
  // CtContactUsData.
  const button = { button: 'INSURANCE.ADDITIONAL-INFORMATION.DELAY', buttonType: 'C08C' } as const;
  // The whole card goes along as the argument, so the handler of the redirection can take dates,
  // type and policy number from it.
  const leadTo = (redirection: string): ButtonActionData => ({
    action: ButtonAction.REDIRECTION,
    redirection,
    args: card,
  });
  if (card.status === CoverageStatus.stage_attente) {
    const date = DateUtils.toNumericDate(defineContractStartDate(card.currentCoverage));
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
  // A notice period without a known end date gives no card, since the text would otherwise break
  // off after "until".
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

/** The advantages of the lower formula that covers the member while a higher one waits; empty in any other case. */
function advantagesMeanwhile({ card, stacks }: InsuranceFacts): SmaAdvantage[] {
  // The stage stack describes hospitalisation formulas only, so its content must not reach the
  // page of another insurance.
  return isHospitalization(insuranceTypeOf(card)) ? stacks.stackStageBasicAndPlenaAdvantages : [];
}

function completeStageAdvantagesCoverBlock(facts: InsuranceFacts, translate: Translate): CoverBlockData | undefined {
  const { context, card, stacks } = facts;
  // A non-empty meanwhile stack means two formulas are in play. If Plena 150 waits while the basic
  // formula covers, this block lists what Plena will add and the ordinary block lists the basic
  // advantages. With nothing in force meanwhile, the list is empty and this block disappears; the
  // waiting advantages then stand in the ordinary block.
  const soon = advantagesMeanwhile(facts).length > 0 ? stacks.stackBasicAndPlenaAdvantages : [];
  const { header, pictogram } = situationOf(card, CoverageStatus.stage_attente);
  return completeInsuranceAdvantages(headerFor(context, header, translate), pictogram, soon);
}

function completeAdvantagesCoverBlock(facts: InsuranceFacts, translate: Translate): CoverBlockData | undefined {
  const { context, card, stacks } = facts;
  const type = insuranceTypeOf(card);
  if (isComplementary(type)) {
    // The complement's advantages have a block of their own, which appears on the page of a
    // hospitalisation insurance.
    return undefined;
  }
  const meanwhile = advantagesMeanwhile(facts);
  const hasFormulaInForce = meanwhile.length > 0;
  // The card's status is that of the waiting formula. When a lower formula is in force, its
  // advantages must be headed as covered, so that status is replaced; otherwise a member who is
  // insured today would read that cover is still to come.
  const { header, pictogram } = situationOf(card, hasFormulaInForce ? CoverageStatus.couvert : card.status);
  const advantages = hasFormulaInForce ? meanwhile : stackOfType(stacks, type);
  return completeInsuranceAdvantages(headerFor(context, header, translate), pictogram, advantages);
}

/** It stands beside every hospitalisation insurance, also to show what a member without the complement lacks. */
function completeComplementaryCoverBlock(facts: InsuranceFacts, translate: Translate): CoverBlockData | undefined {
  const { context, card, complementaryCard, allSmaAdvantages, stacks } = facts;
  if (!isHospitalization(insuranceTypeOf(card))) {
    return undefined;
  }
  // The default applies to situations without a header for the complement, such as not covered. No
  // complementary card also leads there, and the block then shows what is lacking.
  const { header, complementHeader = header, pictogram } = situationOf(complementaryCard);
  // A text is kept and an empty array is flattened away, so other advantages and blank messages
  // leave no stray comma in the joined header.
  const introductions = allSmaAdvantages.flatMap(
    ({ benefitId, general_submessage }) => (benefitId === 'title_lch' && general_submessage?.trim()) || [],
  );
  const wholeHeader = [...introductions, headerFor(context, complementHeader, translate)].join(', ');
  return completeInsuranceAdvantages(wholeHeader, pictogram, stacks.stackComplementaryAdvantages);
}

function headerFor(context: MemberContext, key: string, translate: Translate): string {
  return translate(keyFor(context, key), { firstName: context.firstName });
}

function completeInsuranceAdvantages(
  header: string,
  pictogram: string,
  advantages: SmaAdvantage[],
): CoverBlockData | undefined {
  // An empty subtitle also gives way to the general message, hence the || operator. An entry
  // without a title is mere explanation and gets no pictogram.
  const covers = advantages.map(({ title, subtitle, general_message }) => ({
    text: title,
    description: subtitle || general_message || '',
    pictogram: title ? pictogram : undefined,
  }));
  return covers.length > 0 ? { header, covers, showAllButton: 'when-needed' } : undefined;
}
