/*
 * Turns the year held by MobileMafService into a list of rows and lets a row open the web page or
 * route it names. It makes no request of its own, so another page must have called setYear first.
 * When nothing usable is stored it leaves for the home page.
 */
import { Component, inject } from '@angular/core';
import { Logger } from '@core/logging/logger';
import { CurrentUserService } from '@core/store/current-user-service';
import { BasePage } from '@shell/page/base-page';
import type { RowLargeData } from '@ui/components/row-large/row-large-data';
import type { ListLargeData } from '@ui/templates/list-large/list-large-data';
import { ListLargeTemplateComponent } from '@ui/templates/list-large/list-large-template-component';
import { injectTranslate } from '@ui/translate';
import { mafDetailsList } from '../../../data/maf-lists';
import { MobileMafService } from '../../../data/mobile-maf-service';
import { followAction } from '../follow-action';

/** The figures of the year that the spending-limit page or the history has stored. */
@Component({
  selector: 'app-maf-details',
  imports: [ListLargeTemplateComponent],
  template: `
    <app-list-large-template
      [listLargeData]="listLargeData"
      (rowClickedEvent)="rowClicked($event)"
      (rowPictoClickedEvent)="rowClicked($event)"
    />
  `,
})
export class MafDetailsPage extends BasePage {
  private readonly currentUserService = inject(CurrentUserService);
  private readonly mobileMafService = inject(MobileMafService);
  private readonly translate = injectTranslate();

  protected listLargeData?: ListLargeData;

  constructor() {
    super('personal-data/maf/maf-details');
  }

  override init(): void {
    const details = this.mobileMafService.getMafDetails();
    const person = this.mobileMafService.getMafPerson();
    // Both parts are needed, as a stored year can lack a person. Without them the page has nothing
    // to show, so it logs an error and restarts navigation from the home page.
    if (details && person) {
      // The signed-in user's id is passed along with the person, who may be someone else. It is
      // undefined when no user is known.
      this.listLargeData = mafDetailsList(details, person, this.currentUserService.getUser()?.userId, this.translate);
    } else {
      Logger.error('MafDetailsPage - init() - NO mafDetails or mafPerson');
      void this.navigateRoot('/home');
    }
  }

  protected rowClicked({ buttonAction }: RowLargeData): void {
    // A row without an action passes undefined, which followAction replaces by an empty object and
    // ignores.
    followAction(this, buttonAction);
  }
}
