/*
 * Supplies made-up content for pages built from rows: plain lists, refund details, large lists and
 * two samples with components of their own. Each export pairs a component with named sets of input
 * values, one for each state to look at. Shared objects hold what several states have in common; a
 * sample spreads one of them first and then adds or replaces keys. The states differ in what is
 * left out as much as in what is given, so an absent key, an empty list and a loading flag are
 * separate cases.
 */
import { ListLargeTemplateComponent } from '@ui/templates/list-large/list-large-template-component';
import { ListRegularTemplateComponent } from '@ui/templates/list-regular/list-regular-template-component';
import { MultiListsRegularTemplateComponent } from '@ui/templates/multi-lists-regular/multi-lists-regular-template-component';
import { RefundDetailsTemplateComponent } from '@ui/templates/refund-details/refund-details-template-component';
import { AgenciesSampleComponent } from './agencies-sample-component';
import { LongListSampleComponent } from './long-list-sample-component';
import { samplesOf } from './samples';

const ICONS = './assets/icons/';
/**
 * Built from ICONS, so it must stay below that constant: a const can't be read before its own line
 * has run.
 */
const ARROW = `${ICONS}icon_arrow-right_dark.svg`;
/**
 * Holds single words of over twenty letters, so it tests breaking inside a word as well as
 * wrapping between words. It serves as title, row text, description and label.
 */
const LONG_TEXT = 'Anticonstitutionnellement indemnisable : oto-rhino-laryngologie et électroencéphalographie';

// Pages made of rows.

const refunds = {
  navBarDetailsData: {
    title: 'Mes remboursements',
    rightBtnPicto: `${ICONS}icon_menu_primary.svg`,
    rightBtnLabel: 'Filtrer',
  },
  switchButtons: [{ text: 'Remboursements', isActive: true }, { text: 'Indemnités' }],
  primaryBottomBtnContent: 'Demander un remboursement',
};

/**
 * Amounts are strings, so a row can show a status in place of a number, as the two rows in
 * progress do. The empty sample gives an empty list of groups with its own message, whereas
 * waiting gives no data at all. The everything sample mixes both kinds of rows in one group,
 * includes a row that is still loading, and has a null among the groups, so code that walks
 * through the groups must allow for null. Its isLoading flag is an input beside the list data, not
 * a part of it.
 */
export const listRegular = samplesOf(ListRegularTemplateComponent, {
  full: {
    listRegularData: {
      ...refunds,
      listRegularGroups: [
        {
          dividerTitle: 'Traitement en cours',
          rowsAmountData: [
            {
              text: 'Pharmacie du Parc',
              description: 'Il y a 2 jours, pour Léa',
              amount: 'En cours',
              amountIsBlueText: true,
            },
            {
              text: 'Dr Sophie Lambert',
              tag: 'eAttest',
              description: 'Hier, pour moi',
              amount: 'En cours',
              amountIsBlueText: true,
            },
          ],
        },
        {
          dividerTitle: 'Déjà traités',
          rowsAmountData: [
            { text: 'Dentiste', description: 'Il y a 6 jours, pour Hugo', amount: '42.50', buttonActionData: {} },
            {
              text: 'Kinésithérapie',
              description: 'Il y a 9 jours, pour Marc Martin',
              amount: '118.24',
              buttonActionData: {},
            },
            { text: 'Lunettes', description: 'Il y a 17 jours, pour moi', amount: '50.00', buttonActionData: {} },
            { text: 'Stage sportif', description: 'Le 24/11/2026, pour Léa', amount: '30.00', buttonActionData: {} },
          ],
        },
      ],
    },
  },
  loading: {
    listRegularData: { ...refunds, listRegularGroups: [{ dividerTitle: 'SHARED.LOADING', dataAreLoading: true }] },
  },
  empty: {
    listRegularData: {
      ...refunds,
      listRegularGroups: [],
      emptyListPicto: `${ICONS}icon_remboursements_accent.svg`,
      emptyListMsg: 'Aucun remboursement effectué',
      emptyListDescription: 'Ces trois dernières années',
      emptyListDescriptionBis: 'Voir les demandes <b>en cours</b>',
    },
  },
  everything: {
    isLoading: true,
    listRegularData: {
      navBarDetailsData: { title: 'Bibliothèque de documents', rightBtnText: 'Filtrer' },
      title: 'Tous vos documents au même endroit',
      showSearchBarText: true,
      searchBarText: 'Nom du document',
      subtitle: 'Pour qui ?',
      description: 'Choisissez la personne que le document concerne.',
      listRegularGroups: [
        {
          dividerTitle: 'Attestations et prescriptions de physiothérapie',
          dividerDescription: 'À compléter par votre médecin',
          rowsRegularData: [
            { rowId: 1, text: 'Incapacité de travail', description: 'PDF, deux pages', rightPictogram: ARROW },
            { rowId: 2, leftPictogram: `${ICONS}icon_document_accent.svg`, text: LONG_TEXT, rightPictogram: ARROW },
            { dataAreLoading: true },
          ],
          rowsAmountData: [{ text: LONG_TEXT, description: LONG_TEXT, amount: '12345.67', buttonActionData: {} }],
        },
        null,
        { rowsRegularData: [{ text: 'Sans titre au-dessus', description: 'Et rien ne se passe quand on y touche' }] },
      ],
      bottomDescription: 'Les documents de plus de trois ans ne sont plus gardés.',
      secondaryBottomBtnContent: 'Contacter Velora',
      tertiaryBottomBtnContent: 'Je ne trouve pas mon document',
      primaryBottomBtnContent: 'Demander un document',
    },
  },
  waiting: {},
});

