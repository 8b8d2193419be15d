/*
 * Prepares input data for six explanatory templates. Each export pairs a template class with an
 * object whose keys name a variant and whose values hold the inputs for that variant, and hands
 * both to samplesOf. Variants range from a filled-in page to rare combinations, and each set ends
 * with a waiting one that has little or no data. Everything is built once when the module loads,
 * so constants used by several variants are shared objects and should not be changed in place.
 */
import { CoverBlockTemplateComponent } from '@ui/templates/cover-block/cover-block-template-component';
import { InfoDeepPageButtonEnum } from '@ui/templates/info-deep-page/info-deep-page-data';
import { InfoDeepPageTemplateComponent } from '@ui/templates/info-deep-page/info-deep-page-template-component';
import { InformationTemplateComponent } from '@ui/templates/information/information-template-component';
import { ListDoubleTemplateComponent } from '@ui/templates/list-double/list-double-template-component';
import { SystemLvlTwoTemplateComponent } from '@ui/templates/system-lvl-two/system-lvl-two-template-component';
import { TimelineTemplateComponent } from '@ui/templates/timeline/timeline-template-component';
import { samplesOf } from './samples';

/**
 * Ends with a slash because file names are appended directly to it.
 */
const ICONS = './assets/icons/';
/**
 * Evaluated while the module loads, so it has to stay below ICONS. Rows that use it show an arrow
 * at the right; the row in OFFICE without it shows what happens when there is nothing to open.
 */
const ARROW = `${ICONS}icon_arrow-right_light.svg`;
/**
 * Tests wrapping and overflow: the first word alone has 25 letters and no hyphen to break at. It
 * stands in for a row label, a call to action, an uncovered item, a contact text and a page title,
 * so shortening it weakens all of those samples at once.
 */
const LONG_TEXT = 'Anticonstitutionnellement indemnisable : oto-rhino-laryngologie et électroencéphalographie';

// Pages that explain something, and the settings.

export const systemLvlTwo = samplesOf(SystemLvlTwoTemplateComponent, {
  full: {
    systemLvlTwoData: {
      navBarDetailsData: { title: 'Paramètres' },
      listsRowsWithArrowGroup: [
        {
          title: 'Votre application',
          rowsDataWithArrow: [
            { content: 'Notifications' },
            { content: 'Préférences de communication' },
            { content: 'Apparence', contentRight: 'Automatique' },
          ],
        },
      ],
      rowsIonToggleLabel: 'Me prévenir',
      rowsIonToggle: [
        { text: 'D’un remboursement', subText: 'Dès que le montant est versé', isChecked: true },
        { text: 'D’un nouveau document', isChecked: true },
        { text: 'Des conseils santé' },
      ],
      rowsCallToActionDataLabel: 'Connecté en tant que…',
      rowsCallToActionData: [
        { pictogram: `${ICONS}icon_user_accent.svg`, text: 'Anne Dupont', button: 'Se déconnecter' },
      ],
      footerText: 'Version 7.2.0',
    },
  },
  preferences: {
    systemLvlTwoData: {
      navBarDetailsData: { hasToManagedCloseModalInsteadOfBack: true },
      pictogram: `${ICONS}icon_chat_accent.svg`,
      title: 'Restez informés',
      titleIsCentered: true,
      subtitle: 'Quelles communications souhaitez-vous recevoir de Velora ?',
      subtitleIsCentered: true,
      rowsIonToggle: [
        { text: 'Communications importantes', subText: 'Ce que vous devez faire, et jusqu’à quand' },
        { text: 'Conseils personnalisés', subText: 'Pour rester en bonne santé' },
      ],
      secondaryButtonText: 'Plus tard',
      primaryButtonText: 'Suivant',
      primaryButtonIsDisabled: true,
    },
  },
  everything: {
    systemLvlTwoData: {
      navBarDetailsData: { title: 'Préférences de communication' },
      iconIsError: true,
      pictogram: `${ICONS}icon_warning_primary.svg`,
      title: 'Vos notifications sont désactivées',
      subtitle: 'Vous les recevez par la poste.',
      listsRowsWithArrowGroup: [
        { rowsDataWithArrow: [{ content: 'Sans titre' }] },
        { rowsDataWithArrow: [{ content: 'Sans titre non plus', contentRightIsLoading: true }] },
        {
          title: 'Notifications push',
          description: 'Vos remboursements, vos nouveaux documents et ce que vous devez encore faire',
          divider: 'Sur ce téléphone',
          rowsDataWithArrow: [
            { content: 'Recevoir les notifications', contentRight: 'Désactivé' },
            { content: LONG_TEXT, contentRight: 'Électroniquement' },
          ],
        },
      ],
      rowsIonToggleLabel: 'Aucun choix possible',
      rowsCallToActionData: [{ text: LONG_TEXT, button: 'Se déconnecter', buttonIsLoading: true }],
      footerText: 'ACC version - Not on a real device',
      isLoading: true,
      primaryButtonText: 'Suivant',
    },
  },
  waiting: { serviceIsLoading: true, systemLvlTwoData: { navBarDetailsData: { title: 'Paramètres' } } },
});

