import type { Country } from '@core/model/member/country';
import type { CtContactUsData } from '@ui/components/ct-contact-us/ct-contact-us-data';
import type { ContentContactTemplateData } from '@ui/templates/content-contact/content-contact-template-data';
import { type Cover, coverOf } from './country-cover';

export type PrepareStep = 'home' | 'order' | 'show-cards' | 'explain';

interface Advice {
  subtitle?: string;
  card: CtContactUsData;
  primary: { label: string; step: PrepareStep };
  secondary: { label: string; step: PrepareStep };
}

/** A button's label and what it does stand together, so that "Terminer" can never start an order. */
export const ADVICE_BY_COVER: Readonly<Record<Cover, Advice>> = {
  card: {
    subtitle: 'INDEMNITY-PREPARE-VACATION.SUBTITLE',
    card: {
      text: 'INDEMNITY-PREPARE-VACATION.HAS-DOC.TEXT',
      pictogram: './assets/icons/icon_european-card_accent.svg',
    },
    primary: { label: 'SHARED.FINISH', step: 'home' },
    secondary: { label: 'INDEMNITY-PREPARE-VACATION.BUTTON-SEE-DOC', step: 'show-cards' },
  },
  convention: {
    card: { text: 'INDEMNITY-PREPARE-VACATION.CAN-ORDER.TEXT', pictogram: './assets/icons/icon_dmg_accent.svg' },
    primary: { label: 'INDEMNITY-PREPARE-VACATION.BUTTON-ORDER', step: 'order' },
    secondary: { label: 'SHARED.LATER', step: 'home' },
  },
  none: {
    card: {
      text: 'INDEMNITY-PREPARE-VACATION.CANT-ORDER.TEXT',
      pictogram: './assets/icons/icon_warning_primary.svg',
      pictoStyle: 'C04B',
    },
    primary: { label: 'SHARED.FINISH', step: 'home' },
    secondary: { label: 'COUNTRY-NOT-COVERED.BUTTON', step: 'explain' },
  },
};

export function prepareVacation(country: Country, isBelgium: boolean): ContentContactTemplateData {
  const { subtitle, card, primary, secondary } = ADVICE_BY_COVER[coverOf(country)];
  const received = { text: 'INDEMNITY-PREPARE-VACATION.RECEIVED', pictogram: './assets/icons/icon_check_accent.svg' };
  return {
    navBarDetailsData: { title: country.name, defaultBackUrl: '/abroad-vacation/form-vacation' },
    title: 'INDEMNITY-PREPARE-VACATION.TITLE',
    subtitle,
    greyContent: true,
    contacts: [{ rowsData: [received, card] }],
    primaryButtonText: primary.label,
    secondaryButtonText: isBelgium ? undefined : secondary.label,
  };
}