/**
 * The second list has lines only, which shows that the header and the footer may be left out.
 * Dates and numbers are strings that are already formatted.
 */
export const multiListsRegular = samplesOf(MultiListsRegularTemplateComponent, {
  full: {
    data: {
      navBarDetailsData: { title: 'Votre contrat' },
      lists: [
        {
          header: 'Hospitalisation',
          lines: [
            { text: 'Couvert depuis', rightInfo: '01/01/2019' },
            { text: 'Date du contrat', rightInfo: '12/11/2018' },
            { text: 'Numéro de police', rightInfo: '4700 125 889' },
            { text: 'Type', rightInfo: 'Chambre particulière avec supplément d’honoraires' },
          ],
          footer: 'Sous réserve du stage d’attente de six mois.',
        },
        { lines: [{ text: 'Couvert depuis', rightInfo: '01/01/2024' }] },
      ],
    },
  },
  waiting: {},
});

/**
 * Common base for the three samples below. The amounts are independent strings that nothing here
 * adds up: 64.05 paid, less 52.30 and 5.00, leaves 6.75, which no row shows. The list of
 * advantages is empty rather than absent, so a sample that wants some replaces the whole array.
 */
const refund = {
  navBarDetailsData: { title: 'Détail', rightBtnPicto: `${ICONS}icon_help_dark.svg`, rightBtnLabel: 'Aide' },
  detailIsLoaded: true,
  date: 'Traité le 18/12/2026',
  title: 'Consultation chez le Dr Sophie Lambert',
  listAmountsDescription: 'Détail de la prise en charge',
  rowsAmount: [
    { text: 'Montant payé', description: 'Consultation du 16/12/2026', amount: '64.05' },
    { text: 'Remboursé par Velora', description: 'Assurance obligatoire', amount: '52.30' },
    { text: 'Avantages Velora', description: 'Ticket modérateur', amount: '5.00' },
  ],
  rowsAdvantage: [],
  footerbuttonText: 'Obtenir la quittance',
  footerText: 'Temps moyen de traitement : 1 jour',
};

/**
 * Keys written after the spread win, so the order matters: with the spread last, waiting would get
 * detailIsLoaded true again and look finished. A spread doesn't merge arrays either; the single
 * advantage in the everything sample replaces the empty list. The amounts there include 7.5 with
 * one decimal and 1250.00 with four digits before the point, so formatting is tried on uneven
 * input.
 */
