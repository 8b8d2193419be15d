/*
 * Lists recent years and, on a tap, requests the figures of the chosen one for the selected
 * member. If the answer holds data for that member, the year is stored in MobileMafService and the
 * details page is opened, which reads it from there. If the request fails or the member is not in
 * the answer, the list of years gives way to a "no data" list.
 */
import { Component, inject } from '@angular/core';
import { Logger } from '@core/logging/logger';
import type { MafDetails } from '@core/model/maf/maf-details';
import { belgianNow } from '@core/rules/belgian-time';
import { MemberContextService } from '@shell/session/member-context-service';
import { BasePage } from '@shell/page/base-page';
import type { RowLargeData } from '@ui/components/row-large/row-large-data';
import { ListLargeTemplateComponent } from '@ui/templates/list-large/list-large-template-component';
import { HISTORY_HEADER, mafHistoryList, noMafList } from '../../../data/maf-lists';
import { MafService } from '../../../data/maf-service';
import { MobileMafService } from '../../../data/mobile-maf-service';

/** This year and the two before it. A tap reads that year and opens its details. */
@Component({
  selector: 'app-history-maf',
  imports: [ListLargeTemplateComponent],
  template: `
    <app-list-large-template
      [listLargeData]="listLargeData"
      (rowClickedEvent)="openYear($event)"
      (rowPictoClickedEvent)="openYear($event)"
    />
  `,
})
export class HistoryMafPage extends BasePage {
  private readonly mafService = inject(MafService);
  private readonly memberContextService = inject(MemberContextService);
  private readonly mobileMafService = inject(MobileMafService);

  /**
   * The year comes from Belgian time, not the device's own zone, which matters around New Year. It
   * is read once, when the page is constructed.
   */
  protected listLargeData = mafHistoryList(belgianNow().getFullYear());

  constructor() {
    super('personal-data/maf/history-maf');
  }

  protected openYear({ buttonAction }: RowLargeData): void {
    // The annotation is not checked at run time: the value is whatever the tapped row carries, and
    // undefined if the row has no action.
    const year: number = buttonAction?.args;
    const niss = this.memberContextService.requireMember('HistoryMafPage - openYear()')?.member.userId;
    if (niss) {
      this.loadOnTap(() => this.mafService.getMafDetails(niss, year), {
        label: 'HistoryMafPage - getMafDetails() - err',
        // Reads the field on each call, so the flag lands on the list shown at that moment, even
        // if error has already replaced the first one.
        setLoading: isLoading => (this.listLargeData.isLoading = isLoading),
        // An answer that comes after the user has left must neither overwrite the stored year nor
        // navigate.
        next: answer => this.isOnScreen && this.showYear(answer, year, niss),
        error: () => (this.listLargeData = noMafList(HISTORY_HEADER)),
      });
    }
  }

  private async showYear(answer: MafDetails | undefined, year: number, niss: string): Promise<void> {
    const details = answer && this.mobileMafService.yearOf(answer, year, niss);
    // False in three cases: no answer, no year made from it, or a year without a person for this
    // id.
    if (details?.person) {
      // Stored before navigating, because MafDetailsPage reads the year in its init.
      this.mobileMafService.setYear(details);
      await this.navigateForward('/personal-data/maf/maf-details');
    } else {
      Logger.log('HistoryMafPage - getMafDetails() - no data for the selected member');
      this.listLargeData = noMafList(HISTORY_HEADER);
    }
  }
}
