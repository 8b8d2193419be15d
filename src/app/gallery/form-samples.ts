/*
 * Supplies made-up content for the templates on which members pick an option or fill in a form.
 * Each export ties one template component to a set of named samples, and a sample holds the input
 * values for one state of the page, such as filled in, loading, in error or sending. The data is
 * static: flags for loading, errors and disabled buttons are written by hand, not worked out here.
 * In the list of radio buttons, the waiting sample keeps only the header data, so the template has
 * to cope without its title and options.
 */
import { InputMasks } from '@core/rules/input-masks';
import { ContentContactTemplateComponent } from '@ui/templates/content-contact/content-contact-template-component';
import { ContentTextTemplateComponent } from '@ui/templates/content-text/content-text-template-component';
import { ListRadioTemplateComponent } from '@ui/templates/list-radio/list-radio-template-component';
import { PersonalDataModifyTemplateComponent } from '@ui/templates/personal-data-modify/personal-data-modify-template-component';
import { SystemFormRadioTemplateComponent } from '@ui/templates/system-form-radio/system-form-radio-template-component';
import { SystemFormTemplateComponent } from '@ui/templates/system-form/system-form-template-component';
import { TextAreaFormTemplateComponent } from '@ui/templates/text-area-form/text-area-form-template-component';
import { samplesOf } from './samples';

/**
 * Ends with a slash because file names are appended directly: adding icon_info_accent.svg gives
 * ./assets/icons/icon_info_accent.svg. The path is relative, so the browser resolves it against
 * the base address of the document.
 */
const ICONS = './assets/icons/';
/**
 * Bounds are written as year-month-day strings and cover one whole calendar year. Sample periods
 * outside that year need both strings changed.
 */
const YEAR = { minString: '2026-01-01', maxString: '2026-12-31' };
/**
 * The start and the end refer to the same YEAR object, so both have identical bounds and a change
 * to YEAR moves both. The system form and the period sample of the text page share this object
 * too, so code that modified it in place would alter both samples.
 */
const PERIOD = { title: 'Pour quelle période ?', startDate: YEAR, endDate: YEAR };

// Pages on which members choose something or fill something in.

export const listRadio = samplesOf(ListRadioTemplateComponent, {
  full: {
    listRadioData: {
      dataAreLoaded: true,
      navbarDetailsData: { title: 'Prendre rendez-vous', rightBtnText: 'SHARED.NEXT', rightBtnIsDisabled: true },
      title: 'Prendre rendez-vous',
      radioData: {
        description: 'Quelle est la raison de votre venue ?',
        selectItemsData: [
          { value: 1, text: 'Incapacité de travail', picto: `${ICONS}icon_hurt_accent.svg` },
          { value: 2, text: 'Naissance ou adoption', picto: `${ICONS}icon_maternite_accent.svg`, isChecked: true },
          {
            value: 3,
            text: 'Électroencéphalographie et oto-rhino-laryngologie',
            picto: `${ICONS}icon_doctor_accent.svg`,
          },
          { value: 4, text: 'Service social et Assistance sociale', picto: `${ICONS}icon_social_accent.svg` },
        ],
      },
      footerLabel: 'Je ne trouve pas ma raison',
    },
  },
  waiting: { listRadioData: { navbarDetailsData: { title: 'Prendre rendez-vous' } } },
});

/**
 * The three rows grow step by step: one has only a pictogram and text, the next adds a
 * description, and the last adds a button with its own style. The first group has no title, which
 * shows that a group may start straight with its rows. The subtitle contains markup, so it has to
 * be rendered as HTML for the bold word to appear. The waiting sample passes no inputs, not even
 * an empty data object.
 */
export const contentContact = samplesOf(ContentContactTemplateComponent, {
  full: {
    data: {
      navBarDetailsData: { title: 'Vous partez quelques jours ?' },
      greyContent: true,
      title: 'Prévenez-nous en cas de voyage',
      subtitle: 'Vous restez ainsi <b>indemnisé</b> pendant votre séjour.',
      contacts: [
        {
          rowsData: [
            {
              pictogram: `${ICONS}icon_voyage_accent.svg`,
              text: 'Signalez chaque absence de plusieurs jours pendant votre incapacité',
            },
          ],
        },
        {
          title: 'Vous partez en voyage en Belgique ou ailleurs en Europe',
          rowsData: [
            {
              pictogram: `${ICONS}icon_info_accent.svg`,
              text: 'Prévenez-nous au moins 3 semaines avant votre départ',
              description: 'Le médecin-conseil ne vous convoquera pas pendant votre séjour.',
            },
            {
              pictogram: `${ICONS}icon_warning_primary.svg`,
              pictoStyle: 'C04B',
              text: 'Votre carte européenne n’est plus valable',
              button: 'Commander',
              buttonType: 'C08C',
            },
          ],
        },
      ],
      secondaryButtonText: 'Je pars à une autre période',
      primaryButtonText: 'Je pars pendant mon incapacité',
    },
  },
  waiting: {},
});

