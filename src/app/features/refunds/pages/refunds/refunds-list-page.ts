/*
 * Lists refunds and claims on one tab and care paid to providers on the other, both through a
 * single list record. Each load starts by replacing that record with a loading one, and the answer
 * is then written into it. The first tab keeps its answer in two forms: the grouped entries, which
 * the second tab reuses for its claims, and the listed refunds, from which a filter rebuilds the
 * rows without a new request. Switching tabs drops the filters and loads again, and the tab
 * buttons are disabled in the meantime.
 */
import { Component, inject, viewChild } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';
import { EMPTY, type Observable, catchError, combineLatest, map, of, startWith } from 'rxjs';
import { Logger } from '@core/logging/logger';
import type { ButtonActionData } from '@core/model/app/button-action';
import type { GroupedRefundData } from '@core/model/refund/grouped-refund-data';
import { RefundCategory } from '@core/model/refund/refund-category';
import { RefundsTab } from '@core/model/refund/refunds-tab';
import { CurrentUserService } from '@core/store/current-user-service';
import {
  GtmToolCategory,
  GtmToolFunctionality,
  GtmToolName,
  GtmToolStepName,
  injectTracker,
} from '@shell/analytics/gtm-tracker';
import { BasePage } from '@shell/page/base-page';
import { ListRegularTemplateComponent } from '@ui/templates/list-regular/list-regular-template-component';
import type { CollapsableFiltersData } from '../../data/collapsable-filters-data';
import { CollapsableFiltersService } from '../../data/collapsable-filters-service';
import { toFilterStep } from '../../data/list-filter';
import { MobileRefundsService } from '../../data/mobile-refunds-service';
import { MyMutService } from '../../data/my-mut-service';
import { YEARS_TO_GO_BACK, filterGroupedRefundsByYears, listedPeriod } from '../../data/refund-rules';
import {
  type ListedRefund,
  buildFilteredEmptyTexts,
  buildLoadingTab,
  buildPaidForYouGroup,
  buildRefundGroups,
  toListedRefunds,
} from '../../data/refunds-list';
import { RefundsService } from '../../data/refunds-service';
import { FamilyList } from '../family-list';

/** The family's refunds and claims, and on a second tab the care that the fund paid to the providers. */
@Component({
  selector: 'app-refunds-list',
  imports: [ListRegularTemplateComponent],
  template: `
    <app-list-regular-template
      [listRegularData]="refundsList.record"
      (amountClickEvent)="openDetails($event)"
      (navBarRightBtnClickedEvent)="showFilter()"
      (clickOnSwitchButtonEvent)="switchTab($event?.args)"
      (emptyListDescriptionBisEvent)="mobileRefundsService.goToPersonalData()"
      (secondaryBottomButtonClickedEvent)="loadTab()"
      (primaryBottomButtonClickedEvent)="mobileRefundsService.goToRefundForms('/e-forms/me-and-my-family')"
    />
  `,
})
export class RefundsListPage extends BasePage {
  protected readonly mobileRefundsService = inject(MobileRefundsService);
  private readonly collapsableFiltersService = inject(CollapsableFiltersService);
  private readonly myMutService = inject(MyMutService);
  private readonly refundsService = inject(RefundsService);
  private readonly translateService = inject(TranslateService);
  /**
   * Read once, when the page is created. A user without an id leaves it empty, and init then goes
   * back instead of loading.
   */
  private readonly niss = inject(CurrentUserService).getUser()?.userId ?? '';
  private readonly track = injectTracker({
    ToolName: GtmToolName.REFUND,
    ToolFunctionality: GtmToolFunctionality.REFUNDS,
    ToolCategory: GtmToolCategory.CONSULT,
  });

  /**
   * Must stay above refundsList, whose initializer reads it: class fields are set in the order in
   * which they are written.
   */
  private selectedSwitchButton = RefundsTab.REFUNDS;
  /** Absent until the first tab has loaded. */
  private allGroupedRefunds?: GroupedRefundData[];
  /**
   * The whole unfiltered list. Filtering reads it but doesn't change it.
   */
  private listedRefunds: ListedRefund[] = [];
  protected readonly refundsList = new FamilyList(this, buildLoadingTab(this.selectedSwitchButton));
  /**
   * A required view child can't be read before the view exists, so it is used in applyFilters and
   * not in the constructor or a field.
   */
  private readonly template = viewChild.required(ListRegularTemplateComponent);

  constructor() {
    super('refunds/refunds-list');
  }

  override init(): void {
    if (!this.niss) {
      void this.navigateBack();
      return;
    }
    // Comes before loadTab, because the requests of the first load go through this same service.
    this.refundsService.forgetAnswers();
    this.loadTab();
    this.track();
  }

  protected switchTab(tab: RefundsTab): void {
    // A tap on the tab that is already open neither loads again nor counts as a visit.
    if (tab !== this.selectedSwitchButton) {
      this.selectedSwitchButton = tab;
      // The filters were chosen for the tab being left, so they go before the other one is loaded.
      this.refundsList.forgetFilters();
      this.loadTab();
      this.track(tab === RefundsTab.MY_MUT ? { ToolStepName: GtmToolStepName.MY_MUT } : {});
    }
  }

