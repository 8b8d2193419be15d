import type { InfoPictoTextData } from '@ui/templates/info-picto/info-picto-text-data';

/** The legal address cannot be changed in the app: the commune sends it to the fund. */
export const LEGAL_ADDRESS_NOTICE: Readonly<InfoPictoTextData> = {
  navBarDetailsData: { title: 'PERSONAL-DATA.LEGAL-ADDRESS', hasToManagedCloseModalInsteadOfBack: true },
  pictogram: './assets/icons/icon_home_accent.svg',
  title: 'PERSONAL-DATA.MOVE-OUT.TITLE',
  subtitle: 'PERSONAL-DATA.MOVE-OUT.SUBTITLE',
  primaryBottomBtnContent: 'SHARED.UNDERSTOOD',
};