/**
 * The error sample is consistent with its own message: in a Belgian account number the last two
 * digits are the first ten modulo 97, and 5390075470 modulo 97 is 34, while this number ends in
 * 35. Nothing here computes that, so the error flag, the message and the disabled submit button
 * must be kept in step by hand. The phone sample uses the same mask for the main and the optional
 * field. The sending sample marks loading twice, once for the header and once for the page, and
 * sets no mask for the e-mail.
 */
export const personalDataModify = samplesOf(PersonalDataModifyTemplateComponent, {
  full: {
    templateClass: 'ion-page',
    data: {
      navBarDetailsData: { shouldUpperLeftButtonBeAnArrow: true, rightBtnText: 'Passer' },
      pictogram: `${ICONS}icon_mobile_accent.svg`,
      title: 'Votre numéro de téléphone',
      subtitle: 'Sur quel numéro de téléphone voulez-vous être contacté ?',
      description: 'Seuls les numéros de téléphone belges et frontaliers sont actuellement pris en charge',
      divider: 'Mobile',
      info: '0470 12 34 56',
      mask: InputMasks.PHONE_MASK,
      isPhoneNumber: true,
      optional: { divider: 'Fixe', placeholder: 'Numéro de téléphone fixe', mask: InputMasks.PHONE_MASK },
      footerBtnContent: 'Suivant',
      footerBtnStyle: 'C08A',
    },
  },
  error: {
    templateClass: 'ion-page',
    data: {
      navBarDetailsData: { title: 'Modifier le compte bancaire' },
      dividerTitle: 'Compte de remboursement',
      divider: 'IBAN',
      info: 'BE68 5390 0754 7035',
      mask: InputMasks.BANK_ACCOUNT_MASK,
      inputIcon: `${ICONS}icon_euro_accent.svg`,
      infoMessage: 'Ce compte sert aussi pour votre famille.',
      error: true,
      errorMessage: 'Entrez un numéro de compte valide',
      optional: { divider: 'BIC/SWIFT', placeholder: 'BANK XX YY ZZ', mask: InputMasks.BIC_SWIFT_MASK },
      informationText: 'Vos prochains remboursements arriveront sur ce compte.',
      linkBtn: 'Ce n’est pas mon compte',
      submitIsDisabled: true,
      tertiaryBottomBtnContent: 'Mon compte n’est pas belge',
      secondaryBottomBtnContent: 'Contacter Velora',
      footerBtnContent: 'Valider',
      footerBtnStyle: 'C08A',
    },
  },
  sending: {
    templateClass: 'ion-page',
    data: {
      navBarDetailsData: { title: 'Modifier : e-mail', serviceIsLoading: true },
      divider: 'E-mail',
      info: 'anne.dupont@exemple.be',
      serviceIsLoading: true,
      footerBtnContent: 'Valider',
      footerBtnStyle: 'C08A',
    },
  },
});

/**
 * Choices carry string values, and the second one starts checked, so the page opens with a
 * selection already made. That choice also has by far the longest name, which shows how the row
 * copes with a narrow screen. The waiting sample leaves out the form data altogether.
 */
export const systemForm = samplesOf(SystemFormTemplateComponent, {
  full: {
    systemFormData: {
      navBarDetailsData: { title: 'Demande de documents' },
      title: 'Pour qui commander les documents ?',
      description: 'Chacun reçoit les siens à son adresse.',
      selectChoices: [
        { text: 'ANNE DUPONT', value: '1' },
        { text: 'JEAN-CHRISTOPHE VANDENSCHRIECK-DELACROIX', value: '2', isChecked: true },
        { text: 'LÉA MARTIN', value: '3' },
      ],
      selectLengthPeriod: PERIOD,
      secondaryButtonText: 'Annuler',
      primaryButtonText: 'Continuer',
    },
  },
  waiting: {},
});

/**
 * In the full sample neither question has a checked answer. The loading sample has one question
 * whose rows carry no text, only values; these differ, so the rows can still be told apart. It
 * marks loading both on the form and on the question. The sending sample drops the second
 * question, checks the only answer and puts the loading state on the primary button. The postal
 * answer holds line breaks as markup, so its text must be rendered as HTML.
 */
