/*
 * Shows list rows and blocks with sample data on one screen, so that their layouts can be
 * compared. The template loops over the arrays of the class, one array for each kind of row, and
 * `amounts` also fills the ready-made list further down. The arrays are built once with the
 * instance, and the loops track their entries by identity, so the rows keep their elements when
 * the view is checked again. What changes at runtime in this class is `day`: the button calls
 * `chooseDay`, which opens a date picker as a modal step and writes the outcome to that signal.
 */
import { Component, inject, signal } from '@angular/core';
import { IonItemDivider, IonList } from '@ionic/angular/standalone';
import { DateUtils } from '@core/rules/date-utils';
import { ButtonComponent } from '@ui/components/button-component';
import { CoverBlockComponent } from '@ui/components/cover-block/cover-block-component';
import type { CoverItem } from '@ui/components/cover-block/cover-block-data';
import { DateTimeComponent } from '@ui/components/date-time/date-time-component';
import { ListAmountTemplateComponent } from '@ui/components/list-amount/list-amount-template-component';
import { RowAmountComponent } from '@ui/components/row-amount/row-amount-component';
import type { RowAmountData } from '@ui/components/row-amount/row-amount-data';
import { RowAmountSkelletonComponent } from '@ui/components/row-amount/row-amount-skelleton-component';
import { RowCallToActionComponent } from '@ui/components/row-call-to-action/row-call-to-action-component';
import type { RowCallToActionData } from '@ui/components/row-call-to-action/row-call-to-action-data';
import { RowIonToggleComponent } from '@ui/components/row-ion-toggle/row-ion-toggle-component';
import type { RowIonToggleData } from '@ui/components/row-ion-toggle/row-ion-toggle-data';
import { RowLargeComponent } from '@ui/components/row-large/row-large-component';
import type { RowLargeData } from '@ui/components/row-large/row-large-data';
import { RowRegularComponent } from '@ui/components/row-regular/row-regular-component';
import type { RowRegularData } from '@ui/components/row-regular/row-regular-data';
import { RowTableViewComponent } from '@ui/components/row-table-view/row-table-view-component';
import type { RowTableViewData } from '@ui/components/row-table-view/row-table-view-data';
import { SwitchButtonsComponent } from '@ui/components/switch-buttons/switch-buttons-component';
import { TileComponent } from '@ui/components/tile-component';
import { MultiModalBaseService } from '@ui/modal/multi-modal-base-service';

/**
 * The path is relative, so the browser resolves it against the base address of the page and not
 * against the folder of this source file.
 */
const ARROW = './assets/icons/icon_arrow-right_dark.svg';
/**
 * Words of more than twenty letters leave few places to break a line, so a row with this text
 * shows how it copes with a narrow screen. Regular, amount and large rows each have a sample that
 * uses it twice, as title and as description.
 */
const LONG_TEXT = 'Anticonstitutionnellement indemnisable : oto-rhino-laryngologie et électroencéphalographie';

/** The rows and blocks that lists are made of. */
@Component({
  selector: 'app-rows-samples',
  imports: [
    ButtonComponent,
    CoverBlockComponent,
    IonItemDivider,
    IonList,
    ListAmountTemplateComponent,
    RowAmountComponent,
    RowAmountSkelletonComponent,
    RowCallToActionComponent,
    RowIonToggleComponent,
    RowLargeComponent,
    RowRegularComponent,
    RowTableViewComponent,
    SwitchButtonsComponent,
    TileComponent,
  ],
  template: `
    @for (buttons of switches; track buttons) {
      <app-switch-buttons [switchButtons]="buttons" />
    }
    <ion-list>
      <ion-item-divider><p class="C05AJ">app-row-regular</p></ion-item-divider>
      @for (row of regular; track row) {
        <app-row-regular [isTappable]="!row.dataAreLoading" [rowRegularData]="row" />
      }

      <ion-item-divider><p class="C05AJ">app-row-amount</p></ion-item-divider>
      @for (row of amounts; track row) {
        <app-row-amount isTappable [rowAmountData]="row" />
      }
      <app-row-amount [rowAmountData]="{ text: 'Une aide', pictogram: './assets/icons/icon_info_accent.svg' }" />
      <app-row-amount-skelleton />

      <ion-item-divider><p class="C05AJ">app-row-large</p></ion-item-divider>
      @for (row of large; track row) {
        <app-row-large isTappable [rowLargeData]="row" />
      }
      <app-row-large showSkeletonRow />

      <ion-item-divider><p class="C05AJ">app-row-table-view</p></ion-item-divider>
      @for (row of settings; track row) {
        <app-row-table-view [rowData]="row" />
      }

      <ion-item-divider><p class="C05AJ">app-row-ion-toggle</p></ion-item-divider>
      @for (row of toggles; track row) {
        <app-row-ion-toggle [rowIonToggleData]="row" />
      }

      <ion-item-divider><p class="C05AJ">app-row-call-to-action</p></ion-item-divider>
      @for (row of calls; track row) {
        <app-row-call-to-action [data]="row" />
      }
    </ion-list>

    <app-list-amount-template [listAmountData]="{ listTitle: 'app-list-amount-template', rowsAmountData: amounts }" />

    <app-cover-block
      [data]="{ header: 'app-cover-block', covers: covers, textButton: 'Voir tout ce qui est couvert' }"
    />
    <app-cover-block [data]="{ header: 'app-cover-block, en chargement', showSkeleton: true }" />

    <div class="tiles">
      <app-button text="Choisir un jour" (tapped)="chooseDay()" />
      <p class="C05AC" role="status">{{ day() }}</p>
      <app-tile content="Gardez l’original de votre attestation pendant un an." />
      <app-tile
        type="./assets/icons/icon_check_accent.svg"
        [content]="['Votre demande est complète.', longText]"
        htmlContent="Vous recevez une réponse <b>dans les cinq jours</b>."
      />
    </div>
  `,
  styles: `
    .tiles {
      display: grid;
      gap: var(--vl-gap);
      margin: 1.5rem var(--vl-gap);
    }
  `,
})
export class RowsSamplesComponent {
  private readonly multiModalBaseService = inject(MultiModalBaseService);
  /**
   * Empty until the picker has closed once. The status element is on the page from the start, so
   * that a screen reader can announce the text when it changes.
   */
  protected readonly day = signal('');
  /**
   * A template reads members of its class and not constants of the module, hence this field.
   */
  protected readonly longText = LONG_TEXT;
  /**
   * Three groups of two, three and five buttons, with exactly one active button in each; the
   * second group also has a disabled one. Each inner array becomes one `app-switch-buttons`. The
   * loop tracks these arrays by identity, so a getter that built them afresh would make Angular
   * recreate the components at each check.
   */
  protected readonly switches = [
    [{ text: 'Remboursements', isActive: true }, { text: 'Indemnités' }],
    [{ text: 'Tout', isActive: true }, { text: 'En cours' }, { text: 'Refusé', isDisabled: true }],
    [{ text: '2022' }, { text: '2023' }, { text: '2024' }, { text: '2025' }, { text: '2026', isActive: true }],
  ];

