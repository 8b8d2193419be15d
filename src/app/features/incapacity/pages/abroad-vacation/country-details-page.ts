/*
 * Takes the country that an earlier screen left in `CountriesService`, asks whether the member has
 * an incapacity in progress, and turns both into the data of the cover template. The template
 * sends button presses back as actions, which the page translates into a call, a modal, an order
 * or a navigation. Two of those actions can lead to the stay form, and they differ in the flow
 * flag that they set in `CountriesService` beforehand. Without a country the page logs an error
 * and goes back to the home page.
 */
import { Component, inject } from '@angular/core';
import { Logger } from '@core/logging/logger';
import { ButtonAction, type ButtonActionData } from '@core/model/app/button-action';
import { DocumentOrderType } from '@core/model/demand/document-order-type';
import type { Country } from '@core/model/member/country';
import { CurrentUserService } from '@core/store/current-user-service';
import {
  GtmToolCategory,
  GtmToolFunctionality,
  GtmToolName,
  GtmToolStep,
  GtmToolStepName,
  injectTracker,
} from '@shell/analytics/gtm-tracker';
import { BasePage } from '@shell/page/base-page';
import type { CeamCardEvent, CoverAbroadData } from '../../components/cover-abroad-data';
import { CoverAbroadTemplateComponent } from '../../components/cover-abroad-template-component';
import { type Cover, countryToCoverAbroadData, coverOf } from '../../data/abroad/country-cover';
import { CountriesService } from '../../data/countries-service';
import { IndemnitiesService } from '../../data/indemnities-service';
import { MobileCountriesService } from '../../data/mobile-countries-service';

const STAY_FORM = '/abroad-vacation/form-vacation';

/**
 * Typed as a full `Record`, so a new kind of cover doesn't compile until it has its own
 * functionality here.
 */
const FUNCTIONALITY_BY_COVER: Readonly<Record<Cover, GtmToolFunctionality>> = {
  card: GtmToolFunctionality.CEAM,
  convention: GtmToolFunctionality.BILATERAL_CONVENTION,
  none: GtmToolFunctionality.HALVEX,
};

/** What the fund covers in the chosen country, and which documents to take along. */
@Component({
  selector: 'app-country-details',
  imports: [CoverAbroadTemplateComponent],
  template: `
    <app-cover-abroad-template
      [coverAbroadData]="coverAbroadData"
      [showSpinner]="isLoading"
      (clickOnAButtonActionEvent)="clickOnAButtonAction($event)"
      (showAllCover)="navigateToAllCover()"
      (showOrOrderCeamCardEvent)="showOrOrderCeamCard($event)"
    />
  `,
})
export class CountryDetailsPage extends BasePage {
  private readonly countriesService = inject(CountriesService);
  private readonly currentUserService = inject(CurrentUserService);
  private readonly indemnitiesService = inject(IndemnitiesService);
  private readonly mobileCountriesService = inject(MobileCountriesService);

  /**
   * Read once, at construction, and declared above `track` on purpose: fields are initialised from
   * top to bottom, and the tracker's functionality is derived from this one. Without a country the
   * tracker gets no functionality, but `init` then leaves before any step is tracked.
   */
  private readonly selectedCountry = this.countriesService.getSelectedCountry();
  private readonly track = injectTracker({
    ToolName: GtmToolName.HOLIDAY,
    ToolFunctionality: this.selectedCountry && FUNCTIONALITY_BY_COVER[coverOf(this.selectedCountry)],
    ToolCategory: GtmToolCategory.ORDER,
  });

  /**
   * Undefined until the incapacity check has answered or failed.
   */
  protected coverAbroadData?: CoverAbroadData;
  protected isLoading = false;

  constructor() {
    super('abroad-vacation/country-details');
  }

