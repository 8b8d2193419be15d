/*
 * Shows the contract details of the selected coverage card and of its complement. Both cards are
 * read from SMAService when the page opens and turned into the template's lists at once. If no
 * card is selected, the page logs an error and goes to the home page.
 */
import { Component, inject } from '@angular/core';
import { Logger } from '@core/logging/logger';
import { BasePage } from '@shell/page/base-page';
import type { MultiListsRegularData } from '@ui/templates/multi-lists-regular/multi-lists-regular-data';
import { MultiListsRegularTemplateComponent } from '@ui/templates/multi-lists-regular/multi-lists-regular-template-component';
import { buildContractInformation } from '../../data/contract-information';
import { SMAService } from '../../data/sma-service';

/** The dates and the number of the selected insurance's contract, and of its complement. */
@Component({
  selector: 'app-contract-information',
  imports: [MultiListsRegularTemplateComponent],
  template: `<app-multi-lists-regular-template [data]="multiListsRegularData" />`,
})
export class ContractInformationPage extends BasePage {
  private readonly smaService = inject(SMAService);

  protected multiListsRegularData?: MultiListsRegularData;

  constructor() {
    super('personal-data/sma/contract-information');
  }

  override init(): void {
    const card = this.smaService.getSelectedCoverageCard();
    // The list holds one card when there is no complement, and none when no card is selected,
    // because `card &&` skips the lookup and the filter drops the missing values.
    const cards = [card, card && this.smaService.getComplementOf(card)].filter(one => !!one);
    this.multiListsRegularData = buildContractInformation(cards, this.smaService.getSmaInsuranceDetail());
    if (!card) {
      Logger.error('ContractInformationPage - init() - No selectedCoverageCard');
      void this.navigateRoot('/home');
    }
  }
}
