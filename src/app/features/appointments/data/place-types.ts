import { AgencyType } from '@core/model/agency/agency-type';
import type { CollapsableRadioData } from '@ui/components/collapsable-radio/collapsable-radio-data';

interface PlaceType {
  type: AgencyType;
  /** The header of the list, and the choice in the filter sheet. */
  title: string;
  divider: string;
  pictogram: string;
  /** The header of one place's page. */
  infoTitle: string;
}

/** In the order of the filter sheet. */
const PLACE_TYPES: readonly PlaceType[] = [
  {
    type: AgencyType.AGENCES,
    title: 'VELORA-AGENCIES.SUBHEADER-AGENCIES',
    divider: 'VELORA-AGENCIES.AGENCIES-SUBTITLE',
    pictogram: './assets/icons/icon_hospital_accent.svg',
    infoTitle: 'AGENCY-INFORMATION.AGENCY-HEADER',
  },
  {
    type: AgencyType.RELAIS_VELORA,
    title: 'VELORA-AGENCIES.SUBHEADER-RELAYS',
    divider: 'VELORA-AGENCIES.RELAYS-SUBTITLE',
    pictogram: './assets/icons/icon_localisation_accent.svg',
    infoTitle: 'AGENCY-INFORMATION.RELAY-HEADER',
  },
  {
    type: AgencyType.BOITES_AUX_LETTRES,
    title: 'VELORA-AGENCIES.SUBHEADER-LETTER-BOXES',
    divider: 'VELORA-AGENCIES.LETTER-BOXES-SUBTITLE',
    pictogram: './assets/icons/icon_enveloppe_accent.svg',
    infoTitle: 'AGENCY-INFORMATION.LETTER-BOX-HEADER',
  },
  {
    type: AgencyType.PERMANENCES_SOCIALES,
    title: 'VELORA-AGENCIES.SUBHEADER-SOCIAL-PERMANENCE',
    divider: 'VELORA-AGENCIES.SOCIAL-PERMANENCE-SUBTITLE',
    pictogram: './assets/icons/icon_hospital_accent.svg',
    infoTitle: 'AGENCY-INFORMATION.SOCIAL-PERMANENCE-HEADER',
  },
  {
    type: AgencyType.BUS_MUT,
    title: 'VELORA-AGENCIES.SUBHEADER-MOBILE-AGENCIES',
    divider: 'VELORA-AGENCIES.MOBILE-AGENCIES-SUBTITLE',
    pictogram: './assets/icons/icon_mobile_accent.svg',
    infoTitle: 'AGENCY-INFORMATION.MOBILE-AGENCY-HEADER',
  },
];

/** An unknown type looks like the agencies. */
export function placeType(type: AgencyType): PlaceType {
  return PLACE_TYPES.find(known => known.type === type) ?? PLACE_TYPES[0];
}

/** A new record for each opening, because the sheet marks a choice in it even when it is then swiped away. */
export function completeCollapsableRadioData(shownType: AgencyType): CollapsableRadioData<AgencyType> {
  const selectItemsData = PLACE_TYPES.map(({ type, title }) => ({
    text: title,
    value: type,
    isChecked: type === shownType,
  }));
  return { radioData: { selectItemsData }, contentButton: 'VELORA-AGENCIES.FILTERS' };
}
