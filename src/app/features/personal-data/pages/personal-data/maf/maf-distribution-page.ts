/*
 * Builds the household's list from the details that MobileMafService holds, without a request of
 * its own. The list is display-only: the template binds no row events.
 */
import { Component, inject } from '@angular/core';
import { Logger } from '@core/logging/logger';
import { CurrentUserService } from '@core/store/current-user-service';
import { BasePage } from '@shell/page/base-page';
import type { ListLargeData } from '@ui/templates/list-large/list-large-data';
import { ListLargeTemplateComponent } from '@ui/templates/list-large/list-large-template-component';
import { injectTranslate } from '@ui/translate';
import { mafDistributionList } from '../../../data/maf-lists';
import { MobileMafService } from '../../../data/mobile-maf-service';

/** What each member of the household has paid in the stored year. */
@Component({
  selector: 'app-maf-distribution',
  imports: [ListLargeTemplateComponent],
  template: `<app-list-large-template [listLargeData]="listLargeData" />`,
})
export class MafDistributionPage extends BasePage {
  private readonly currentUserService = inject(CurrentUserService);
  private readonly mobileMafService = inject(MobileMafService);
  private readonly translate = injectTranslate();

  protected listLargeData?: ListLargeData;

  constructor() {
    super('personal-data/maf/maf-distribution');
  }

  override init(): void {
    const details = this.mobileMafService.getMafDetails();
    if (!details) {
      // Missing details are logged but do not end init, nor does the page navigate away as
      // MafDetailsPage does. The list is still built, with undefined as its details.
      Logger.error('MafDistributionPage - init() - NO mafDetails');
    }
    // The flag is inverted: mafDistributionList receives true when the current view is not a PACH
    // view.
    this.listLargeData = mafDistributionList(details, !this.currentUserService.isAPachView(), this.translate);
  }
}