  /**
   * The rows go from sparse to full, then to very long texts, and end with one that is still
   * loading. The template turns `dataAreLoading` round to set `isTappable`: the first three rows
   * leave the flag undefined and get true, the last one gets false. A new row that loads needs no
   * further change in the template.
   */
  protected readonly regular: RowRegularData[] = [
    { text: 'Pharmacie du Parc', description: 'Il y a 2 jours, pour Léa', rightPictogram: ARROW },
    {
      leftPictogram: './assets/icons/icon_document_accent.svg',
      label: 'Attestation',
      text: '<em>Incapacité</em> de travail',
      boldText: 'Il nous manque un document',
      description: 'Renvoyez la feuille de renseignements<br />avant le 15 janvier.',
      redDescription: 'Le délai est presque passé.',
      rightInfo: '3 jours',
      rightRedInfo: 'À compléter',
      rightPictogram: ARROW,
    },
    {
      leftPictogram: './assets/icons/icon_family_accent.svg',
      text: LONG_TEXT,
      description: LONG_TEXT,
      rightInfo: 'Remboursement refusé',
      rightPictogram: ARROW,
    },
    { dataAreLoading: true, rightPictogram: ARROW },
  ];

  /**
   * `amount` is a string that holds either a number with a dot, such as '42.5' or '-118.24', or
   * words such as 'En cours'. The two rows with words also set a colour flag, one blue and one
   * grey. The last row has a pictogram in place of an amount. `app-list-amount-template` receives
   * these same objects, so an edit here shows in both places.
   */
  protected readonly amounts: RowAmountData[] = [
    { text: 'Dentiste', description: 'Il y a 6 jours, pour Hugo', amount: '42.5', buttonActionData: {} },
    {
      text: 'Dr Sophie Lambert',
      tag: 'eAttest',
      description: 'Hier, pour moi',
      amount: 'En cours',
      amountIsBlueText: true,
    },
    { text: 'Lunettes', description: 'Il y a 17 jours', subDescription: 'Pour moi', amount: '-118.24' },
    { text: LONG_TEXT, tag: 'eAttest', description: LONG_TEXT, amount: '12345.00' },
    { text: 'Stage sportif', amount: 'Déjà remboursé', amountIsGreyText: true },
    { text: 'Quittance', description: 'À télécharger', pictogram: './assets/icons/icon_document_accent.svg' },
  ];

