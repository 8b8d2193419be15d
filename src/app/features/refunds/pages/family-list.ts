import { inject } from '@angular/core';
import { type Observable, forkJoin, map, tap } from 'rxjs';
import { Journeys } from '@core/store/journeys';
import type { BasePage } from '@shell/page/base-page';
import type { LoadOptions } from '@shell/page/page-requests';
import { MobileMembersService } from '@shell/session/mobile-members-service';
import { isRecordWith } from '@ui/modal/is-record-with';
import { MultiModalBaseService } from '@ui/modal/multi-modal-base-service';
import type { ListRegularData } from '@ui/templates/list-regular/list-regular-data';
import { CollapsableFiltersComponent } from '../components/collapsable-filters/collapsable-filters-component';
import type { CollapsableFiltersData } from '../data/collapsable-filters-data';
import { CollapsableFiltersService } from '../data/collapsable-filters-service';
import { NO_FILTER, toListFilter } from '../data/list-filter';

const SHEET = { breakpoints: [0, 0.5, 0.6, 0.7, 0.8, 0.9, 1], initialBreakpoint: 0.7 };

interface SheetOptions {
  label: string;
  /** Gives the sheet's record for its first opening. */
  create: () => CollapsableFiltersData;
  /** Called when the sheet has returned its record and `filter` holds the new ticks. */
  apply: (data: CollapsableFiltersData) => void;
}

/** A list about the whole family with a filters sheet: the refunds, or the documents of the library. */
export class FamilyList {
  private readonly collapsableFiltersService = inject(CollapsableFiltersService);
  private readonly mobileMembersService = inject(MobileMembersService);
  private readonly multiModalBaseService = inject(MultiModalBaseService);

  /** What the sheet returned last. Ticks in a sheet that was swiped away are not in it. */
  filter = NO_FILTER;
  private collapsableFiltersData?: CollapsableFiltersData;
  private isFiltered = false;
  private lastLoadLabel = '';

  constructor(
    private readonly page: BasePage,
    public record: ListRegularData,
  ) {
    inject(Journeys).keepDates(() => ({ ...this }));
  }

  /** Replaces the load under way, also that of another tab. A failure offers to try again. */
  load<T>(request: Observable<T>, options: Omit<LoadOptions<T>, 'error'>): void {
    this.page.dropLoad(this.lastLoadLabel);
    this.lastLoadLabel = options.label;
    this.page.loadOrResume(request, { ...options, error: () => this.showUnavailable() });
  }

  /** Reads, beside the list, the members whom the sheet offers. */
  withMembers<T>(request: Observable<T>): Observable<T> {
    return forkJoin([this.mobileMembersService.initSelectedMembers(), request]).pipe(
      tap(([members]) => this.mobileMembersService.setSelectedMembers(members)),
      map(([, list]) => list),
    );
  }

  askForFilters({ label, create, apply }: SheetOptions): void {
    this.page.loadOnTap(() => this.openSheet((this.collapsableFiltersData ??= create())), {
      label,
      setLoading: isOpen => this.showFilterButton(isOpen || this.isFiltered),
      next: data => {
        if (data) {
          this.filter = toListFilter(data);
          this.isFiltered = this.collapsableFiltersService.checkIfAFilterIsApplied(data);
          apply(data);
        }
      },
    });
  }

  showFilterButton(isFull = this.isFiltered): void {
    this.record.navBarDetailsData!.rightBtnPicto = isFull
      ? './assets/icons/icon_menu_primary_full.svg'
      : './assets/icons/icon_menu_primary.svg';
  }

  forgetFilters(): void {
    this.collapsableFiltersData = undefined;
    this.filter = NO_FILTER;
    this.isFiltered = false;
  }

  private showUnavailable(): void {
    this.record.listRegularGroups = [];
    this.record.isUnavailable = true;
    this.record.secondaryBottomBtnContent = 'SHARED.RETRY';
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
