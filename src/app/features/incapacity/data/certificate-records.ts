import type { TranslateService } from '@ngx-translate/core';
import type { FederationAddress } from '@core/config/kelo-core-module-config';
import { ButtonAction } from '@core/model/app/button-action';
import { CitRefusalReason } from '@core/model/indemnity/cit-refusal-reason';
import { escapeMarkup } from '@core/rules/escape-markup';
import type { CtContactUsData } from '@ui/components/ct-contact-us/ct-contact-us-data';
import type { InfoPictoTextData } from '@ui/templates/info-picto/info-picto-text-data';

const REFUSAL_LABELS: Readonly<Record<number, string | undefined>> = {
  [CitRefusalReason.insufficientData]: 'CIT-REFUSAL-REASON.INSUFFICIENT',
  [CitRefusalReason.medicalReason]: 'CIT-REFUSAL-REASON.MEDECIN',
  [CitRefusalReason.citWithoutDiagnosis]: 'CIT-REFUSAL-REASON.DIAGNOSTIC',
  [CitRefusalReason.citWithoutEndDate]: 'CIT-REFUSAL-REASON.CIT-WITHOUT-END-DATE',
};

/** Nothing on the certificate can mend a medical refusal, so that one offers the contact page instead of advice. */
export function refusedCertificate(citRefusalReason: CitRefusalReason): InfoPictoTextData {
  const isMedical = citRefusalReason === CitRefusalReason.medicalReason;
  return {
    navBarDetailsData: { title: 'REFUSED-CIT-MODAL.HEADER', defaultBackUrl: '/home' },
    pictogram: './assets/icons/icon_info_primary.svg',
    iconIsError: true,
    title: 'CERTIFICATE-PROBLEM.TITLE',
    subtitle: 'CERTIFICATE-PROBLEM.TEXT',
    description: 'CERTIFICATE-PROBLEM.DESCRIPTION',
    contacts: [{ text: REFUSAL_LABELS[citRefusalReason] ?? 'CIT-REFUSAL-REASON.MEDECIN' }],
    contactsStyle: 'centered',
    tertiaryBottomBtnContent: isMedical ? 'SHARED.CONTACT-VELORA' : 'SHARED.TO-KNOW-MORE',
    tertiaryBottombtnActionData: isMedical
      ? { action: ButtonAction.CRM }
      : { action: ButtonAction.MODAL, args: { citRefusalReason } },
    primaryBottomBtnContent: 'SHARED.UNDERSTOOD',
    primaryBottombtnActionData: { action: ButtonAction.GO_BACK },
  };
}

export function certificateRequirements(reason: CitRefusalReason): InfoPictoTextData {
  return {
    navBarDetailsData: { title: 'REFUSED-CIT-MODAL.HEADER', hasToManagedCloseModalInsteadOfBack: true },
    pictogram: './assets/icons/icon_document_accent.svg',
    title: 'EXPLANATION-CERTIFICATE-REFUSED.TITLE',
    subtitle: 'EXPLANATION-CERTIFICATE-REFUSED.DESCRIPTION',
    contacts: requirementCards('EXPLANATION-CERTIFICATE-REFUSED'),
    secondaryBottomBtnContent: reason === CitRefusalReason.insufficientData ? 'SHARED.CONTACT-VELORA' : undefined,
    secondaryBottombtnActionData: { action: ButtonAction.CRM },
    primaryBottomBtnContent: 'SHARED.UNDERSTOOD',
  };
}

/** The four things that a certificate must hold, in the words of this group of translation keys. */
export function requirementCards(group: string): CtContactUsData[] {
  return [
    {
      text: `${group}.CONTACT1.TEXT`,
      description: `${group}.CONTACT1.DESCRIPTION`,
      pictogram: './assets/icons/icon_carte_identite_accent.svg',
    },
    { text: `${group}.CONTACT2.TEXT`, pictogram: './assets/icons/icon_calendrier_accent.svg' },
    {
      text: `${group}.CONTACT3.TEXT`,
      description: `${group}.CONTACT3.DESCRIPTION`,
      pictogram: './assets/icons/icon_cross-hospital_accent.svg',
    },
    { text: `${group}.CONTACT4.TEXT`, pictogram: './assets/icons/icon_pen_accent.svg' },
  ];
}

/** Where a paper certificate is sent, as markup. Empty for a member without a known federation. */
export function federationAddressText(
  translateService: TranslateService,
  address: FederationAddress | undefined,
): string {
  if (!address) {
    return '';
  }
  const { street, streetNumber, postalCode, city } = address;
  const lines = [
    translateService.instant('SHARED.INDEMNITY-SERVICE'),
    `${street} ${streetNumber}`,
    `${postalCode} ${city}`,
  ];
  return lines.map(line => escapeMarkup(line)).join('<br>');
}