  /**
   * Each row fills a different set of the optional fields. Between them the tags leave
   * `tagPosition` out, set it to 'bottom' or set it to 'inline-right'. The progress bar of 48 is a
   * percentage worked out by hand from the texts beside it: 312 / 650 = 0.48, so change it
   * together with those amounts. The last row is loading but keeps its arrow; the template adds
   * another skeleton row that gets no data at all.
   */
  protected readonly large: RowLargeData[] = [
    { label: 'Namur, rue des Tanneurs', description: 'En agence, avec un conseiller', rightButtonPictogram: ARROW },
    {
      leftPictogram: './assets/icons/icon_pin_accent.svg',
      label: 'Bruxelles, boulevard Anspach',
      description: '1000 Bruxelles',
      rightButtonText: 'Préférée',
      rightButtonPictogram: ARROW,
    },
    {
      label: 'Lentilles',
      tag: 'Nouveau',
      text: 'Tous les <b>deux ans</b>',
      rightText: '50 €',
      rightSmallText: 'par œil',
    },
    { label: 'Attestation', tag: 'Refusée', tagPosition: 'bottom', rightSmallRedText: 'À refaire' },
    { label: 'Contrat', tag: 'Actif', tagColor: 'accent', tagPosition: 'inline-right', description: 'Depuis 2019' },
    {
      label: 'Dépenses de santé en 2026',
      rightText: '312 €',
      progressBar: 48,
      secondRowRightSmallText: 'Limite : 650 €',
      smallDescriptionProgressBar: 'Au-delà, nous remboursons <b>tout</b>.',
    },
    { label: 'Documents', rightListMediumText: ['Ordonnance.pdf', 'Facture.pdf'] },
    { label: 'Périodicité', rightSmallText: 'Chaque mois', rightPictogram: './assets/icons/icon_check_accent.svg' },
    {
      label: LONG_TEXT,
      tag: 'Prolongation',
      description: LONG_TEXT,
      rightText: 'Remboursement',
      rightButtonPictogram: ARROW,
    },
    { isLoading: true, rightButtonPictogram: ARROW },
  ];

  /**
   * The third row sets a value on the right and a loading flag for that same side, so its left
   * text is known while the right part still counts as awaited.
   */
  protected readonly settings: RowTableViewData[] = [
    { content: 'Notifications', picto: './assets/icons/icon_info_primary.svg' },
    { content: 'Apparence', contentRight: 'Automatique' },
    { content: 'Préférences de communication', contentRight: 'Électroniquement', contentRightIsLoading: true },
  ];

  /**
   * Flags that are left out count as undefined, so the second row relies on the defaults of the
   * component. The third is both checked and disabled, a choice that is on and locked. The last
   * brings its own divider title and text, so a new group can start without a separate divider in
   * the template.
   */
  protected readonly toggles: RowIonToggleData[] = [
    { text: 'D’un remboursement', subText: 'Dès que le montant est versé', isChecked: true },
    { text: 'Des conseils santé' },
    { text: LONG_TEXT, isDisabled: true, isChecked: true },
    { dividerTitle: 'Par la poste', dividerText: 'Trois jours plus tard', text: 'D’un nouveau document' },
  ];

  /**
   * The first two rows share their name and button, once at rest and once busy, which makes any
   * shift in layout between the two states visible. The last two have no button: one still has an
   * arrow on the right, the other has nothing there.
   */
  protected readonly calls: RowCallToActionData[] = [
    { pictogram: './assets/icons/icon_user_accent.svg', text: 'Anne Dupont', button: 'Se déconnecter' },
    { text: 'Anne Dupont', button: 'Se déconnecter', buttonIsLoading: true },
    {
      text: 'Hugo Martin',
      description: 'Pas encore de carte européenne',
      isDescriptionRed: true,
      button: 'Commander',
      rightPicto: './assets/icons/icon_european-card_accent.svg',
    },
    { text: 'Léa Martin', description: 'Valable jusqu’au 31/08/2029', rightPicto: ARROW, rightPartNoMinWidth: true },
    { text: 'Marc Martin', description: 'Rien à faire' },
  ];

  /**
   * The union type lets an entry be null, and the second one is, so the block is also shown with a
   * gap in its list. The entries around it come with and without a description, and the last sets
   * a picto style of its own.
   */
  protected readonly covers: (CoverItem | null)[] = [
    { pictogram: './assets/icons/icon_check_accent.svg', text: 'Soins urgents', description: 'Dans toute l’Europe' },
    null,
    { pictogram: './assets/icons/icon_check_accent.svg', text: 'Médicaments prescrits' },
    {
      pictogram: './assets/icons/icon_cross_primary.svg',
      pictoStyle: 'C04B',
      text: 'Rapatriement',
      description: LONG_TEXT,
    },
  ];

  /**
   * Unlike `open` in `ModalStepsPage`, this leaves the status line alone at first, so the day
   * chosen earlier stays readable while the picker is open.
   */
  protected async chooseDay(): Promise<void> {
    // The bounds are year-month-day texts, here from 3 to 20 February 2026. They are fixed and do
    // not move along with today's date.
    const dateTimeData = {
      dateMin: '2026-02-03',
      dateMax: '2026-02-20',
      cancelText: 'Annuler',
      doneText: 'Confirmer',
    };
    // The check tells a chosen day from other values that the step may close with, since
    // `DateUtils.toLongDate` needs a real Date.
    const day = await this.multiModalBaseService.openStepAndWait(
      { component: DateTimeComponent, componentProps: { dateTimeData } },
      value => value instanceof Date,
    );
    // A Date object is truthy whatever moment it holds, so the fallback text stands only for a
    // missing answer.
    this.day.set(day ? DateUtils.toLongDate(day) : 'Aucun jour choisi');
  }
}
