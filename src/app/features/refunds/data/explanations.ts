/*
 * Holds the fixed contents of the explanation modals: translation keys, pictograms and what the
 * buttons answer. They are made once, when the module loads, and each use shares the same object,
 * so code that shows one must not write into it. A button with the WEBSITE action carries its link
 * along, and MobileRefundsService.explain opens it after the modal has closed.
 */
import { environment } from '@core/config/environment';
import { ButtonAction } from '@core/model/app/button-action';
import type { InfoPictoTextData } from '@ui/templates/info-picto/info-picto-text-data';

/**
 * The path is joined to `webSiteUrl` without a separator, so that setting has to end with a slash.
 */
export const EATTEST_EXPLANATION: InfoPictoTextData = {
  pictogram: './assets/icons/icon_check_accent.svg',
  title: 'MODAL-EATTEST.TITLE',
  contacts: [
    { text: 'MODAL-EATTEST.TEXT', pictogram: './assets/icons/icon_doctor_accent.svg' },
    { text: 'MODAL-EATTEST.SECOND-TEXT', pictogram: './assets/icons/icon_remboursements_accent.svg' },
  ],
  secondaryBottomBtnContent: 'MODAL-EATTEST.MORE-INFORMATION',
  secondaryBottombtnActionData: {
    action: ButtonAction.WEBSITE,
    redirection: `${environment.webSiteUrl}faq/eattest-cest-quoi`,
  },
};

/**
 * This call stands above the function it uses, which works because function declarations are
 * hoisted; an arrow function in a const would fail while the module loads. The two period texts
 * differ only in their first contact.
 */
export const REFUND_PERIOD_EXPLANATION = explainPeriod('REFUND-PERIOD.TEXT');
export const CLAIM_PERIOD_EXPLANATION = explainPeriod('REFUND-PERIOD.TEXT-SMA');

/**
 * The primary button answers with an action that has no redirection, so explain does nothing more
 * after it. Only the secondary button leads to the site.
 */
export const THIRD_PARTY_PAYMENT_EXPLANATION: InfoPictoTextData = {
  pictogram: './assets/icons/icon_info_accent.svg',
  iconIsError: false,
  title: 'MY-MUT.Third-party-payment.TITLE',
  contacts: [
    {
      text: 'MY-MUT.Third-party-payment.SECTION-1-TITLE',
      description: 'MY-MUT.Third-party-payment.SECTION-1-DESCRIPTION',
      pictogram: './assets/icons/icon_economy_accent.svg',
      backgroundColor: 'white',
    },
    {
      text: 'MY-MUT.Third-party-payment.SECTION-2-TITLE',
      description: 'MY-MUT.Third-party-payment.SECTION-2-DESCRIPTION',
      biggerDescription: 'MY-MUT.Third-party-payment.SECTION-2-BIGGER-DESCRIPTION',
      pictogram: './assets/icons/icon_me_accent.svg',
      backgroundColor: 'white',
    },
  ],
  primaryBottomBtnContent: 'MY-MUT.Third-party-payment.UNDERSTOOD',
  primaryBottombtnActionData: { action: ButtonAction.CLOSE_MODAL_AND_NAVIGATE },
  secondaryBottomBtnContent: 'MY-MUT.Third-party-payment.MORE-INFORMATION',
  secondaryBottombtnActionData: {
    action: ButtonAction.WEBSITE,
    redirection: `${environment.webSiteUrl}faq/quest-ce-que-le-tiers-payant`,
  },
};

/** How long the money takes to arrive. */
function explainPeriod(firstText: string): InfoPictoTextData {
  return {
    pictogram: './assets/icons/icon_euro_accent.svg',
    title: 'REFUND-PERIOD.PRINCIPAL-TEXT',
    contacts: [
      { text: firstText, pictogram: './assets/icons/icon_calendrier_accent.svg' },
      {
        text: 'REFUND-PERIOD.SECOND-TEXT',
        description: 'REFUND-PERIOD.DESCRIPTION',
        pictogram: './assets/icons/icon_processing_accent.svg',
      },
    ],
  };
}