/**
 * The three blocks differ in shape. The first maps three strings to items that share one
 * pictogram, the second has a header but items without pictograms, and the third has a styled
 * pictogram but no header. All three bottom buttons are filled, which is the fullest footer for
 * this template. The waiting variant passes no listDoubleData at all, rather than an empty record,
 * so the template has to cope with an absent input.
 */
export const listDouble = samplesOf(ListDoubleTemplateComponent, {
  full: {
    listDoubleData: {
      navBarDetailsData: { title: 'Partage de données santé Velora' },
      title: 'Vous partagez vos données de santé avec Marc',
      description: 'Vous êtes majeure : vous décidez si votre titulaire peut voir vos données.',
      link: 'Plus d’informations',
      firstBlock: {
        header: 'Données concernées',
        covers: ['Vos demandes de remboursement', 'Vos coordonnées', 'Votre carte européenne d’assurance maladie'].map(
          text => ({ pictogram: `${ICONS}icon_eye_open_accent.svg`, text }),
        ),
      },
      secondBlock: {
        header: 'Ce qui ne change pas',
        covers: [
          { text: 'Vous restez couverte par votre titulaire' },
          { text: 'Vos remboursements arrivent sur le compte de votre titulaire' },
        ],
      },
      thirdBlock: {
        covers: [{ pictogram: `${ICONS}icon_check_accent.svg`, pictoStyle: 'C04A', text: 'Vous partagez vos données' }],
      },
      smallInformation: 'Vous pouvez changer d’avis à tout moment',
      needHelpLink: 'J’ai besoin d’aide',
      secondaryBottomBtnContent: 'Autoriser le partage de mes données',
      firstPrimaryBottomBtnContent: 'Ne plus partager mes données',
      secondPrimaryBottomBtnContent: 'Continuer à partager mes données',
    },
  },
  waiting: {},
});

/**
 * Fills the covered, partly covered and uncovered groups together, so their order and spacing can
 * be compared. Items come with and without a description, and one uses the long text. The
 * explanation holds markup, so it only reads well where it is rendered as HTML. Mind the property
 * names: unCovered has a capital C in the middle and uncoveredButton does not.
 */
export const coverBlock = samplesOf(CoverBlockTemplateComponent, {
  full: {
    coveredData: {
      navBarDetailsData: { title: 'Ce qui est couvert' },
      mainTitle: 'Votre carte européenne',
      explanation: 'Elle vaut pour des soins <b>imprévus</b>.<br>Prenez-la toujours avec vous.',
      covered: {
        header: 'Totalement couvert',
        covers: [
          {
            pictogram: `${ICONS}icon_couvert-full_accent.svg`,
            text: 'Frais d’hospitalisation urgents',
            description: 'de l’assurance complémentaire',
          },
          {
            pictogram: `${ICONS}icon_couvert-full_accent.svg`,
            text: 'Frais de rapatriement',
            description: 'Si vous ne pouvez recevoir les soins nécessaires sur place',
          },
        ],
      },
      partialCovered: {
        header: 'Partiellement couvert',
        covers: [
          { pictogram: `${ICONS}icon_check_accent.svg`, text: 'Dialyses', description: 'Jusqu’à 15 par an' },
          { pictogram: `${ICONS}icon_check_accent.svg`, text: 'Frais de cercueil', description: 'Jusqu’à 1000 €' },
        ],
      },
      unCovered: {
        header: 'Pas couvert',
        covers: [
          { pictogram: `${ICONS}icon_cross_primary.svg`, text: 'Médicaments sans prescription' },
          { pictogram: `${ICONS}icon_cross_primary.svg`, text: LONG_TEXT },
        ],
      },
      uncoveredButton: 'Afficher tout',
      ceamZoneTitle: 'Zone de couverture de la carte européenne d’assurance maladie',
      countryList: [
        { text: 'Union européenne', description: 'Dans ses 27 pays' },
        { text: 'Islande' },
        { text: 'Liechtenstein' },
      ],
      primaryButtonText: 'SHARED.UNDERSTOOD',
    },
  },
  waiting: {},
});

