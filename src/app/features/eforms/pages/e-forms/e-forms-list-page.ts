/*
 * Loads the online forms and the benefits of a thematic together, merges them into one list of
 * entries and draws the rows that pass the search text and the type filter. A tap finds its entry
 * again by row id and leads to a form, perhaps after a question about its draft, or to a help page
 * for a benefit. With automatic selection, a waiting screen hides the list until its single entry
 * has been opened or the attempt is given up. The list is loaded again whenever a draft has been
 * saved or deleted elsewhere.
 */
import { Component, DestroyRef, type OnInit, inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import type { NavigationExtras } from '@angular/router';
import { type Observable, catchError, filter, firstValueFrom, forkJoin, of } from 'rxjs';
import { Logger } from '@core/logging/logger';
import type { EFormListItem } from '@core/model/eforms/eform';
import { Channel } from '@core/model/sign-in/channel';
import { CurrentUserService } from '@core/store/current-user-service';
import {
  GtmToolCategory,
  GtmToolFunctionality,
  GtmToolName,
  GtmToolStepName,
  GtmToolValidation,
  injectTracker,
} from '@shell/analytics/gtm-tracker';
import { BasePage } from '@shell/page/base-page';
import { CollapsableRadioComponent } from '@ui/components/collapsable-radio/collapsable-radio-component';
import type { CollapsableRadioData } from '@ui/components/collapsable-radio/collapsable-radio-data';
import { PageComponent } from '@ui/components/page-component';
import type { RadioData } from '@ui/components/radio/radio-data';
import type { RowLargeData } from '@ui/components/row-large/row-large-data';
import { isRecordWith } from '@ui/modal/is-record-with';
import { MultiModalBaseService } from '@ui/modal/multi-modal-base-service';
import type { ListLargeData } from '@ui/templates/list-large/list-large-data';
import { ListLargeTemplateComponent } from '@ui/templates/list-large/list-large-template-component';
import { deleteDraft } from '../../data/delete-draft';
import { EFormsCoreService } from '../../data/e-forms-core-service';
import {
  type EFormsListEntry,
  EFormsListItemType,
  draftIdOf,
  eFormsListItemsToRowLargeDataItems,
  filterEntries,
  rowIdOf,
  toListEntries,
} from '../../data/forms-list';
import { MobileEFormsService } from '../../data/mobile-e-forms-service';
import type { NotRefundableBenefit } from '../../data/not-refundable-benefit';
import { SetAsideAnswersService } from '../../data/set-aside-answers-service';
import { EFormsDialogs } from './e-forms-dialogs';

const PLACEHOLDER_ROWS = 15;
const FILTER_OFF = './assets/icons/icon_menu_primary.svg';
const FILTER_ON = './assets/icons/icon_menu_primary_full.svg';
const FILTER_SHEET = { breakpoints: [0, 0.5, 0.6, 0.7, 0.8, 0.9, 1], initialBreakpoint: 0.5 };

/** What a member can ask for in one thematic: online forms, and benefits that have none. */
@Component({
  selector: 'app-e-forms-list',
  imports: [ListLargeTemplateComponent, PageComponent],
  template: `
    @if (isSelectingAutomatically) {
      <app-page isWaiting isGrey />
    } @else {
      <app-list-large-template
        [listLargeData]="listLargeData"
        [showSkeletonList]="!dataAreLoaded"
        (inputEvent)="filterArrayOfEForms($event)"
        (rowClickedEvent)="clickOnEForms($event)"
        (rowPictoClickedEvent)="clickOnEForms($event)"
        (rightBtnClickedEvent)="showFilter()"
        (noListLinkClickedEvent)="onNoListLinkClicked()"
      />
    }
  `,
})
export class EFormsListPage extends BasePage implements OnInit {
  private readonly eFormsCoreService = inject(EFormsCoreService);
  private readonly mobileEFormsService = inject(MobileEFormsService);
  private readonly currentUserService = inject(CurrentUserService);
  private readonly setAsideAnswers = inject(SetAsideAnswersService);
  private readonly multiModalBaseService = inject(MultiModalBaseService);
  private readonly dialogs = inject(EFormsDialogs);
  private readonly destroyRef = inject(DestroyRef);
  /**
   * Read once, at construction. It has to stay below `mobileEFormsService` and above
   * `isSelectingAutomatically`, because field initialisers run in order and each needs the
   * previous one.
   */
  private readonly eFormsContext = this.mobileEFormsService.getEFormsContext();
  private readonly track = injectTracker({
    ToolName: GtmToolName.EFORMS,
    ToolFunctionality: GtmToolFunctionality.EFORMS,
    ToolCategory: GtmToolCategory.CONSULT,
  });

  protected listLargeData: ListLargeData = {};
  protected dataAreLoaded = false;
  /** The list stays out of sight while it may still open its only form by itself. */
  protected isSelectingAutomatically = !!this.eFormsContext?.autoSelect;
  /**
   * The full, unfiltered result of the last load. Rows are derived from it, so clearing a filter
   * needs no new request.
   */
  private listItems: EFormsListEntry[] = [];
  private currentFilterValue?: string;
  /**
   * Undefined means that both forms and benefits are shown.
   */
  private currentFormTypeFilter?: EFormsListItemType;

  constructor() {
    super('e-forms/forms-list');
  }

  ngOnInit(): void {
    // In a browser, the address alone can open this list before the member has chosen anybody.
    this.currentUserService.setSelectedMember(
      this.currentUserService.getSelectedMember() ?? this.currentUserService.getUser(),
    );
    // This comes before loading because it replaces `listLargeData` as a whole, while the load
    // writes rows and the pictogram into that object.
    this.initializeListLargeData();
    this.getEFormsList();
    this.track();
    // DraftKeeper emits true here after it has saved or deleted a draft, possibly when the form
    // page is already gone. Reloading then brings the draft tags up to date.
    this.mobileEFormsService.modalEFormsLeaveSubscription
      .pipe(filter(Boolean), takeUntilDestroyed(this.destroyRef))
      .subscribe(() => this.withOwnSubjects(() => this.getEFormsList()));
  }

  /**
   * After an automatic opening the flag is still set, so that the list does not flash by during
   * the transition. Clearing it here means that a member who comes back sees the list.
   */
  ionViewDidLeave(): void {
    this.isSelectingAutomatically = false;
  }

  /**
   * Search text and type filter work together: each change of one redraws with the remembered
   * value of the other. It also serves as the general redraw after a load or a discarded draft.
   */
  protected filterArrayOfEForms(text: string | undefined): void {
    this.currentFilterValue = text;
    const entries = filterEntries(this.listItems, text, this.currentFormTypeFilter);
    const tags = {
      draft: this.thematic('EFORMS.EFORMS-LIST.TAG-DRAFT'),
      online: this.thematic('EFORMS.EFORMS-LIST.TAG-ONLINE'),
    };
    this.showRows(eFormsListItemsToRowLargeDataItems(entries, this.eFormsContext?.useLiteView ? undefined : tags));
    // A search without a match leaves no group at all. Without search text, an empty result keeps
    // the one group from `showRows`, with its divider and its "no forms" text.
    if (text && entries.length === 0) {
      this.listLargeData.listLargeGroupItem = [];
    }
  }

  protected showFilter(): void {
    this.setFilterPictogram(FILTER_ON);
    const componentProps = { collapsableRadioData: this.completeCollapsableRadioData() };
    const step = { component: CollapsableRadioComponent, componentProps, ...FILTER_SHEET };
    this.submit(() => this.multiModalBaseService.openStepAndWait(step, isRecordWith<RadioData>('selectItemsData')), {
      label: 'EFormsListPage - showFilter() - err',
      next: choices => {
        if (choices) {
          this.applyTypeFilter(choices);
        }
        // Runs for a sheet closed without a choice too, so the full pictogram set on opening does
        // not remain when no filter is active.
        this.setFilterPictogram(this.currentFormTypeFilter ? FILTER_ON : FILTER_OFF);
      },
    });
  }

  /**
   * Also the entry point for automatic selection. While nothing has been loaded, `listItems` is
   * empty, so a placeholder row opens nothing.
   */
  protected clickOnEForms({ rowId }: RowLargeData): void {
    const entry = this.listItems.find(item => rowIdOf(item) === rowId);
    if (entry && this.isOnScreen) {
      this.submit(() => this.openEntry(entry), {
        label: 'EFormsListPage - clickOnEForms() - Error when new-demand or continue eForms',
        receipt: () => undefined,
        // The failure may arrive after the member has moved on, and the dialog would then cover an
        // unrelated screen.
        error: failure => this.isOnScreen && this.dialogs.showStartEFormError(failure),
      });
    }
  }

  protected onNoListLinkClicked(): Promise<void> {
    // The next page reports the selected benefit to analytics, and one that was tapped earlier is not what was sought.
    this.eFormsCoreService.setCurrentNotRefoundableForm(null);
    return this.goToPaperDemandHelpPage();
  }

  private goToPaperDemandHelpPage(): Promise<void> {
    return this.navigateForward('/e-forms/refund-request');
  }

  private goToAutomaticRefundHelpPage(): Promise<void> {
    return this.navigateForward('/e-forms/refund-auto');
  }

  private initializeListLargeData(): void {
    this.listLargeData = {
      navBarDetailsData: {
        title: this.eFormsContext?.title || this.thematic('EFORMS.EFORMS-LIST.TITLE'),
        rightBtnLabel: 'EFORMS.EFORMS-LIST.FILTERS.TITLE',
      },
      showSearchBarText: !this.eFormsContext?.useLiteView,
      noListPictogram: './assets/icons/icon_privacy_dark.svg',
      noListTitle: this.thematic('EFORMS.EFORMS-LIST.EMPTY-TITLE'),
      noListTitleIsCentered: true,
      noListText: this.thematic('EFORMS.EFORMS-LIST.EMPTY-TEXT'),
      noListLink: this.thematic('EFORMS.EFORMS-LIST.EMPTY-LINK'),
    };
    this.showRows(Array.from({ length: PLACEHOLDER_ROWS }, () => ({})));
  }

  private getEFormsList(): void {
    const thematic = this.eFormsContext?.thematic;
    // `forkJoin` emits once, when both sources have completed, so the list is never drawn with one
    // half still pending.
    const sources = forkJoin([
      emptyOnFailure(this.eFormsCoreService.getEForms(Channel.MOBILE, thematic)),
      emptyOnFailure(this.eFormsCoreService.getNotRefoundableForms(thematic)),
    ]);
    this.load(sources, {
      label: 'EFormsListPage - getEFormsList() - err',
      setLoading: isLoading => (this.dataAreLoaded = !isLoading),
      next: ([forms, benefits]) => {
        // The entries must be in place before the redraw and the automatic selection, which both
        // read `listItems`. The current search text and type filter survive a reload.
        this.listItems = toListEntries(forms, benefits);
        this.filterArrayOfEForms(this.currentFilterValue);
        // A type filter makes sense for a mixed list: with three forms and no benefits, loading
        // leaves the pictogram as it was.
        if (forms.length > 0 && benefits.length > 0 && !this.eFormsContext?.useLiteView) {
          this.setFilterPictogram(this.currentFormTypeFilter ? FILTER_ON : FILTER_OFF);
        }
        this.selectAutomatically();
      },
      error: failure => this.showFailure(failure).then(() => this.navigateRoot('/home')),
    });
  }

  private selectAutomatically(): void {
    // Counts the unfiltered entries. Exactly one is opened as if it had been tapped, draft
    // question included; with none or two, the waiting screen gives way to the list.
    if (this.isSelectingAutomatically && this.listItems.length === 1 && this.isOnScreen) {
      this.clickOnEForms({ rowId: rowIdOf(this.listItems[0]) });
    } else {
      this.isSelectingAutomatically = false;
    }
  }

  /**
   * The flag ends up false if the page is still on screen, whether the member declined, the
   * opening failed or the benefit had no page. If navigation succeeded it stays true until
   * `ionViewDidLeave`.
   */
  private async openEntry({ type, value }: EFormsListEntry): Promise<void> {
    try {
      await (type === EFormsListItemType.EFORMS ? this.openForm(value) : this.openBenefit(value));
    } finally {
      // When nothing was opened, the member gets the list.
      this.isSelectingAutomatically &&= !this.isOnScreen;
    }
  }

  /**
   * The benefit is stored before navigating because the next page reads it. Paper wins if both
   * flags are set, and with neither the member stays on the list.
   */
  private async openBenefit(benefit: NotRefundableBenefit): Promise<void> {
    this.eFormsCoreService.setCurrentNotRefoundableForm(benefit);
    if (benefit.isPaper) {
      await this.goToPaperDemandHelpPage();
    } else if (benefit.isAuto) {
      await this.goToAutomaticRefundHelpPage();
    }
  }

  /**
   * Without a draft the form opens at once. With one, "CONTINUE" keeps it, "NEW_DEMAND" deletes it
   * first, and closing the question opens nothing. Where drafts are disabled, an existing one is
   * discarded without asking.
   */
  private async openForm(form: EFormListItem): Promise<void> {
    const draftId = draftIdOf(form);
    if (draftId) {
      const choice = form.draftDisabled ? 'NEW_DEMAND' : await this.askAboutDraft(form);
      if (!choice) {
        return;
      }
      if (choice === 'NEW_DEMAND') {
        await this.discardDraft(form, draftId);
      }
    }
    await this.goToTheForm(form);
  }

  private async askAboutDraft({ id }: EFormListItem): Promise<string | undefined> {
    const choice = await this.dialogs.askContinueOrNew();
    // Closing the question without a choice is reported as NO, the same as asking for a new
    // demand.
    const ToolValidation = choice === 'CONTINUE' ? GtmToolValidation.YES : GtmToolValidation.NO;
    this.track({ eFormsID: String(id), ToolStepName: GtmToolStepName.RESUME_DRAFT, ToolValidation });
    return choice;
  }

  private async discardDraft(form: EFormListItem, draftId: string): Promise<void> {
    this.setAsideAnswers.drop({ niss: this.currentUserService.getSelectedMember()?.userId, idForm: String(form.id) });
    // A failed deletion rejects here, so the entry keeps its draft, the form is not opened and the
    // error handler of `clickOnEForms` takes over.
    await firstValueFrom(deleteDraft(this.eFormsCoreService, draftId));
    // Changes the very object held in `listItems`, so that the redraw below and the draft id read
    // in `goToTheForm` both see a form without a draft.
    Object.assign(form, { hasDraft: false, draftId: null });
    this.filterArrayOfEForms(this.currentFilterValue);
  }

  private async goToTheForm(form: EFormListItem): Promise<void> {
    // The question and the deletion take time, and a member who has left meanwhile must not be
    // pulled into the form.
    if (this.isOnScreen) {
      // The lock keeps a chain, and a link may then have led the member away from it.
      this.mobileEFormsService.ClearNextFormsQueue();
      this.eFormsCoreService.setCurrentNotRefoundableForm(null);
      // The form page gets its form through this service and not through the address, so it has to
      // be set before navigating.
      this.eFormsCoreService.setCurrentForm(String(form.id), !!form.draftDisabled, form.lib, draftIdOf(form));
      // An automatic opening skips the animation, as the member has seen just a waiting screen and
      // made no tap.
      const options: NavigationExtras & { animated?: boolean } = this.isSelectingAutomatically
        ? { animated: false }
        : {};
      await this.navigateForward('/e-forms/forms', options);
    }
  }

  /**
   * Rebuilt at each opening, so that the checked option matches the active filter. Benefits have
   * no option of their own; they appear under "all".
   */
  private completeCollapsableRadioData(): CollapsableRadioData {
    const isFiltered = !!this.currentFormTypeFilter;
    return {
      radioData: {
        title: 'EFORMS.EFORMS-LIST.FILTERS.TITLE',
        selectItemsData: [
          { text: 'EFORMS.EFORMS-LIST.FILTERS.ALL', value: '*', isChecked: !isFiltered },
          { text: 'EFORMS.EFORMS-LIST.FILTERS.ON-LINE', value: EFormsListItemType.EFORMS, isChecked: isFiltered },
        ],
      },
      contentButton: 'EFORMS.EFORMS-LIST.FILTERS.APPLY-BUTTON',
    };
  }

  private applyTypeFilter({ selectItemsData }: RadioData): void {
    // Anything but the online option, including no checked option at all, removes the filter.
    const isOnlineOnly = selectItemsData?.find(({ isChecked }) => isChecked)?.value === EFormsListItemType.EFORMS;
    this.currentFormTypeFilter = isOnlineOnly ? EFormsListItemType.EFORMS : undefined;
    this.filterArrayOfEForms(this.currentFilterValue);
    this.track({ ToolStepName: GtmToolStepName.TYPE, ToolSubstepName: this.currentFormTypeFilter ?? 'All' });
  }

  /**
   * Replaces the whole content by a single group. Zero rows add the "no forms" text to it.
   */
  private showRows(rowsLargeData: RowLargeData[]): void {
    const dividerTitle = this.thematic('EFORMS.EFORMS-LIST.DIVIDER');
    const smallText = rowsLargeData.length === 0 ? 'EFORMS.EFORMS-LIST.NO-FORMS' : undefined;
    this.listLargeData.listLargeGroupItem = [{ dividerTitle, smallText, rowsLargeData }];
  }

  /**
   * The spread keeps the title and the button label, which share this object with the pictogram.
   */
  private setFilterPictogram(rightBtnPicto: string): void {
    this.listLargeData.navBarDetailsData = { ...this.listLargeData.navBarDetailsData, rightBtnPicto };
  }

  private thematic(key: string): string {
    return this.mobileEFormsService.computeTranslationKeyDependingThematic(key);
  }
}

/** The other source is still listed, and the root screen's card says what went wrong at the gateway. */
function emptyOnFailure<Item>(source: Observable<Item[]>): Observable<Item[]> {
  return source.pipe(
    catchError(failure => {
      Logger.failure('EFormsListPage - getEFormsList() - a source failed', failure);
      // One empty array has to be emitted: if this source completed without a value, `forkJoin`
      // would complete without emitting, and the other source's entries would be lost.
      return of([]);
    }),
  );
}
