/*
 * Shows the member advice for the chosen destination and carries out the step behind either of its
 * two buttons. On init the country becomes template data, with Belgium told apart through a flag
 * from the countries service. A tap finds the cover of the country, reads the step for that button
 * from the shared advice table and runs the matching handler, which goes home, orders documents,
 * shows cards or explains why there is no cover. A country must have been selected before the page
 * opens, otherwise it returns home.
 */
import { Component, inject } from '@angular/core';
import type { Country } from '@core/model/member/country';
import { CurrentUserService } from '@core/store/current-user-service';
import { BasePage } from '@shell/page/base-page';
import { ContentContactTemplateComponent } from '@ui/templates/content-contact/content-contact-template-component';
import type { ContentContactTemplateData } from '@ui/templates/content-contact/content-contact-template-data';
import { MobileDemandsService } from '@features/appointments/data/mobile-demands-service';
import { coverOf } from '../../data/abroad/country-cover';
import { ADVICE_BY_COVER, type PrepareStep, prepareVacation } from '../../data/abroad/prepare-vacation';
import { travelDocumentsOrder } from '../../data/abroad/stay';
import { CountriesService } from '../../data/countries-service';
import { MobileCountriesService } from '../../data/mobile-countries-service';

/** Confirms a declared stay, and offers the documents that cover the member in that country. */
@Component({
  selector: 'app-indemnity-prepare-vacation',
  imports: [ContentContactTemplateComponent],
  template: `
    <app-content-contact-template
      [data]="templateData"
      (primaryButtonClickedEvent)="clickOnPrimaryButton()"
      (secondaryButtonClickedEvent)="clickOnSecondaryButton()"
    />
  `,
})
export class IndemnityPrepareVacationPage extends BasePage {
  private readonly countriesService = inject(CountriesService);
  private readonly currentUserService = inject(CurrentUserService);
  private readonly mobileCountriesService = inject(MobileCountriesService);
  private readonly mobileDemandsService = inject(MobileDemandsService);

  /**
   * Read once while the page is built, so that the advice shown and the step taken on a tap
   * concern the same selection.
   */
  private readonly selectedCountry = this.countriesService.getSelectedCountry();
  /**
   * The Record type demands a handler for each PrepareStep, so a step added to that type doesn't
   * compile until it is handled here. Handlers that don't need the country leave the parameter
   * out.
   */
  private readonly steps: Record<PrepareStep, (country: Country) => unknown> = {
    home: () => this.navigateRoot('/home'),
    order: country => this.completeAndSetAddressSelection(country),
    'show-cards': () => this.showCards(),
    explain: () => this.mobileCountriesService.openModalCountryNotCovered(),
  };

  protected templateData?: ContentContactTemplateData;

  constructor() {
    super('abroad-vacation/indemnity-prepare-vacation');
  }

  override init(): void {
    if (this.selectedCountry) {
      this.templateData = prepareVacation(this.selectedCountry, this.countriesService.isSelectedCountryIsBelgium());
    } else {
      // templateData stays undefined on this path, and takeStep ignores taps without a country.
      void this.navigateRoot('/home');
    }
  }

  protected clickOnPrimaryButton(): void {
    this.takeStep('primary');
  }

  protected clickOnSecondaryButton(): void {
    this.takeStep('secondary');
  }

  private takeStep(button: 'primary' | 'secondary'): void {
    if (this.selectedCountry) {
      // The advice is keyed by cover first and button second, so the same button can lead to
      // different steps in two countries.
      const { step } = ADVICE_BY_COVER[coverOf(this.selectedCountry)][button];
      this.steps[step](this.selectedCountry);
    }
  }

  private completeAndSetAddressSelection(country: Country): void {
    const order = travelDocumentsOrder(
      country,
      this.countriesService.getSelectPeriodDate(),
      this.currentUserService.getUser(),
    );
    this.mobileDemandsService.redirectToMembersSelectionOrAddressSelection(order);
  }

  /** A member who came to declare their own stay gets their own card, and any other the cards of the family. */
  private showCards(): Promise<void> {
    // The family list needs both conditions: a member with dependants who came with the bypass set
    // still goes to their own card.
    if (!this.countriesService.getBypassCountryDetails() && this.mobileCountriesService.hasDependants()) {
      return this.navigateForward('/abroad-vacation/members-list-ceam');
    }
    // The member is selected before navigating, because the card page reads its member while it is
    // being built.
    this.currentUserService.setSelectedMember(this.currentUserService.getUser());
    return this.navigateForward('/abroad-vacation/show-ceam-card');
  }
}