/**
 * Base record for two variants of the information template, which is why it is a constant of its
 * own. The timetable is generated from the day numbers 1 to 7. Days below 6 get a morning slot,
 * and an afternoon slot too except day 3, whose endTime is undefined; days 6 and 7 get only the
 * closed key in startTime. So day 2 has both slots, day 3 just the morning, and day 6 none.
 */
const OFFICE = {
  navBarDetailsData: { title: 'Infos agence Velora' },
  title: 'Namur',
  subtitle: 'Ouvert actuellement',
  primaryButton: { text: 'Prendre rendez-vous' },
  rowsLargeData: [
    {
      label: 'Rue des Tanneurs 12, 5000, Namur',
      leftPictogram: `${ICONS}icon_pin_accent.svg`,
      rightButtonPictogram: ARROW,
    },
    { label: 'Non renseigné', leftPictogram: `${ICONS}icon_mobile_accent.svg` },
    {
      label: 'Permanence sociale',
      leftPictogram: `${ICONS}icon_check_accent.svg`,
      rightButtonPictogram: ARROW,
    },
  ],
  timetable: {
    title: 'Horaires (sans rendez-vous)',
    subtitle: 'Fermetures',
    icon: `${ICONS}icon_arrow-bottom_dark.svg`,
    informationComponents: [
      { text: 'Congé annuel', description: 'Du lundi 20 juillet à 08:00 au vendredi 31 juillet à 17:00' },
    ],
    schedule: {
      days: [1, 2, 3, 4, 5, 6, 7].map(id => ({
        id,
        name: `SHARED.DAYS.${id}`,
        ...(id < 6
          ? { startTime: '08h30 - 12h00', endTime: id === 3 ? undefined : '13h00 - 16h30' }
          : { startTime: 'AGENCY-INFORMATION.CLOSED' }),
      })),
    },
  },
};

/**
 * The full variant passes OFFICE itself, and the grey one a copy with changes. That copy is
 * shallow, so timetable needs its own spread; without it the schedule and the closures would be
 * lost when icon and subtitle are replaced. The undefined values are deliberate: they override
 * what OFFICE sets, whereas leaving the keys out would keep 'Ouvert actuellement' and the
 * appointment button. The navigation bar is replaced as a whole, and the rows stay shared with
 * OFFICE.
 */
export const information = samplesOf(InformationTemplateComponent, {
  full: { informationTemplateData: OFFICE },
  grey: {
    informationTemplateData: {
      ...OFFICE,
      greyBackground: true,
      navBarDetailsData: { title: 'Permanence sociale', rightBtnText: 'Fermer' },
      title: 'Permanence sociale',
      subtitle: undefined,
      primaryButton: undefined,
      timetable: { ...OFFICE.timetable, icon: undefined, subtitle: 'Fermeture' },
    },
  },
  waiting: {},
});

/**
 * Shared by the grey and everything variants of the timeline. Without as const, values such as
 * 'start' and 'primary' would widen to string and no longer fit a property that accepts only
 * certain words. The price is that timelinesData becomes a readonly tuple, which the grey variant
 * has to copy. There are just two steps, a start directly followed by an end, with nothing between
 * them.
 */
const MAF = {
  greyContent: true,
  mainTitle: 'Vous bénéficiez d’une aide financière jusqu’à la fin de l’année',
  timelinesData: [
    {
      title: '812.4 €',
      text: 'C’est ce que vous avez payé. Vous dépassez la limite : vous êtes mieux remboursée.',
      description: 'Jusqu’au 31/12/2026 inclus',
      pictogram: `${ICONS}icon_economy_white.svg`,
      pictoStyle: 'start',
      backgroundColor: 'primary',
      buttonContent: 'Voir le détail',
      buttonStyle: 'alternative',
    },
    {
      text: 'Début de votre couverture MàF 01/01/2026',
      pictogram: `${ICONS}icon_calendrier_white.svg`,
      pictoStyle: 'end',
      backgroundColor: 'primary',
      link: 'Comment le MàF est calculé ?',
    },
  ],
} as const;

/**
 * Three ways to fill the same template. In full, the middle step sets
 * backgroundColorAroundTimeLine where its neighbours set backgroundColor. In grey, the steps are
 * copied into a new array because the constant's own is readonly, and the copy must follow the
 * spread of MAF to take its place. In everything, MAF supplies only greyContent and mainTitle,
 * since its two steps are replaced by a single one with the 'solo' style; the contact blocks there
 * come with and without a button.
 */
