/*
 * Lets the member search for a destination and sends them to the page that fits it. On init,
 * placeholder rows stand in while the countries, the popular ones and the state of the member's
 * incapacity are read; the results are kept in two arrays, one searched and one shown when the
 * search is empty. A tapped row is traced back to its country through the row id, the choice and
 * the flow name are stored in shared services, and the next route is then computed. When that
 * route is the address selection, the order data is stored before leaving.
 */
import { Component, inject } from '@angular/core';
import { type Observable, forkJoin, map, of, switchMap } from 'rxjs';
import { FlowName } from '@core/model/app/flow-name';
import { DocumentOrderType } from '@core/model/demand/document-order-type';
import type { Country } from '@core/model/member/country';
import { CurrentUserService } from '@core/store/current-user-service';
import { DemandsService } from '@core/store/demands-service';
import { NavigationService } from '@core/store/navigation-service';
import {
  GtmToolCategory,
  GtmToolFunctionality,
  GtmToolName,
  GtmToolStep,
  GtmToolStepName,
  injectTracker,
} from '@shell/analytics/gtm-tracker';
import { BasePage } from '@shell/page/base-page';
import type { RowLargeData } from '@ui/components/row-large/row-large-data';
import type { ListLargeData } from '@ui/templates/list-large/list-large-data';
import { ListLargeTemplateComponent } from '@ui/templates/list-large/list-large-template-component';
import { pageAfterCountry, searchCountries } from '../../data/abroad/country-list';
import { CountriesService } from '../../data/countries-service';
import { IndemnitiesService } from '../../data/indemnities-service';

/**
 * Number of blank loading rows shown until the countries have been read.
 */
const PLACEHOLDER_ROWS = 20;

interface Countries {
  all: Country[];
  popular: Country[];
}

/** The member picks a destination, among the popular ones or by searching. */
@Component({
  selector: 'app-list-countries',
  imports: [ListLargeTemplateComponent],
  template: `
    <app-list-large-template
      [listLargeData]="listLargeData"
      [showSkeletonList]="servicesAreLoading"
      (rowClickedEvent)="rowClicked($event)"
      (rowPictoClickedEvent)="rowClicked($event)"
      (inputEvent)="inputChange($event)"
    />
  `,
})
export class ListCountriesPage extends BasePage {
  private readonly countriesService = inject(CountriesService);
  private readonly currentUserService = inject(CurrentUserService);
  private readonly demandsService = inject(DemandsService);
  private readonly indemnitiesService = inject(IndemnitiesService);
  private readonly navigationService = inject(NavigationService);
  private readonly track = injectTracker({
    ToolName: GtmToolName.HOLIDAY,
    ToolFunctionality: GtmToolFunctionality.TRAVEL_DOCUMENT,
    ToolCategory: GtmToolCategory.ORDER,
  });

  protected listLargeData?: ListLargeData;
  /**
   * Starts as true so that the skeleton is already there on the first render, before the load
   * reports its state.
   */
  protected servicesAreLoading = true;
  /**
   * The full list serves both the search and the lookup of a tapped row, so a country that can be
   * tapped has to be in it, even when it is displayed from the popular list.
   */
  private arrayOfCountries: Country[] = [];
  private arrayOfPopularCountries: Country[] = [];

  constructor() {
    super('abroad-vacation/list-countries');
  }

  override init(): void {
    this.listLargeData = initListLargeData(
      Array.from({ length: PLACEHOLDER_ROWS }, () => ({ label: '', isLoading: true })),
    );
    // The id is undefined when there is no user, and it is passed on as such to the incapacity
    // check.
    const niss = this.currentUserService.getUser()?.userId;
    const isInIncapacity = this.indemnitiesService.checksIfTheUserHasAtLeastOneIndemnityIsInProgress(niss);
    // forkJoin gives its values once both sources have completed, so the list is never drawn
    // without knowing whether Belgium belongs in it. A failure of either source ends in the error
    // branch.
    this.load(forkJoin([this.readCountries(), isInIncapacity]), {
      label: 'ListCountriesPage - init() - err',
      setLoading: isLoading => (this.servicesAreLoading = isLoading),
      next: ([countries, offersBelgium]) => this.showCountries(countries, offersBelgium),
      // Going back waits until the failure has been shown, so that the explanation isn't cut short
      // by the page change.
      error: failure => this.showFailure(failure).then(() => this.navigateBack()),
    });
    this.track({ ToolStepName: GtmToolStepName.TRAVEL_DOCUMENT, ToolStep: GtmToolStep.START });
  }

