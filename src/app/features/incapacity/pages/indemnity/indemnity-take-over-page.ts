/*
 * Builds one list from two independent reads: the incapacity files and the rows about spending
 * limits. `init` first shows placeholder rows, then starts both reads; whichever answers first
 * updates its own group, and `showGroups` rebuilds the whole list from the current state of both.
 * The sorted files are also kept, so that a tapped row can be opened and the former files can be
 * handed to the history page.
 */
import { Component, inject } from '@angular/core';
import type { IndemnityDetails } from '@core/model/indemnity/indemnity-details';
import { CurrentUserService } from '@core/store/current-user-service';
import { GtmToolCategory, GtmToolFunctionality, GtmToolName, injectTracker } from '@shell/analytics/gtm-tracker';
import { BasePage } from '@shell/page/base-page';
import type { RowLargeData } from '@ui/components/row-large/row-large-data';
import type { ListLargeData, ListLargeGroupItem } from '@ui/templates/list-large/list-large-data';
import { ListLargeTemplateComponent } from '@ui/templates/list-large/list-large-template-component';
import { MobileIndemnityService } from '../../data/mobile-indemnity-service';
import { type SortedFiles, TakeOverService } from '../../data/take-over-service';

/**
 * The keys are row ids. A file whose id equals one of them would open a limit page instead of its
 * details, so the two kinds of ids must stay distinct.
 */
const LIMIT_ROUTES = new Map([
  ['MAF', '/personal-data/maf/spending-limit'],
  ['BIM', '/personal-data/bim/additional-refunds'],
]);

/** The member's current incapacity files, the way to the former ones, and their spending limits. */
@Component({
  selector: 'app-indemnity-take-over',
  imports: [ListLargeTemplateComponent],
  template: `
    <app-list-large-template
      [listLargeData]="listLargeData"
      (rowClickedEvent)="rowClicked($event)"
      (rowPictoClickedEvent)="rowClicked($event)"
      (bottomListButtonClickedEvent)="goToHistory()"
    />
  `,
})
export class IndemnityTakeOverPage extends BasePage {
  private readonly currentUserService = inject(CurrentUserService);
  private readonly mobileIndemnityService = inject(MobileIndemnityService);
  private readonly takeOverService = inject(TakeOverService);
  private readonly track = injectTracker({
    ToolName: GtmToolName.INDEMNITIES,
    ToolFunctionality: GtmToolFunctionality.INDEMNITIES_LIST,
    ToolCategory: GtmToolCategory.CONSULT,
  });

  protected listLargeData?: ListLargeData;
  /**
   * Both groups start as placeholders and change separately; null means that the group is left out
   * of the list.
   */
  private filesGroup: ListLargeGroupItem | null = loadingGroup('SHARED.INCAPACITY-OF-WORK');
  private limitsGroup: ListLargeGroupItem | null = loadingGroup('MY-CARE-LIST.LIMIT');
  private currentFiles: IndemnityDetails[] = [];
  private formerFiles: IndemnityDetails[] = [];
  /**
   * Turns true when the files could not all be read, and changes both the small text and the text
   * of an empty list.
   */
  private isIncomplete = false;

  constructor() {
    super('indemnity/take-over');
    this.track();
  }

  override init(): void {
    // Comes before the reads, because `listLargeData` is undefined until the first call.
    this.showGroups();
    const niss = this.currentUserService.getUser()?.userId;
    if (!niss) {
      return;
    }
    this.load(this.takeOverService.getFiles(niss), {
      label: 'IndemnityTakeOverPage - getIndemnities() - err',
      next: files => this.showFiles(files),
      // A failed read is passed on as empty lists marked incomplete, so the page says that
      // information is unavailable instead of reporting no care.
      error: () => this.showFiles({ current: [], former: [], isIncomplete: true }),
    });
    // A failure here counts as having no limits: the group disappears, and `isIncomplete` keeps
    // the value that the files gave it.
    this.load(this.takeOverService.getLimitRows(niss), {
      label: 'IndemnityTakeOverPage - getLimitRows() - err',
      next: rows => this.showLimits(rows),
      error: () => this.showLimits([]),
    });
  }

  protected rowClicked({ rowId = '' }: RowLargeData): void {
    // Rows of both groups arrive here. For example, 'MAF' gives
    // '/personal-data/maf/spending-limit', while an id missing from the map is looked up among the
    // current files.
    const route = LIMIT_ROUTES.get(rowId);
    if (route) {
      // The limits were read for the signed-in user, so that user is made the selected member
      // before the limit page opens.
      this.currentUserService.setSelectedMember(this.currentUserService.getUser());
      void this.navigateForward(route);
    } else {
      void this.mobileIndemnityService.goToIndemnityDetails(rowId, this.currentFiles);
    }
  }

  protected goToHistory(): void {
    // Must happen before navigating: the history page reads these files once, while it is
    // constructed.
    this.mobileIndemnityService.setIndemnitiesDetails(this.formerFiles);
    void this.navigateForward('/indemnity/history');
  }

  private showFiles({ current, former, isIncomplete }: SortedFiles): void {
    this.currentFiles = current;
    this.formerFiles = former;
    this.isIncomplete = isIncomplete;
    // The last argument is true only when former files exist. The history page passes the former
    // files through the same method without it.
    this.filesGroup = this.mobileIndemnityService.updateListIndemnity(this.filesGroup, current, former.length > 0);
    this.showGroups();
  }

  private showLimits(rowsLargeData: RowLargeData[]): void {
    // The spread keeps the divider title of the group and replaces its placeholder rows. Without
    // rows the whole group goes, so no title stands above nothing.
    this.limitsGroup = rowsLargeData.length > 0 ? { ...this.limitsGroup, rowsLargeData } : null;
    this.showGroups();
  }

  /** When a file could not be read, the page must not tell a member who can't work that they have no incapacity. */
  private showGroups(): void {
    const groups = [this.filesGroup, this.limitsGroup].filter(group => group !== null);
    // A new object is built each time. If the files are incomplete and one group remains, the
    // small text warns about it; if none remains, `groups.length` is 0 and the text of the empty
    // list says it instead.
    this.listLargeData = {
      navBarDetailsData: { title: 'MY-CARE-LIST.HEADER', defaultBackUrl: '/home' },
      listLargeGroupItem: groups,
      smallText: this.isIncomplete && groups.length > 0 ? 'MY-CARE-LIST.INCOMPLETE' : undefined,
      noListPictogram: './assets/icons/icon_hurt_dark.svg',
      noListText: this.isIncomplete ? 'SHARED.INFORMATION-UNAVAILABLE' : 'MY-CARE-LIST.NO-CARE',
    };
  }
}

function loadingGroup(dividerTitle: string): ListLargeGroupItem {
  // The factory runs once per index, so the two rows are separate objects and changing one leaves
  // the other alone.
  return { dividerTitle, rowsLargeData: Array.from({ length: 2 }, () => ({ label: '', isLoading: true })) };
}
