import { Directive, inject, viewChild } from '@angular/core';
import type { ViewWillEnter } from '@ionic/angular/standalone';
import { type Observable, Subject, forkJoin, map, takeUntil, tap } from 'rxjs';
import { BasePage } from '@shell/page/base-page';
import type { LoadOptions } from '@shell/page/page-requests';
import { MobileMembersService } from '@shell/session/mobile-members-service';
import { isRecordWith } from '@ui/modal/is-record-with';
import { MultiModalBaseService } from '@ui/modal/multi-modal-base-service';
import type { ListRegularData } from '@ui/templates/list-regular/list-regular-data';
import { ListRegularTemplateComponent } from '@ui/templates/list-regular/list-regular-template-component';
import { CollapsableFiltersComponent } from '../components/collapsable-filters/collapsable-filters-component';
import type { CollapsableFiltersData } from '../data/collapsable-filters-data';
import { CollapsableFiltersService } from '../data/collapsable-filters-service';
import { NO_FILTER, toListFilter } from '../data/list-filter';

const SHEET = { breakpoints: [0, 0.5, 0.6, 0.7, 0.8, 0.9, 1], initialBreakpoint: 0.7 };

/** The base of the refunds list and the documents library: a list of the whole family with a filters sheet. */
@Directive()
export abstract class FilteredListPage extends BasePage implements ViewWillEnter {
  protected readonly collapsableFiltersService = inject(CollapsableFiltersService);
  protected readonly mobileMembersService = inject(MobileMembersService);
  private readonly multiModalBaseService = inject(MultiModalBaseService);
  private readonly template = viewChild.required(ListRegularTemplateComponent);

  protected abstract list: ListRegularData;
  /** What the sheet returned last. Ticks in a sheet that was swiped away are not in it. */
  protected filter = NO_FILTER;

  private collapsableFiltersData?: CollapsableFiltersData;
  private isFiltered = false;
  private isSheetOpen = false;
  private readonly newLoads = new Subject<void>();
  private abandonedLoad?: () => void;

  ionViewWillEnter(): void {
    this.abandonedLoad?.();
  }

  protected abstract createFiltersData(): CollapsableFiltersData;

  /** Called when the sheet has returned its record and `filter` holds the new ticks. */
  protected abstract applyFilters(data: CollapsableFiltersData): void;

  /** Replaces the load under way. A load that is abandoned with the page begins again when the page is shown again. */
  protected loadList<T>(request: Observable<T>, options: LoadOptions<T>): void {
    this.newLoads.next();
    this.abandonedLoad = undefined;
    const departure = this.didLeave.pipe(tap(() => (this.abandonedLoad = () => this.loadList(request, options))));
    this.load(request.pipe(takeUntil(departure), takeUntil(this.newLoads)), {
      ...options,
      error: () => this.showUnavailable(),
    });
  }

  /** Reads, beside the list, the members whom the sheet offers. */
  protected withMembers<T>(request: Observable<T>): Observable<T> {
    return forkJoin([this.mobileMembersService.initSelectedMembers(), request]).pipe(
      tap(([members]) => this.mobileMembersService.setSelectedMembers(members)),
      map(([, list]) => list),
    );
  }

  protected async showFilter(): Promise<void> {
    if (this.isSheetOpen) {
      return;
    }
    this.isSheetOpen = true;
    this.showFilterButton();
    const data = await this.openSheet((this.collapsableFiltersData ??= this.createFiltersData()));
    this.isSheetOpen = false;
    if (data) {
      this.filter = toListFilter(data);
      this.isFiltered = this.collapsableFiltersService.checkIfAFilterIsApplied(data);
      this.applyFilters(data);
      this.template().showFromTop();
    }
    this.showFilterButton();
  }

  protected showFilterButton(): void {
    this.list.navBarDetailsData!.rightBtnPicto =
      this.isSheetOpen || this.isFiltered
        ? './assets/icons/icon_menu_primary_full.svg'
        : './assets/icons/icon_menu_primary.svg';
  }

  protected forgetFilters(): void {
    this.collapsableFiltersData = undefined;
    this.filter = NO_FILTER;
    this.isFiltered = false;
  }

  private showUnavailable(): void {
    this.list.listRegularGroups = [];
    this.list.isUnavailable = true;
    this.list.secondaryBottomBtnContent = 'SHARED.RETRY';
  }

  /** Ends at the tap on one of the sheet's buttons, or without a record when the sheet has been dismissed. */
  private openSheet(collapsableFiltersData: CollapsableFiltersData): Promise<CollapsableFiltersData | undefined> {
    return new Promise(resolve => {
      const componentProps = { collapsableFiltersData, onApply: resolve };
      const step = { component: CollapsableFiltersComponent, componentProps, ...SHEET };
      void this.multiModalBaseService
        .openStepAndWait(step, isRecordWith<CollapsableFiltersData>('yearsCheckboxes'))
        .then(resolve);
    });
  }
}
