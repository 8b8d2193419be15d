import { Component, inject } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';
import { CurrentUserService } from '@core/store/current-user-service';
import {
  GtmToolCategory,
  GtmToolFunctionality,
  GtmToolName,
  GtmToolStepName,
  injectTracker,
} from '@shell/analytics/gtm-tracker';
import type { RowRegularData } from '@ui/components/row-regular/row-regular-data';
import { ListRegularTemplateComponent } from '@ui/templates/list-regular/list-regular-template-component';
import { DocumentsService } from '@features/appointments/data/documents-service';
import type { CollapsableFiltersData } from '../../data/collapsable-filters-data';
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
import { FilteredListPage } from '../filtered-list-page';

/** The letters that the fund has sent to the family. Titles and searches tell about health, so analytics gets neither. */
@Component({
  selector: 'app-documents-library-list',
  imports: [ListRegularTemplateComponent],
  template: `
    <app-list-regular-template
      [listRegularData]="list"
      (rowClickedReturnAllEvent)="rowClicked($event)"
      (navBarRightBtnClickedEvent)="showFilter()"
      (inputEvent)="applyInputFilter($event)"
      (secondaryBottomButtonClickedEvent)="getAffiliateDocuments()"
    />
  `,
})
export class DocumentsLibraryListPage extends FilteredListPage {
  private readonly documentsService = inject(DocumentsService);
  private readonly mobileDocumentsService = inject(MobileDocumentsService);
  private readonly refundsService = inject(RefundsService);
  private readonly translateService = inject(TranslateService);
  private readonly niss = inject(CurrentUserService).getUser()?.userId ?? '';
  private readonly track = injectTracker({
    ToolName: GtmToolName.DOCUMENTS,
    ToolFunctionality: GtmToolFunctionality.LIBRARY_DOCUMENTS,
    ToolCategory: GtmToolCategory.CONSULT,
  });

  private readonly year = new Date().getFullYear();
  private allAffiliateDocuments: ListedDocument[] = [];
  private searchedText?: string;
  private isOpeningDocument = false;
  protected list = buildLoadingLibrary(this.year, this.translateService);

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
    this.list = buildLoadingLibrary(this.year, this.translateService);
    this.loadList(this.withMembers(this.documentsService.getAllAffiliateDocuments(this.niss)), {
      label: 'DocumentsLibraryListPage - getAffiliateDocuments() - err',
      next: documents => {
        const nameOf = (niss: string) => this.mobileMembersService.getConcernedAffiliateName(niss);
        this.allAffiliateDocuments = toListedDocuments(documents, nameOf, this.translateService);
        this.list.showSearchBarText = true;
        this.showFilterButton();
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
    if (!rowId || this.isOpeningDocument) {
      return;
    }
    const id = String(rowId);
    const niss = this.allAffiliateDocuments.find(({ row }) => row.rowId === rowId)?.niss || this.niss;
    this.track({ ToolCategory: GtmToolCategory.DOWNLOAD });
    this.load(this.documentsService.getAffiliateDocumentByID(niss, id), {
      label: 'DocumentsLibraryListPage - rowClicked() - err',
      setLoading: isLoading => {
        this.isOpeningDocument = isLoading;
        this.applyFiltersAndCompleteListRegularGroupItem();
      },
      next: content => this.isOnScreen && this.mobileDocumentsService.openDocument(content, boldText || id),
      error: failure => void this.showFailure(failure),
    });
  }

  protected createFiltersData(): CollapsableFiltersData {
    const yearsToGoBack = libraryYearsToGoBack(this.year);
    const description = this.translateService.instant(
      yearsToGoBack > 0 ? 'DOCUMENTS-LIBRARY.FILTER-YEARS' : 'DOCUMENTS-LIBRARY.FILTER-YEAR',
      { yearsToGoBackPlusOne: yearsToGoBack + 1 },
    );
    return this.collapsableFiltersService.initCollapsableFiltersTemplateData(yearsToGoBack, description, false, true);
  }

  protected applyFilters(data: CollapsableFiltersData): void {
    this.applyFiltersAndCompleteListRegularGroupItem();
    this.track(toFilterStep(data, this.allAffiliateDocuments.length === 0, this.translateService));
  }

  private applyFiltersAndCompleteListRegularGroupItem(): void {
    const groups = buildMonthGroups(this.allAffiliateDocuments, { ...this.filter, text: this.searchedText });
    this.list.listRegularGroups = groups.map(group => ({ ...group, dataAreLoading: this.isOpeningDocument }));
  }
}