export const refundDetails = samplesOf(RefundDetailsTemplateComponent, {
  full: { refundDetailsTemplateData: refund },
  everything: {
    refundDetailsTemplateData: {
      ...refund,
      title: LONG_TEXT,
      listAmountsTitle: 'Montants',
      centeredDescription: 'Le solde vous est versé demain.',
      firstDescription: 'Vous avez reçu ce remboursement sur le compte BE68 5390 0754 7034.',
      secondDescription: 'Le ticket modérateur reste à votre charge.',
      rowsAdvantage: [{ text: 'Lunettes et lentilles', amount: '50.00' }],
      amountLists: [
        {
          title: 'Payé pour vous',
          amountsListRows: [{ text: 'Pharmacie du Parc', amount: '7.5', buttonActionData: {} }],
        },
        { amountsListRows: [{ text: 'Hôpital du Petit Bois', amount: '1250.00', buttonActionData: {} }] },
      ],
      footerLink: 'Signaler une erreur',
      footerButtonIsLoading: true,
    },
  },
  waiting: { refundDetailsTemplateData: { ...refund, detailIsLoaded: false } },
});

/**
 * The progress bar is a percentage set by hand: 312 spent out of a limit of 650 is 0.48, hence 48.
 * Changing either amount means changing the bar as well. Rows vary in what stands on the right: a
 * text, a list of file names, a bar with a small text below it, or a pictogram. The loading sample
 * gives six empty rows, with the skeleton flag beside the data and not inside it. The empty sample
 * has no groups key at all, unlike the regular list, which passes an empty array.
 */
export const listLarge = samplesOf(ListLargeTemplateComponent, {
  full: {
    listLargeData: {
      navBarDetailsData: { title: 'Vérifiez votre demande' },
      bigTitle: 'Tout est <b>correct</b> ?',
      smallTitle: 'Vous pouvez encore tout modifier.',
      informationText: {
        pictogram: `${ICONS}icon_info_accent.svg`,
        text: 'Gardez vos attestations',
        description: 'Nous pouvons les demander pendant un an.',
      },
      listLargeGroupItem: [
        {
          dividerTitle: 'Frais de logopédie',
          rightDividerTitle: 'Modifier',
          rowsLargeData: [
            { label: 'Personne concernée', rightText: 'Léa Martin' },
            { label: 'Nombre de séances', rightText: '6' },
            { label: 'Documents', rightListMediumText: ['Ordonnance.pdf', 'Facture.pdf'] },
          ],
          bottomListButton: 'Ajouter un document',
        },
        {
          dividerTitle: 'Maximum à facturer pour toute la famille',
          rightDividerTitle: 'Comment le calculons-nous ?',
          smallText: 'Ce que vous payez vous-même pour vos soins.',
          rowsLargeData: [
            {
              label: 'Dépenses en 2026',
              rightText: '312 €',
              progressBar: 48,
              secondRowRightSmallText: 'Limite : 650 €',
            },
            { label: LONG_TEXT, description: LONG_TEXT, rightButtonPictogram: ARROW },
          ],
        },
      ],
      smallText: 'Une question ? Appelez le <b>02 555 01 45</b>.',
    },
  },
  loading: {
    showSkeletonList: true,
    listLargeData: {
      navBarDetailsData: { title: 'Agences Velora' },
      showGoogleAutoCompletePlacesInputData: true,
      showSearchBarText: true,
      listLargeGroupItem: [{ dividerTitle: 'SHARED.LOADING', rowsLargeData: [{}, {}, {}, {}, {}, {}] }],
    },
  },
  empty: {
    listLargeData: {
      navBarDetailsData: { title: 'Incapacités de travail' },
      noListPictogram: `${ICONS}icon_hurt_accent.svg`,
      noListTitle: 'Vous n’avez aucune incapacité de travail',
      noListTitleIsCentered: true,
      noListText: 'Ces <b>deux</b> dernières années',
      noListLink: 'Déclarer une incapacité',
    },
  },
  waiting: {},
});

/**
 * The component gets no input values from here, so it has to bring its own data.
 */
export const agencies = samplesOf(AgenciesSampleComponent, { full: {} });
/**
 * The full sample keeps the input's default of false and shows the app's own template; plain-kit
 * switches to the bare kit rows. The name has a hyphen, hence the quotes.
 */
export const longList = samplesOf(LongListSampleComponent, { full: {}, 'plain-kit': { isPlainKit: true } });