  protected inputChange(text?: string): void {
    // An undefined and an empty text both bring back the popular countries. Other text is searched
    // in the full list, which includes Belgium when it is offered.
    this.completeListLargeData(text ? searchCountries(this.arrayOfCountries, text) : this.arrayOfPopularCountries);
  }

  protected rowClicked({ rowId }: RowLargeData): void {
    // Codes are compared as strings because toRow made the row id that way. A placeholder row has
    // no row id, so it matches nothing and the tap is ignored.
    const country = this.arrayOfCountries.find(({ code }) => String(code) === rowId);
    if (!country) {
      return;
    }
    this.track({ ToolStepName: GtmToolStepName.COUNTRY_CHOICE, ToolStep: GtmToolStep.TWO });
    // A record of its own, so that the form about the stay opens empty.
    this.countriesService.setSelectedCountry({ ...country });
    this.navigationService.setFlowName(FlowName.travelDocuments);
    // The flags are turned into plain booleans, so an unset value counts as false when the route
    // is chosen.
    const route = pageAfterCountry(country, {
      bypass: !!this.countriesService.getBypassCountryDetails(),
      isIndemnityFlow: !!this.countriesService.getIsIndemnityFlow(),
    });
    // This route skips the pages where members would be picked, so the order must be prepared
    // here, and before the navigation below.
    if (route === '/demands/address-selection') {
      this.orderOwnCard(country);
    }
    void this.navigateForward(route);
  }

  /** The popular countries are asked for after the others, so that the cache answers. */
  private readCountries(): Observable<Countries> {
    return this.countriesService.getCountries().pipe(
      switchMap(all => {
        // With no countries at all the second request is skipped. The empty array is still
        // emitted, because forkJoin would complete without a result if this source emitted
        // nothing.
        const popularCountries = all.length > 0 ? this.countriesService.getPopularCountries() : of([]);
        return popularCountries.pipe(map(popular => ({ all, popular })));
      }),
    );
  }

  private showCountries({ all, popular }: Countries, offersBelgium: boolean): void {
    // Belgium is offered during an incapacity in progress, and only beside other countries: if the
    // list came back empty it stays empty, rather than showing Belgium alone.
    const belgium = offersBelgium && all.length > 0 ? [this.countriesService.getBelgiumInformation()] : [];
    // Belgium goes at the end of both arrays. In the popular one it is visible at once, and in the
    // full one rowClicked and the search can find it.
    this.arrayOfCountries = [...all, ...belgium];
    this.arrayOfPopularCountries = [...popular, ...belgium];
    this.completeListLargeData(this.arrayOfPopularCountries);
  }

  /**
   * Rebuilds the whole template data rather than changing rows in place, so each search replaces
   * the previous group entirely.
   */
  private completeListLargeData(countries: Country[]): void {
    this.listLargeData = initListLargeData(countries.map(toRow));
  }

  private orderOwnCard(selectedCountry: Country): void {
    const user = this.currentUserService.getUser();
    // The order is for the user, not for another selected member. Without a user it holds an empty
    // member list.
    const selectedMembers = user ? [user] : [];
    this.demandsService.setAddressSelectionData({
      documentTag: DocumentOrderType.CEAM,
      selectedMembers,
      selectedCountry,
    });
  }
}

/**
 * The titles and empty-list texts are the same for each call, and only the rows differ. No rows
 * gives no group at all, instead of a divider title with nothing under it.
 */
function initListLargeData(rowsLargeData: RowLargeData[]): ListLargeData {
  const group = { dividerTitle: 'TRAVEL-DOCUMENT.POPULAR-DESTINATIONS', rowsLargeData };
  return {
    navBarDetailsData: { title: 'EUROPEAN-CARD.HEADER-TITLE', defaultBackUrl: '/demands/order-documents' },
    bigTitle: 'TRAVEL-DOCUMENT.TITLE',
    showSearchBarText: true,
    noListPictogram: './assets/icons/icon_voyage_accent.svg',
    noListTitle: 'TRAVEL-DOCUMENT.NO-RESULTAT',
    noListText: 'TRAVEL-DOCUMENT.CHECK-SPELLING',
    listLargeGroupItem: rowsLargeData.length > 0 ? [group] : [],
  };
}

/**
 * The row id is the code as a string, for example 150 becomes '150', and rowClicked relies on this
 * same conversion to find the country again.
 */
function toRow({ code, name }: Country): RowLargeData {
  return { rowId: String(code), label: name, rightButtonPictogram: './assets/icons/icon_arrow-right_dark.svg' };
}