export const timeline = samplesOf(TimelineTemplateComponent, {
  full: {
    timelineTemplateData: {
      navBarDetailsData: {
        title: 'Recevoir un document à compléter',
        hasToManagedCloseModalInsteadOfBack: true,
      },
      pictogram: `${ICONS}icon_document_accent.svg`,
      isCenter: true,
      mainTitle: 'Recevoir un document à faire compléter par votre médecin',
      timelinesData: [
        {
          text: 'Recevez le document chez vous, ou téléchargez-le',
          pictogram: `${ICONS}icon_document_accent.svg`,
          pictoStyle: 'start',
          backgroundColor: 'light-accent',
        },
        {
          text: 'Amenez ce document lors de votre visite chez votre médecin',
          pictogram: `${ICONS}icon_doctor_accent.svg`,
          pictoStyle: 'between',
          backgroundColorAroundTimeLine: 'light-accent',
        },
        {
          text: 'Envoyez-le nous',
          description: 'Velora, rue des Tanneurs 12<br>5000 Namur',
          pictogram: `${ICONS}icon_mailbox_accent.svg`,
          pictoStyle: 'end',
          backgroundColor: 'light-accent',
        },
      ],
      primaryBottomBtnContent: 'Recevoir le document',
    },
  },
  grey: {
    timelineTemplateData: {
      ...MAF,
      timelinesData: [...MAF.timelinesData],
      navBarDetailsData: { title: 'MàF : Limite de dépenses' },
      tertiaryBottomBtnContent: 'Voir l’historique',
    },
  },
  everything: {
    timelineTemplateData: {
      ...MAF,
      navBarDetailsData: { title: 'Demander un remboursement' },
      pictogram: `${ICONS}icon_remboursements_accent.svg`,
      subtitle: 'Collez une vignette sur chaque attestation.',
      smallText: 'Gardez l’original <b>pendant un an</b>.',
      dividerTitle: 'Avant de commencer',
      contactBlocks: [
        {
          pictogram: `${ICONS}icon_document_accent.svg`,
          text: 'Vous n’avez plus de vignettes ?',
          button: 'En commander',
          buttonType: 'C08C',
        },
        { pictogram: `${ICONS}icon_info_accent.svg`, text: LONG_TEXT, description: 'Demandez l’avis du médecin.' },
      ],
      timelinesData: [{ pictogram: `${ICONS}icon_check_accent.svg`, pictoStyle: 'solo', title: 'Une seule étape' }],
      secondaryBottomBtnContent: 'SHARED.CONTACT-VELORA',
      primaryBottomBtnContent: 'SHARED.UNDERSTOOD',
      tertiaryBottomBtnContent: 'Voir l’historique',
    },
  },
  waiting: {},
});

/**
 * The full variant fills the contact block, the information and three button texts, while plain
 * has one button text, a different button type and no navigation bar. Note where the loading flag
 * sits: here serviceIsLoading belongs inside infoDeepPageData, whereas the waiting variant of
 * systemLvlTwo sets it beside the data record. Moving it to the other level would address a
 * different property.
 */
export const infoDeepPage = samplesOf(InfoDeepPageTemplateComponent, {
  full: {
    infoDeepPageData: {
      navBarDetailsData: { title: 'Aide à domicile' },
      pictogram: `${ICONS}icon_home_accent.svg`,
      backgroundIconIsBlue: true,
      title: 'Nous trouvons quelqu’un pour vous aider',
      text: 'Après une hospitalisation, une aide vient chez vous <b>pendant deux semaines</b>.',
      contactBlock: {
        pictogram: `${ICONS}icon_phone_accent.svg`,
        text: 'Service social',
        description: 'Du lundi au vendredi, de 8 h 30 à 17 h',
        button: 'Appeler',
        buttonType: 'C08C',
      },
      information: { text: 'Réponse en deux jours', description: 'Le week-end, comptez un jour de plus.' },
      buttonEnumType: InfoDeepPageButtonEnum.DEFAULT,
      firstButtonContent: 'Plus tard',
      secondButtonContent: 'Demander une aide',
      thirdButtonContent: 'En savoir plus',
    },
  },
  plain: {
    infoDeepPageData: {
      serviceIsLoading: true,
      pictogram: `${ICONS}icon_home_accent.svg`,
      title: LONG_TEXT,
      buttonEnumType: InfoDeepPageButtonEnum.ITSME,
      firstButtonContent: 'Plus tard',
    },
  },
  waiting: {},
});
