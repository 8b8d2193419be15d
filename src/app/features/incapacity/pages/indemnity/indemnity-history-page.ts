/*
 * Shows the former files that another page has left in `MobileIndemnityService`. They are read
 * once, while the page is constructed, and the same array then feeds the list, the check at entry
 * and the opening of a file. No request is made here, so the page depends on the service having
 * been filled before navigation.
 */
import { Component, inject } from '@angular/core';
import type { ViewWillEnter } from '@ionic/angular/standalone';
import { BasePage } from '@shell/page/base-page';
import type { RowLargeData } from '@ui/components/row-large/row-large-data';
import type { ListLargeData } from '@ui/templates/list-large/list-large-data';
import { ListLargeTemplateComponent } from '@ui/templates/list-large/list-large-template-component';
import { MobileIndemnityService } from '../../data/mobile-indemnity-service';

/** The former incapacity files, as the overview has read them. */
@Component({
  selector: 'app-indemnity-history',
  imports: [ListLargeTemplateComponent],
  template: `
    <app-list-large-template
      [listLargeData]="listLargeData"
      (rowClickedEvent)="rowClicked($event)"
      (rowPictoClickedEvent)="rowClicked($event)"
    />
  `,
})
export class IndemnityHistoryPage extends BasePage implements ViewWillEnter {
  private readonly mobileIndemnityService = inject(MobileIndemnityService);
  /**
   * Field order matters: this needs the service above it, and `listLargeData` below reads this
   * array while the page is being constructed.
   */
  private readonly formerFiles = this.mobileIndemnityService.getIndemnitiesDetails();

  protected readonly listLargeData: ListLargeData = {
    navBarDetailsData: { title: 'INCAPACITY-OF-WORK-HISTORY.HEADER', defaultBackUrl: '/indemnity/take-over' },
    listLargeGroupItem: [
      this.mobileIndemnityService.updateListIndemnity({ dividerTitle: 'SHARED.INCAPACITY-OF-WORK' }, this.formerFiles),
    ],
    noListPictogram: './assets/icons/icon_hurt_dark.svg',
    noListText: 'MY-CARE-LIST.NO-CARE',
  };

  constructor() {
    super('indemnity/history');
  }

  /** The files are kept in memory only, so they are gone after a reload. */
  ionViewWillEnter(): void {
    if (this.formerFiles.length === 0) {
      void this.navigateRoot('/home');
    }
  }

  /**
   * The row carries only an id, so the array goes along for the service to find the file in.
   */
  protected rowClicked({ rowId }: RowLargeData): void {
    void this.mobileIndemnityService.goToIndemnityDetails(rowId, this.formerFiles);
  }
}
