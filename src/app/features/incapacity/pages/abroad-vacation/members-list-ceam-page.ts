/*
 * Shows the family's European cards and reacts to the button of each one. The template receives
 * fixed data with the card list switched on, and reports a tap as an event whose action decides
 * between showing a card and choosing a country for an order. The page itself doesn't set the
 * selected member.
 */
import { Component, inject } from '@angular/core';
import { ButtonAction } from '@core/model/app/button-action';
import { BasePage } from '@shell/page/base-page';
import type { CeamCardEvent, CoverAbroadData } from '../../components/cover-abroad-data';
import { CoverAbroadTemplateComponent } from '../../components/cover-abroad-template-component';
import { MobileCountriesService } from '../../data/mobile-countries-service';

/** The European cards of the family. An order starts with the choice of a country. */
@Component({
  selector: 'app-members-list-ceam',
  imports: [CoverAbroadTemplateComponent],
  template: `<app-cover-abroad-template
    [coverAbroadData]="coverAbroadData"
    (showOrOrderCeamCardEvent)="showOrOrderCeamCard($event)"
  />`,
})
export class MembersListCeamPage extends BasePage {
  private readonly mobileCountriesService = inject(MobileCountriesService);

  protected coverAbroadData?: CoverAbroadData;

  constructor() {
    super('abroad-vacation/members-list-ceam');
  }

  override init(): void {
    this.coverAbroadData = initCoverAbroadTemplateData();
  }

  protected showOrOrderCeamCard({ action }: CeamCardEvent): void {
    // SHOW_CEAM is the one action that opens a card. Any other action is treated as an order, so a
    // new kind of button would need its own case here.
    void (action === ButtonAction.SHOW_CEAM
      ? this.navigateForward('/abroad-vacation/show-ceam-card')
      : this.mobileCountriesService.goToSelectCountriesPage());
  }
}

function initCoverAbroadTemplateData(): CoverAbroadData {
  return { navBarDetailsData: { title: 'EUROPEAN-CARD.TITLE' }, showOrderCeamList: true };
}
