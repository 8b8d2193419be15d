import { AgencyType } from '@core/model/agency/agency-type';
import type { IcasAgency } from '@core/model/agency/icas-agency';
import { ButtonAction } from '@core/model/app/button-action';
import type { GoogleMapsData } from '@ui/components/google-maps/google-maps-data';
import type { RowLargeData } from '@ui/components/row-large/row-large-data';
import type { InformationTemplateData } from '@ui/templates/information/information-template-data';
import type { ListLargeData } from '@ui/templates/list-large/list-large-data';
import { ROW_ARROW } from './agency-lists';
import { socialPermanenceOf } from './icas-service';
import { placeType } from './place-types';
import { withPreferredFirst } from './preferred-agency-store';

const SEARCH_HINT = 'VELORA-AGENCIES.SEARCH';
/** The map hides its own points of interest. */
const mapStylesOptions = { styles: [{ featureType: 'poi', stylers: [{ visibility: 'off' }] }] };

export function mapOfBelgium(): GoogleMapsData {
  return { center: { lat: 50.5, lng: 4.5 }, zoom: 7, options: mapStylesOptions, markers: [] };
}

/** The search field and the two views, with the list shown. Without the maps service only a text search is left. */
export function placeListControls(hasMapsService: boolean): ListLargeData {
  const view = (text: string, redirection: string) => ({
    text,
    isActive: redirection === 'LIST',
    buttonAction: { action: ButtonAction.OTHER, redirection },
  });
  return {
    showGoogleMaps: false,
    hideListLarge: false,
    switchButtons: hasMapsService ? [view('VELORA-AGENCIES.LIST', 'LIST'), view('VELORA-AGENCIES.MAP', 'MAP')] : [],
    showGoogleAutoCompletePlacesInputData: hasMapsService,
    googleAutoCompletePlacesInputData: { icon: './assets/icons/icon_search_dark.svg', placeholder: SEARCH_HINT },
    showSearchBarText: !hasMapsService,
    searchBarText: SEARCH_HINT,
  };
}

/** The preferred agency and its services come first. */
export function iCasAgenciesToRowLargeData(
  places: readonly IcasAgency[],
  type: AgencyType,
  preferredId?: number,
): RowLargeData[] {
  const { pictogram } = placeType(type);
  const rows = places.map(place => {
    const parts = [place.address, place.zipcode, place.locality];
    return {
      label: place.name,
      description: parts.every(Boolean) ? parts.join(', ') : '',
      leftPictogram: pictogram,
      rightButtonPictogram: ROW_ARROW,
      args: place,
    };
  });
  return withPreferredFirst(rows, ({ args }) => !!preferredId && [args.id, args.parentID].includes(preferredId));
}

/** The rows of a place's own page. A row with an arrow can be tapped, and its `args` say what the tap does. */
export function placeInformationRows(place: IcasAgency): RowLargeData[] {
  return [addressRow(place), phoneRow(place.phone)];
}

/** Only an agency tells whether it has a social permanence, and offers an appointment. */
export function completeInformationTemplateDataIfFilterIsAgency(
  data: InformationTemplateData,
  place: IcasAgency,
  type: AgencyType,
): InformationTemplateData {
  if (type !== AgencyType.AGENCES) {
    return data;
  }
  const canBook = place.isInIRdv && place.hasAvailabilityInFuture;
  return {
    ...data,
    primaryButton: canBook ? { text: 'AGENCY-INFORMATION.RENDEZVOUS' } : undefined,
    rowsLargeData: [...(data.rowsLargeData ?? []), socialPermanenceRow(!!socialPermanenceOf(place))],
  };
}

export function phoneRow(phone: string | null): RowLargeData {
  return {
    label: phone || 'SHARED.NOT-FOUND',
    leftPictogram: './assets/icons/icon_mobile_accent.svg',
    rightButtonPictogram: phone ? ROW_ARROW : undefined,
    args: { action: ButtonAction.CONTACT_PHONE, args: phone },
  };
}

function addressRow({ address, zipcode, locality }: IcasAgency): RowLargeData {
  const searched = [address, `${zipcode} ${locality}`.trim()].filter(Boolean).join(', ');
  return {
    label: [address, zipcode, locality].filter(Boolean).join(', ') || 'SHARED.NOT-FOUND',
    leftPictogram: './assets/icons/icon_pin_accent.svg',
    rightButtonPictogram: searched ? ROW_ARROW : undefined,
    args: { action: ButtonAction.CONTACT_MAP, redirection: searched },
  };
}

function socialPermanenceRow(hasPermanence: boolean): RowLargeData {
  return {
    label: 'AGENCY-INFORMATION.SOCIAL-PERMANENCE',
    // The cross alone would say nothing to a screen reader.
    description: hasPermanence ? undefined : 'SHARED.NO',
    leftPictogram: hasPermanence ? './assets/icons/icon_check_accent.svg' : './assets/icons/icon_cross_primary.svg',
    rightButtonPictogram: hasPermanence ? ROW_ARROW : undefined,
    args: { action: ButtonAction.REDIRECTION, redirection: '/i-cas/social-permanence' },
  };
}
