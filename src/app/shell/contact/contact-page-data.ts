/*
 * Turns the parameters of an opener into the complete data of the contact page, with defaults
 * filled in. `buildContactPageData` reads no service: the sign-in state and the phone label are
 * handed to it by BaseContactPageService. The same object later returns to that service's
 * `managedBtnAction`, so it carries both the visible texts and the values that a tapped card
 * needs.
 */
import type { FormCrmData } from '@core/store/demands-service';
import { ButtonAction } from '@core/model/app/button-action';
import type { CtContactUsData } from '@ui/components/ct-contact-us/ct-contact-us-data';
import type { ContentTextData } from '@ui/templates/content-text/content-text-data';
import { ContactAction, type ContactPageParams } from './contact-page-params';

/** What the contact page shows, and what its cards need when they are tapped. */
export interface ContactPageData {
  contentTextData: ContentTextData;
  /**
   * When undefined, the mail goes to the federation's mailbox, or else to the support address.
   */
  emailAddress?: string;
  /** A translation key. */
  emailSubject: string;
  /**
   * Empty means the federation of the signed-in member, if there is one.
   */
  federationToContact: string;
  /**
   * When filled, it wins over the federation's number.
   */
  differentPhoneNumber: string;
  /**
   * When empty, the mail names the signed-in member's number. While the app is locked it names
   * none.
   */
  niss: string;
  formCrmData?: FormCrmData;
}

/**
 * ContactPage goes home when it has neither a mail subject nor form data, so an opener without a
 * subject of its own has to pass this key.
 */
export const DEFAULT_EMAIL_SUBJECT = 'CONTACT.DEFAULT-SUBJECT';

/** For ways to the contact page that are about nothing in particular. */
export const GENERAL_CONTACT: ContactPageParams = {
  actionsToDisplay: [ContactAction.EMAIL, ContactAction.PHONE],
  emailSubject: DEFAULT_EMAIL_SUBJECT,
  defaultBackUrl: '/home',
};

/** The button of the phone card is the number to call, which differs from one opening to the next. */
const possibleContactActions: Readonly<Record<ContactAction, CtContactUsData>> = {
  [ContactAction.EMAIL]: {
    text: 'CONTACT.CARD-EMAIL-TITLE',
    description: 'CONTACT.CARD-EMAIL-INTRO',
    pictogram: './assets/icons/icon_enveloppe_accent.svg',
    button: 'CONTACT.CARD-EMAIL-BUTTON',
    buttonAction: { action: ButtonAction.CONTACT_MAIL },
  },
  [ContactAction.PHONE]: {
    text: 'CONTACT.CARD-PHONE-TITLE',
    description: 'CONTACT.CARD-PHONE-INTRO',
    pictogram: './assets/icons/icon_mobile_accent.svg',
    buttonAction: { action: ButtonAction.CONTACT_PHONE },
  },
  [ContactAction.MAP]: {
    text: 'CONTACT.CARD-OFFICE-TITLE',
    description: 'CONTACT.CARD-OFFICE-INTRO',
    pictogram: './assets/icons/icon_pin_accent.svg',
    button: 'CONTACT.CARD-OFFICE-BUTTON',
    buttonType: 'C08C',
    buttonAction: { action: ButtonAction.CONTACT_MAP },
  },
  [ContactAction.CRM]: {
    text: 'CONTACT.CARD-MESSAGE-TITLE',
    description: 'CONTACT.CARD-MESSAGE-INTRO',
    pictogram: './assets/icons/icon_enveloppe_accent.svg',
    button: 'CONTACT.CARD-MESSAGE-BUTTON',
    buttonAction: { action: ButtonAction.CRM },
  },
};

/**
 * Fallbacks use `||`, so an empty text gets the default as well. A card's fixed entry is spread
 * last: its own button text replaces the phone label, and the map card stays "C08C" even in first
 * place.
 */
export function buildContactPageData(
  params: ContactPageParams,
  { isSignedIn, phoneLabel }: { isSignedIn: boolean; phoneLabel: string },
): ContactPageData {
  // Without a member or a named federation there is no particular desk to call, so the default is
  // the mail card alone.
  const knowsWhomToCall = isSignedIn || !!params.federationToContact;
  // With `??`, an empty list stays empty and the page shows no cards.
  const actions = params.actionsToDisplay ?? [ContactAction.EMAIL, ...(knowsWhomToCall ? [ContactAction.PHONE] : [])];
  return {
    contentTextData: {
      navBarDetailsData: {
        title: params.navCustomTitle || 'SHARED.CONTACT-VELORA',
        defaultBackUrl: params.defaultBackUrl || (isSignedIn ? '/home' : '/its-me-login'),
      },
      contentIsGrey: true,
      title: params.customTitle || 'CONTACT.CONTACT-US',
      subtitle: params.customSubtitle || '',
      description: params.customDescription || '',
      // A screen has one red button: that of the first card.
      contacts: actions.map((action, index) => ({
        button: phoneLabel,
        buttonType: index === 0 ? 'C08A' : 'C08C',
        ...possibleContactActions[action],
      })),
    },
    emailAddress: params.emailAddress || undefined,
    emailSubject: params.emailSubject || DEFAULT_EMAIL_SUBJECT,
    federationToContact: params.federationToContact || '',
    differentPhoneNumber: params.differentPhoneNumber || '',
    niss: params.niss || '',
    formCrmData: params.formCrmData,
  };
}