  override init(): void {
    const country = this.selectedCountry;
    if (!country) {
      Logger.error('CountryDetailsPage - init() - NO-SELECTED-COUNTRY-SET');
      void this.navigateRoot('/home');
      return;
    }
    const niss = this.currentUserService.getUser()?.userId;
    this.load(this.indemnitiesService.checksIfTheUserHasAtLeastOneIndemnityIsInProgress(niss), {
      label: 'CountryDetailsPage - getIndemnityMessageForTraveling() - err',
      setLoading: isLoading => (this.isLoading = isLoading),
      next: isInIncapacity => this.initCoverAbroadData(country, isInIncapacity),
      // A failed check counts as no incapacity, so the member still sees the cover of the country
      // instead of an empty page.
      error: () => this.initCoverAbroadData(country, false),
    });
  }

  /**
   * Each action leads to one branch at most. A `REDIRECTION` without a route matches none of them
   * and does nothing.
   */
  protected clickOnAButtonAction({ action, redirection }: ButtonActionData): void {
    if (action === ButtonAction.CALL_HALVEX) {
      this.mobileCountriesService.callHalvex();
    } else if (action === ButtonAction.ORDER_DOCUMENT_CONVENTION) {
      this.orderConventionDocuments();
    } else if (action === ButtonAction.REDIRECTION && redirection) {
      this.redirect(redirection);
    } else if (action === ButtonAction.MODAL) {
      void this.mobileCountriesService.openModalCountryNotCovered();
    }
  }

  protected showOrOrderCeamCard({ action, args }: CeamCardEvent): void {
    if (action === ButtonAction.SHOW_CEAM) {
      void this.navigateForward('/abroad-vacation/show-ceam-card');
    } else if (action === ButtonAction.ORDER_EUROPEAN_CARD) {
      // `args` is the niss of the member whose card is ordered; without it the order is for the
      // current user. One member found gives a list of one niss and a list of one member, in step
      // with each other. When nobody is found both lists are empty and the call is still made.
      const member = args ? this.currentUserService.getMemberByNiss(args) : this.currentUserService.getUser();
      const members = member ? [member] : [];
      const nissList = members.map(({ userId }) => userId);
      void this.mobileCountriesService.navigateToNextPage(
        DocumentOrderType.CEAM,
        nissList,
        members,
        this.selectedCountry,
      );
    }
  }

  protected navigateToAllCover(): void {
    void this.navigateForward('/abroad-vacation/advantages-ceam');
  }

  private initCoverAbroadData(country: Country, isInIncapacity: boolean): void {
    // Dependants, Belgium and the call label are read at this moment, after the incapacity check,
    // and not when the page opens.
    this.coverAbroadData = countryToCoverAbroadData(country, {
      isInIncapacity,
      hasDependants: this.mobileCountriesService.hasDependants(),
      staysInBelgium: this.countriesService.isSelectedCountryIsBelgium(),
      callHalvexLabel: this.mobileCountriesService.getCallHalvexLabel(),
    });
    this.track({ ToolStepName: GtmToolStepName.IS_COVERED, ToolStep: GtmToolStep.THREE });
  }

  private orderConventionDocuments(): void {
    this.track({ ToolStepName: GtmToolStepName.ADDRESS, ToolStep: GtmToolStep.FOUR });
    // Both values have to be set before the navigation, because the form reads the flow flag while
    // it is being constructed. With `false` its button prepares an order of documents; a `true`
    // left from an earlier visit would make it send a notice to the fund instead. The period of an
    // earlier stay is cleared as well.
    this.countriesService.setIsIndemnityFlow(false);
    this.countriesService.setSelectPeriodDate(null);
    void this.navigateForward(STAY_FORM);
  }

  private redirect(route: string): void {
    // The same form is reached here for the other purpose, declaring a stay during an incapacity,
    // so the flag becomes `true`. Other routes leave the flag as it was.
    if (route === STAY_FORM) {
      this.countriesService.setIsIndemnityFlow(true);
    }
    void this.navigateForward(route);
  }
}
