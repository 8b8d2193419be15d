/*
 * Supplies made-up content for the pages that inform members: explanations, confirmations, help
 * and announcements. Each export pairs a template with named samples, and each sample holds the
 * input values for one state. Where samples share content, they spread a common object and add
 * their own keys after it, so the states differ only in those keys.
 */
import { CommunicationTemplateComponent } from '@ui/templates/communication/communication-template-component';
import { HelpTemplateComponent } from '@ui/templates/help/help-template-component';
import { InfoPictoTemplateComponent } from '@ui/templates/info-picto/info-picto-template-component';
import { ValidationTemplateComponent } from '@ui/templates/validation/validation-template-component';
import { samplesOf } from './samples';

const ICONS = './assets/icons/';

// Pages that tell members something.

const eAttest = {
  navBarDetailsData: { hasToManagedCloseModalInsteadOfBack: true },
  pictogram: `${ICONS}icon_check_accent.svg`,
  title: 'Avec eAttest, tout est automatique',
  subtitle: "Votre médecin envoie l'attestation pour vous. Vous n'avez plus rien à faire.",
  contacts: [
    {
      pictogram: `${ICONS}icon_doctor_accent.svg`,
      text: 'Le médecin transmet',
      description: "L'attestation nous parvient le jour même.",
    },
    {
      pictogram: `${ICONS}icon_remboursements_accent.svg`,
      text: 'Vous êtes remboursée',
      description: 'En moyenne, un jour plus tard.',
    },
  ],
  secondaryBottomBtnContent: 'En savoir plus',
  primaryBottomBtnContent: 'SHARED.UNDERSTOOD',
};

/**
 * The busy sample is the full one with only the loading flag added, so any other difference on
 * screen comes from the template. The everything sample doesn't use the shared content. It fills
 * both contacts and blockInfo, which are separate lists, and only the entry in blockInfo has a
 * button.
 */
export const infoPicto = samplesOf(InfoPictoTemplateComponent, {
  full: { infoPictoTextData: eAttest },
  busy: { infoPictoTextData: { ...eAttest, isLoading: true } },
  everything: {
    infoPictoTextData: {
      navBarDetailsData: { title: 'Supprimer le brouillon' },
      greyContent: true,
      iconIsError: true,
      pictogram: `${ICONS}icon_warning_primary.svg`,
      title: 'Voulez-vous supprimer votre demande ?',
      subtitle: 'Elle contient déjà <b>deux attestations</b>.',
      textNotCentered: 'Frais de logopédie, commencée le 12 janvier',
      contactsStyle: 'centered',
      contacts: [{ pictogram: `${ICONS}icon_document_accent.svg`, text: 'Deux documents', description: 'En PDF' }],
      biggerDescription: 'Les documents restent sur votre téléphone.',
      description: 'Vous pourrez recommencer à tout moment.',
      blockInfo: [
        {
          pictogram: `${ICONS}icon_phone_accent.svg`,
          text: 'Une question ?',
          description: 'Nos conseillers vous répondent.',
          button: 'Nous téléphoner',
          buttonType: 'C08C',
        },
      ],
      link: 'Lire les conditions',
      smallInformationBottom: 'Un brouillon est gardé 30 jours.',
      tertiaryBottomBtnContent: 'SHARED.CANCEL',
      secondaryBottomBtnContent: 'Garder le brouillon',
      primaryBottomBtnContent: 'Supprimer',
    },
  },
  waiting: {},
});

/**
 * Each button has its own state: in the busy sample the secondary one is disabled while the
 * primary one is loading. That sample also leaves out the pictogram and the text, so neither can
 * be counted on.
 */
export const validation = samplesOf(ValidationTemplateComponent, {
  full: {
    validationData: {
      pictogram: `${ICONS}icon_validation.svg`,
      title: 'Votre rendez-vous <br>est annulé',
      text: 'Vous recevrez une confirmation par e-mail.',
      secondaryBottomBtnContent: 'Prendre un autre rendez-vous',
      primaryBottomBtnContent: 'SHARED.UNDERSTOOD',
    },
  },
  busy: {
    validationData: {
      title: 'Annuler ce rendez-vous ?',
      secondaryBottomBtnContent: 'Le garder',
      secondaryBottomBtnContentIsDisabled: true,
      primaryBottomBtnContent: 'Annuler le rendez-vous',
      primaryBottomBtnContentIsLoading: true,
    },
  },
  waiting: {},
});

/**
 * The type of an item decides the shape of its value: a string for Text, a path for Image and an
 * object for Section, whose description is a list of lines. The two must be changed together. The
 * header data is an input of its own beside data. The footer text is a single space, which counts
 * as true in a condition, unlike an empty string.
 */
export const help = samplesOf(HelpTemplateComponent, {
  full: {
    navBarDetailsData: { title: 'Numéro INAMI' },
    data: {
      items: [
        { type: 'Text', value: "Ce numéro se trouve en haut de l'attestation." },
        { type: 'Image', value: './assets/logos/logo_isi.svg' },
        {
          type: 'Section',
          value: {
            pictogram: `${ICONS}icon_doctor_accent.svg`,
            label: 'Chez un médecin',
            required: true,
            description: ["Sur l'attestation.", 'Sur sa prescription.'],
            content: 'Il compte onze chiffres.',
          },
        },
      ],
      primaryFooterBtnText: ' ',
    },
  },
});

/**
 * Has no pages, so each sample that spreads it must add them.
 */
const maintenance = {
  navBarDetailsData: { title: 'WARNING.MAINTENANCE' },
  pictogram: `${ICONS}icon_info_primary.svg`,
  primaryBottomBtnContent: 'SHARED.UNDERSTOOD',
};

/**
 * Page texts hold markup, and the first one also has loose text after its paragraph, so the
 * template can't expect a single wrapping element. The three pages come from a map over their
 * titles: each gets its own object and button, but the same text. The waiting sample still has its
 * header and its button label with an empty list of pages, so code that reads the first page must
 * allow for there being none.
 */
export const communication = samplesOf(CommunicationTemplateComponent, {
  'one-page': {
    communicationData: {
      ...maintenance,
      pages: [
        {
          title: 'Maintenance en cours',
          text: "<p>Nous améliorons l'application. Elle sera de retour à 14 heures.</p>Vos remboursements<br>Vos rendez-vous",
          buttons: [{ contentText: 'Appeler Velora' }, { contentText: '' }],
        },
      ],
    },
  },
  'three-pages': {
    communicationData: {
      ...maintenance,
      pages: ['Bougez plus', 'Mangez mieux', 'Dormez bien'].map(title => ({
        title,
        text: 'Velora vous rembourse :<ul><li>50 € par an</li><li>la première séance</li></ul>',
        buttons: [{ contentText: 'En savoir plus' }],
      })),
    },
  },
  waiting: { communicationData: { ...maintenance, pages: [] } },
});
