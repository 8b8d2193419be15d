import { ButtonAction } from '@core/model/app/button-action';
import type { Country } from '@core/model/member/country';
import type { CoverBlockData } from '@ui/components/cover-block/cover-block-data';
import type { CtContactUsData } from '@ui/components/ct-contact-us/ct-contact-us-data';
import type { CoverAbroadData } from '../../components/cover-abroad-data';

const AUSTRALIA = 14;

const COVERED = './assets/icons/icon_couvert-full_accent.svg';
const NOT_COVERED = './assets/icons/icon_cross_primary.svg';

const PREVENTION_CARD: CtContactUsData = {
  text: 'SHARED.PREVENTION',
  description: 'SHARED.PREVENTION-TEXT',
  button: 'SHARED.PREVENTION-BUTTON',
  buttonType: 'C08C',
  buttonAction: { action: ButtonAction.REDIRECTION, redirection: '/abroad-vacation/form-vacation' },
  pictogram: './assets/icons/icon_info_accent.svg',
};

const CONVENTION_CARD: CtContactUsData = {
  text: 'BILATERAL-CONVENTION.BEFORE-TEXT2',
  description: 'BILATERAL-CONVENTION.BEFORE-TEXT3',
  button: 'SHARED.ORDER-DOCUMENTS',
  buttonAction: { action: ButtonAction.ORDER_DOCUMENT_CONVENTION },
  pictogram: './assets/icons/icon_document_accent.svg',
};

const AUSTRALIA_CARD: CtContactUsData = {
  text: 'EUROPEAN-CARD.LOCAL-ORGANIZATION',
  pictogram: './assets/icons/icon_alert_accent.svg',
};

const CONTRIBUTIONS_CARD: CtContactUsData = {
  text: 'SHARED.COTISATION',
  description: 'SHARED.COTISATION-TEXT',
  pictogram: './assets/icons/icon_info_accent.svg',
};

const NO_COVER_CARD: CtContactUsData = {
  text: 'COUNTRY-NOT-COVERED.TEXT1',
  description: 'COUNTRY-NOT-COVERED.TEXT2',
  pictogram: './assets/icons/icon_info_primary.svg',
  pictoStyle: 'C04B',
  button: 'COUNTRY-NOT-COVERED.BUTTON',
  buttonAction: { action: ButtonAction.MODAL, redirection: 'NOT-COVERED' },
};

/** What covers care in a country. Where both apply, the European card comes first. */
export type Cover = 'card' | 'convention' | 'none';

export interface Traveller {
  isInIncapacity: boolean;
  hasDependants: boolean;
  staysInBelgium: boolean;
  callHalvexLabel: string;
}

export function coverOf({ coveredByEuropeanCard, coveredByBilateralConvention }: Country): Cover {
  if (coveredByEuropeanCard) {
    return 'card';
  }
  return coveredByBilateralConvention ? 'convention' : 'none';
}

export function countryToCoverAbroadData(country: Country, traveller: Traveller): CoverAbroadData {
  return {
    navBarDetailsData: { title: 'EUROPEAN-CARD.HEADER-TITLE', defaultBackUrl: '/abroad-vacation/list-countries' },
    mainTitle: coverOf(country) === 'none' ? 'SHARED.NO-COVER-FROM-VELORA' : 'SHARED.VELORA-SUPPORTS-YOU',
    countryName: country.name,
    indemnityBlock: getIndemnityMessageForTraveling(traveller),
    dividerIndemnityBlock: 'EUROPEAN-CARD.INCAPACITY',
    ...(!traveller.staysInBelgium && foreignSections(country, traveller)),
  };
}

function getIndemnityMessageForTraveling({ isInIncapacity }: Traveller): CtContactUsData | null {
  return isInIncapacity ? PREVENTION_CARD : null;
}

function foreignSections(country: Country, { hasDependants, callHalvexLabel }: Traveller): CoverAbroadData {
  const { coveredByEuropeanCard, coveredByBilateralConvention, coveredByHalvex } = country;
  const cover = coverOf(country);
  const isCovered = cover !== 'none';
  return {
    dividerBilateralConventionBlock: {
      card: hasDependants ? 'EUROPEAN-CARD.YOUR-CARDS' : 'EUROPEAN-CARD.YOUR-CARD',
      convention: 'BILATERAL-CONVENTION.BEFORE',
      none: undefined,
    }[cover],
    bilateralConventionBlock: coveredByBilateralConvention ? CONVENTION_CARD : null,
    showOrderCeamList: coveredByEuropeanCard,
    dividerHalvexBlock: 'EUROPEAN-CARD.MEDICAL-EMERGENCY',
    halvexBlock: coveredByHalvex ? halvexCard(callHalvexLabel) : null,
    australiaBlock: country.code === AUSTRALIA ? AUSTRALIA_CARD : null,
    coverBlockDetailData: isCovered && coveredByHalvex ? coverBlock(cover === 'card') : null,
    shouldShowCoverDetailButton:
      (coveredByEuropeanCard && country.name.toUpperCase() !== 'AUSTRALIE') || coveredByBilateralConvention,
    informationBlock: isCovered ? CONTRIBUTIONS_CARD : NO_COVER_CARD,
    dividerInformationBlock: isCovered ? undefined : 'COUNTRY-NOT-COVERED.TITLE',
  };
}

function halvexCard(button: string): CtContactUsData {
  return {
    text: 'EUROPEAN-CARD.MEDICAL-EMERGENCY-TEXT2',
    button,
    buttonAction: { action: ButtonAction.CALL_HALVEX },
    buttonType: 'C08C',
    pictogram: './assets/icons/icon_mobile_accent.svg',
  };
}

function coverBlock(byEuropeanCard: boolean): CoverBlockData {
  const complementary = { pictogram: COVERED, description: 'EUROPEAN-CARD.FROM-COMPLEMENTARY_INSURANCE' };
  const cancellation = {
    text: 'EUROPEAN-CARD.CANCELLATION-TRAVEL',
    pictogram: NOT_COVERED,
    description: 'EUROPEAN-CARD.EUROPEAN-CARD-IS-NOT-TRAVEL-INSURANCE',
  };
  return {
    header: byEuropeanCard ? 'EUROPEAN-CARD.COVERED-IN-EUROPE' : 'EUROPEAN-CARD.COVER-EUROPE',
    covers: [
      { text: 'EUROPEAN-CARD.HOSPITALIZATION-EXPENSES-TITLE', ...complementary },
      { text: 'EUROPEAN-CARD.REFUND-DRUG-TITLE', ...complementary },
      ...(byEuropeanCard ? [cancellation] : []),
      { text: 'EUROPEAN-CARD.INTENTIONAL-CARE', pictogram: NOT_COVERED, description: 'EUROPEAN-CARD.ONLY-URGENT-CARE' },
    ],
  };
}