  /**
   * Also serves the secondary button at the bottom of the list, which loads the current tab again.
   * The new record clears rows, empty-list texts and button states left by the previous load.
   */
  protected loadTab(): void {
    this.refundsList.record = buildLoadingTab(this.selectedSwitchButton);
    if (this.selectedSwitchButton === RefundsTab.MY_MUT) {
      this.completeListMyMut();
    } else {
      this.completeRefundsList();
    }
  }

  /**
   * The default covers an event without data, which then matches no branch. The first kind of data
   * found decides the page, so the order matters if args ever holds more than one.
   */
  protected openDetails({ args }: ButtonActionData = {}): void {
    if (args?.refundDetails) {
      this.mobileRefundsService.goToRefundDetails(args);
    } else if (args?.sinisterDetails) {
      // Claims are listed on both tabs, so the current tab is stored before the page is left.
      this.refundsService.setRefundsListTypeEnum(this.selectedSwitchButton);
      this.mobileRefundsService.goToSinisterDetails(args);
    } else if (args?.myMut) {
      this.mobileRefundsService.goToMyMutDetails(args);
    }
  }

  protected showFilter(): void {
    this.refundsList.askForFilters({
      label: 'RefundsListPage - showFilter() - err',
      create: () => this.createFiltersData(),
      apply: data => this.applyFilters(data),
    });
  }

  private createFiltersData(): CollapsableFiltersData {
    // The text shows one year more than the constant: if that were 2, it would say 3.
    const description = this.translateService.instant('SINISTER-SMA-DETAILS.FILTER-YEARS', {
      yearsToGoBackPlusOne: YEARS_TO_GO_BACK + 1,
    });
    return this.collapsableFiltersService.initCollapsableFiltersTemplateData(
      YEARS_TO_GO_BACK,
      description,
      true,
      false,
    );
  }

  private applyFilters(data: CollapsableFiltersData): void {
    // Merged into the existing record, not put in its place, so the title, the tabs and the filter
    // button stay as they are.
    Object.assign(this.refundsList.record, buildFilteredEmptyTexts(this.refundsList.filter.types));
    // Starts from the full list and not from the rows on screen, so a wider filter brings back
    // rows that a narrower one had hidden.
    this.refundsList.record.listRegularGroups = buildRefundGroups(this.listedRefunds, this.refundsList.filter);
    this.template().showFromTop();
    // The flag tells whether there were any refunds at all, not whether the filter left any.
    this.track(toFilterStep(data, this.listedRefunds.length === 0, this.translateService));
  }

  /**
   * The period is spread into the last arguments of the request, and the answer is then cut down
   * to the same number of years that the filter offers.
   */
  private readRefunds(): Observable<GroupedRefundData[]> {
    return this.refundsService
      .getPayedOrInProgressAggregateRefunds(this.niss, RefundCategory.All, ...listedPeriod())
      .pipe(map(entries => filterGroupedRefundsByYears(entries, YEARS_TO_GO_BACK)));
  }

  private completeRefundsList(): void {
    this.refundsList.load(this.refundsList.withMembers(this.readRefunds()), {
      label: 'RefundsListPage - completeRefundsList() - err',
      setLoading: isLoading => this.disableTabs(isLoading),
      next: entries => {
        // Kept as it came for the second tab, which needs the groups and not the rows made from
        // them.
        this.allGroupedRefunds = entries;
        this.listedRefunds = toListedRefunds(entries, this.mobileRefundsService);
        // With no entries there is nothing to filter, so the button is disabled.
        this.refundsList.record.navBarDetailsData!.rightBtnIsDisabled = entries.length === 0;
        this.refundsList.record.listRegularGroups = buildRefundGroups(this.listedRefunds, this.refundsList.filter);
      },
    });
  }

  private completeListMyMut(): void {
    // This combination emits once both sources have a value and again when either changes. If the
    // claims have to be read, the first round pairs an empty list with the statements, and a
    // second round adds the claims when they arrive.
    this.refundsList.load(
      combineLatest([this.readRefundsForTheirClaims(), this.myMutService.getMyMutRefunds(this.niss)]),
      {
        label: 'RefundsListPage - completeListMyMut() - err',
        setLoading: isLoading => this.disableTabs(isLoading),
        next: ([entries, statements]) => {
          this.refundsList.record.listRegularGroups = [
            buildPaidForYouGroup(entries, statements, this.mobileRefundsService),
          ];
          // Frees the tabs at the first round, when claims may still be on their way.
          this.disableTabs(false);
        },
      },
    );
  }

  /** The second tab lists claims of the first. If that one has failed they are read again, but the statements don't wait. */
  private readRefundsForTheirClaims(): Observable<GroupedRefundData[]> {
    // An empty array is truthy, so a first tab that loaded without entries is reused as well. Only
    // when it has never loaded is there a new request.
    if (this.allGroupedRefunds) {
      return of(this.allGroupedRefunds);
    }
    return this.readRefunds().pipe(
      catchError(failure => {
        // A failure is logged and goes no further, so it can't take the statements down with it.
        // The empty list from startWith then stays the last value. Without that start, a source
        // that ends with no value would end the combination too, and the statements would never be
        // shown.
        Logger.failure('RefundsListPage - readRefundsForTheirClaims() - err', failure);
        return EMPTY;
      }),
      startWith([]),
    );
  }

  /**
   * Changes the buttons of the record now in use, which is why loadTab must put the new record in
   * place before it starts a request.
   */
  private disableTabs(isDisabled: boolean): void {
    this.refundsList.record.switchButtons?.forEach(button => (button.isDisabled = isDisabled));
  }
}