export const systemFormRadio = samplesOf(SystemFormRadioTemplateComponent, {
  full: {
    systemFormRadioData: {
      navBarDetailsData: { title: 'Recevoir le document' },
      firstRadioData: {
        title: 'Quel est votre statut ?',
        selectItemsData: [
          { value: 'EMPLOYEE', text: 'Ouvrier, employé ou chômeur' },
          { value: 'INDEPENDENT', text: 'Indépendant' },
        ],
      },
      secondRadioData: {
        title: 'Comment recevoir le formulaire ?',
        selectItemsData: [
          { value: 'POSTAL', text: 'Par voie postale à mon adresse<br>Rue des Tanneurs, 12<br>BE-5000 Namur' },
          { value: 'PRINT', text: 'Imprimer le formulaire moi-même' },
        ],
      },
      secondaryButtonText: 'Me faire livrer à une autre adresse',
      primaryButtonText: 'Continuer',
    },
  },
  loading: {
    systemFormRadioData: {
      showSkeleton: true,
      firstRadioData: {
        title: 'À quelle adresse les envoyer ?',
        isLoading: true,
        selectItemsData: [{ value: 'skeleton 0' }, { value: 'skeleton 1' }],
      },
    },
  },
  sending: {
    systemFormRadioData: {
      navBarDetailsData: { title: 'Recevoir le document' },
      firstRadioData: {
        title: 'Quel est votre statut ?',
        selectItemsData: [{ value: 'EMPLOYEE', text: 'Ouvrier, employé ou chômeur', isChecked: true }],
      },
      secondaryButtonText: 'Autre adresse',
      primaryButtonText: 'Continuer',
      primaryButtonIsLoading: true,
    },
  },
});

/**
 * Buttons are named primaryButton and secondaryButton here, without the Text suffix that the
 * contact page uses, so data can't be copied from one to the other unchanged. The samples cover
 * three uses of the same template: contacts with buttons, a period to choose below a description
 * written in HTML, and an address without a button while the primary button is loading. Only the
 * second contact of the full sample sets a button type; the first relies on whatever the template
 * does without one.
 */
export const contentText = samplesOf(ContentTextTemplateComponent, {
  full: {
    contentTextData: {
      navBarDetailsData: { title: 'Service social' },
      contentIsGrey: true,
      title: 'Contactez le Service social de votre région',
      subtitle: 'Il vous aide <b>gratuitement</b> dans vos démarches.',
      contacts: [
        {
          pictogram: `${ICONS}icon_mobile_accent.svg`,
          text: 'Par téléphone',
          description: 'Le Service social de votre région à votre écoute',
          button: 'Appeler le 081 25 07 60',
        },
        {
          pictogram: `${ICONS}icon_chat_accent.svg`,
          text: 'Par message',
          description: 'Écrire au Service social de votre région',
          button: 'Envoyer un message',
          buttonType: 'C08C',
        },
      ],
      primaryButton: 'Terminer',
    },
  },
  period: {
    contentTextData: {
      navBarDetailsData: { title: 'Partager mes données' },
      title: 'Vous partagez vos données',
      centeredTitle: true,
      description:
        '<p>Votre médecin généraliste voit :</p><ul><li>vos remboursements</li><li>vos attestations</li></ul>',
      selectLengthPeriod: PERIOD,
      tertiaryButton: 'En savoir plus',
      secondaryButton: 'Refuser',
      primaryButton: 'Partager',
    },
  },
  addresses: {
    contentTextData: {
      navBarDetailsData: { title: 'Commander des vignettes' },
      title: 'Nous allons vous les envoyer à cette adresse',
      centeredTitle: true,
      contacts: [
        {
          pictogram: `${ICONS}icon_mailbox_accent.svg`,
          text: 'Pour Anne D.',
          description: 'Rue des Tanneurs, 12<br>BE-5000 Namur',
        },
      ],
      secondaryButton: 'Me faire livrer à une autre adresse',
      primaryButton: 'Commander',
      primaryButtonIsLoading: true,
    },
  },
});

/**
 * The two samples place their main action differently. The full one turns on the footer, names its
 * button and asks for three rows of text; the error one leaves the footer out and has a disabled
 * button in the header instead. The error flag and its message are set together, while the number
 * of rows is left to the template.
 */
export const textAreaForm = samplesOf(TextAreaFormTemplateComponent, {
  full: {
    textAreaFormData: {
      navbarDetailsData: { title: 'Je ne reconnais pas cette prestation' },
      pictogram: `${ICONS}icon_info_primary.svg`,
      title: 'Vous ne reconnaissez pas cette prestation ?',
      description: 'Dites-le-nous : nous la vérifions avec le prestataire.',
      divider: 'Commentaire (facultatif)',
      placeholder: 'Pourquoi la prestation vous semble-t-elle incorrecte ?',
      numberOfRows: 3,
      showFooter: true,
      primaryBottomButtonContent: 'Signaler la prestation',
    },
  },
  error: {
    textAreaFormData: {
      navbarDetailsData: { title: 'Autre raison', rightBtnText: 'SHARED.NEXT', rightBtnIsDisabled: true },
      divider: 'Résumé',
      placeholder: 'Décrivez la raison de votre venue',
      errorInForm: true,
      errorMessage: 'La raison du rendez-vous ne peut pas être vide',
    },
  },
});
