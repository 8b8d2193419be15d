import { Component, inject, viewChild } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';
import { belgianNow } from '@core/rules/belgian-time';
import { CurrentUserService } from '@core/store/current-user-service';
import {
  GtmToolCategory,
  GtmToolFunctionality,
  GtmToolName,
  GtmToolStepName,
  injectTracker,
} from '@shell/analytics/gtm-tracker';
import { BasePage } from '@shell/page/base-page';
import { MobileMembersService } from '@shell/session/mobile-members-service';
import type { RowRegularData } from '@ui/components/row-regular/row-regular-data';
import { ListRegularTemplateComponent } from '@ui/templates/list-regular/list-regular-template-component';
import { DocumentsService } from '@features/appointments/data/documents-service';
import type { CollapsableFiltersData } from '../../data/collapsable-filters-data';
import { CollapsableFiltersService } from '../../data/collapsable-filters-service';
import {
  type ListedDocument,
  buildLoadingLibrary,
  buildMonthGroups,
  libraryYearsToGoBack,
  toListedDocuments,
} from '../../data/documents-library';
import { ALL, toFilterStep } from '../../data/list-filter';
import { MobileDocumentsService } from '../../data/mobile-documents-service';
import { RefundsService } from '../../data/refunds-service';
import { FamilyList } from '../family-list';

/** The letters that the fund has sent to the family. Titles and searches tell about health, so analytics gets neither. */
@Component({
  selector: 'app-documents-library-list',
  imports: [ListRegularTemplateComponent],
  template: `
    <app-list-regular-template
      [listRegularData]="list.record"
      (rowClickedReturnAllEvent)="rowClicked($event)"
      (navBarRightBtnClickedEvent)="showFilter()"
      (inputEvent)="applyInputFilter($event)"
      (secondaryBottomButtonClickedEvent)="getAffiliateDocuments()"
    />
  `,
})
export class DocumentsLibraryListPage extends BasePage {
  private readonly collapsableFiltersService = inject(CollapsableFiltersService);
  private readonly documentsService = inject(DocumentsService);
  private readonly mobileDocumentsService = inject(MobileDocumentsService);
  private readonly mobileMembersService = inject(MobileMembersService);
  private readonly refundsService = inject(RefundsService);
  private readonly translateService = inject(TranslateService);
  private readonly niss = inject(CurrentUserService).getUser()?.userId ?? '';
  private readonly track = injectTracker({
    ToolName: GtmToolName.DOCUMENTS,
    ToolFunctionality: GtmToolFunctionality.LIBRARY_DOCUMENTS,
    ToolCategory: GtmToolCategory.CONSULT,
  });

  private readonly year = belgianNow().getFullYear();
  private allAffiliateDocuments: ListedDocument[] = [];
  private searchedText?: string;
  /** The rows give way to placeholders while a document is being opened. */
  private dataAreLoading = false;
  protected readonly list = new FamilyList(this, buildLoadingLibrary(this.year, this.translateService));
  private readonly template = viewChild.required(ListRegularTemplateComponent);

  constructor() {
    super('documents-library/list');
  }

  override init(): void {
    if (!this.niss) {
      void this.navigateBack();
      return;
    }
    this.track();
    this.refundsService.forgetAnswers();
    this.getAffiliateDocuments();
  }

  protected getAffiliateDocuments(): void {
    this.list.record = buildLoadingLibrary(this.year, this.translateService);
    this.list.load(this.list.withMembers(this.documentsService.getAllAffiliateDocuments(this.niss)), {
      label: 'DocumentsLibraryListPage - getAffiliateDocuments() - err',
      next: documents => {
        const nameOf = (niss: string) => this.mobileMembersService.getConcernedAffiliateName(niss);
        this.allAffiliateDocuments = toListedDocuments(documents, nameOf, this.translateService);
        if (this.allAffiliateDocuments.length > 0) {
          // Only a search or a filter can then leave an empty list, which says nothing about the years.
          this.list.record.emptyListDescription = undefined;
        }
        this.list.record.showSearchBarText = true;
        this.list.showFilterButton();
        this.applyFiltersAndCompleteListRegularGroupItem();
      },
    });
  }

  protected applyInputFilter(text: string | undefined): void {
    this.searchedText = text;
    this.applyFiltersAndCompleteListRegularGroupItem();
    this.track({ ToolStepName: GtmToolStepName.INPUT, ToolSubstepName: text ? undefined : ALL });
  }

  protected rowClicked({ rowId, boldText }: RowRegularData): void {
    if (!rowId) {
      return;
    }
    const id = String(rowId);
    const niss = this.allAffiliateDocuments.find(({ row }) => row.rowId === rowId)?.niss || this.niss;
    const askForDocument = () => {
      this.track({ ToolCategory: GtmToolCategory.DOWNLOAD });
      return this.documentsService.getAffiliateDocumentByID(niss, id);
    };
    this.loadOnTap(askForDocument, {
      label: 'DocumentsLibraryListPage - rowClicked() - err',
      setLoading: isLoading => {
        this.dataAreLoading = isLoading;
        this.applyFiltersAndCompleteListRegularGroupItem();
      },
      next: content => this.isOnScreen && this.mobileDocumentsService.openDocument(content, boldText || id),
      error: failure => void this.showFailure(failure),
    });
  }

  protected showFilter(): void {
    this.list.askForFilters({
      label: 'DocumentsLibraryListPage - showFilter() - err',
      create: () => this.createFiltersData(),
      apply: data => this.applyFilters(data),
    });
  }

  private createFiltersData(): CollapsableFiltersData {
    const yearsToGoBack = libraryYearsToGoBack(this.year);
    const description = this.translateService.instant(
      yearsToGoBack > 0 ? 'DOCUMENTS-LIBRARY.FILTER-YEARS' : 'DOCUMENTS-LIBRARY.FILTER-YEAR',
      { yearsToGoBackPlusOne: yearsToGoBack + 1 },
    );
    return this.collapsableFiltersService.initCollapsableFiltersTemplateData(yearsToGoBack, description, false, true);
  }

  private applyFilters(data: CollapsableFiltersData): void {
    this.applyFiltersAndCompleteListRegularGroupItem();
    this.template().showFromTop();
    this.track(toFilterStep(data, this.allAffiliateDocuments.length === 0, this.translateService));
  }

  private applyFiltersAndCompleteListRegularGroupItem(): void {
    const groups = buildMonthGroups(this.allAffiliateDocuments, { ...this.list.filter, text: this.searchedText });
    this.list.record.listRegularGroups = groups.map(group => ({ ...group, dataAreLoading: this.dataAreLoading }));
  }
}
