import { Component, inject } from '@angular/core';
import type { ViewWillEnter } from '@ionic/angular/standalone';
import { TranslateService } from '@ngx-translate/core';
import { type Observable, forkJoin, map, tap } from 'rxjs';
import { MobileDataService } from '@core/device/mobile-data-service';
import { AgencyType } from '@core/model/agency/agency-type';
import { AgencyEntryKind, type IcasAgency } from '@core/model/agency/icas-agency';
import type { ButtonActionData } from '@core/model/app/button-action';
import type { GtmValues } from '@shell/analytics/gtm-analytics-item';
import {
  GtmToolCategory,
  GtmToolFunctionality,
  GtmToolName,
  GtmToolStepName,
  injectTracker,
} from '@shell/analytics/gtm-tracker';
import { ErrorCardsService } from '@shell/modal-pages/error-cards-service';
import { BasePage } from '@shell/page/base-page';
import { CollapsableRadioComponent } from '@ui/components/collapsable-radio/collapsable-radio-component';
import type { GoogleMapsMarker } from '@ui/components/google-maps/google-maps-data';
import { MapsScriptService } from '@ui/components/google-maps/maps-script-service';
import type { RadioData } from '@ui/components/radio/radio-data';
import type { RowLargeData } from '@ui/components/row-large/row-large-data';
import { isRecordWith } from '@ui/modal/is-record-with';
import { MultiModalBaseService } from '@ui/modal/multi-modal-base-service';
import type { ListLargeData } from '@ui/templates/list-large/list-large-data';
import { ListLargeTemplateComponent } from '@ui/templates/list-large/list-large-template-component';
import { skeletonRowLargeData, rowsOrNoResult } from '../../data/agency-lists';
import { IcasService } from '../../data/icas-service';
import { mapOfBelgium, placeListControls, iCasAgenciesToRowLargeData } from '../../data/place-records';
import { PlaceSearch, positionOf, withoutRelatedPlaces } from '../../data/place-search';
import { completeCollapsableRadioData, placeType } from '../../data/place-types';
import { PreferredAgencyStore, agencyIdOf } from '../../data/preferred-agency-store';

const NEAR_ZOOM = 12;

/** The fund's places of one type, as a list or on a map. */
@Component({
  selector: 'app-velora-agencies',
  imports: [ListLargeTemplateComponent],
  template: `
    <app-list-large-template
      [listLargeData]="listLargeData"
      [showSkeletonList]="!dataAreLoaded"
      [mapIsLoaded]="mapsApiLoaded"
      (inputEvent)="filterArrayOfAgencies($event)"
      (placeFoundEvent)="placeFound($event)"
      (collapsableBtnClickedEvent)="collapsableBtnClicked()"
      (clickOnSwitchButtonEvent)="clickOnSwitchButton($event)"
      (rowClickedEvent)="clickOnagency($event)"
      (rowPictoClickedEvent)="clickOnagency($event)"
      (clickMarkerEvent)="clickMarker($event)"
    />
  `,
})
export class VeloraAgenciesPage extends BasePage implements ViewWillEnter {
  private readonly errorCardsService = inject(ErrorCardsService);
  private readonly icasService = inject(IcasService);
  private readonly mapsScriptService = inject(MapsScriptService);
  private readonly mobileDataService = inject(MobileDataService);
  private readonly multiModalBaseService = inject(MultiModalBaseService);
  private readonly preferredAgencyStore = inject(PreferredAgencyStore);
  private readonly translateService = inject(TranslateService);
  private readonly track = injectTracker({
    ToolName: GtmToolName.CONTACT,
    ToolFunctionality: GtmToolFunctionality.AGENCY_LIST,
    ToolCategory: GtmToolCategory.INFORM,
  });

  protected readonly listLargeData: ListLargeData = {};
  protected dataAreLoaded = false;
  /** Unknown while the maps script is on its way. */
  protected mapsApiLoaded?: boolean;
  private actualFilter = AgencyType.AGENCES;
  /** The type that the member last confirmed in the filter sheet. */
  private confirmedFilter?: AgencyType;
  private preferredId?: number;
  private readonly search = new PlaceSearch();

  constructor() {
    super('i-cas/velora-agencies');
  }

  override init(): void {
    void this.mapsScriptService.load().then(isLoaded => {
      this.mapsApiLoaded = isLoaded;
      if (!isLoaded) {
        Object.assign(this.listLargeData, placeListControls(false));
      }
    });
  }

  /** For a member who comes back from a place, the rows stay meanwhile, so that the list keeps its scroll position. */
  ionViewWillEnter(): void {
    const type = this.icasService.getAssignmentType() ?? this.actualFilter;
    this.track(this.getVeloraAgenciesGtm());
    Object.assign(this.listLargeData, placeListControls(this.mapsApiLoaded ?? true), {
      googleMapsData: mapOfBelgium(),
    });
    if (type !== this.actualFilter || !this.dataAreLoaded) {
      this.initListLargeTemplateData(type);
    }
    this.getAgencies(this.icasService.getSitesOrServices(type));
  }

  protected filterArrayOfAgencies(text: string | undefined): void {
    this.search.setText(text);
    this.completeListLargeGroupItemAndAddMarkersOnMap();
  }

  protected placeFound({ geometry }: google.maps.places.PlaceResult): void {
    if (geometry?.location) {
      this.search.searchAround(geometry.location.lat(), geometry.location.lng());
      this.moveMapToNearestPlace();
      this.completeListLargeGroupItemAndAddMarkersOnMap();
    }
  }

  protected clickOnSwitchButton(button: ButtonActionData | undefined): void {
    this.track(this.getVeloraAgenciesGtm());
    this.listLargeData.showGoogleMaps = this.listLargeData.hideListLarge = button?.redirection !== 'LIST';
  }

  protected collapsableBtnClicked(): void {
    const sheet = {
      component: CollapsableRadioComponent,
      componentProps: { collapsableRadioData: completeCollapsableRadioData(this.actualFilter) },
      breakpoints: [0, 0.5, 0.6, 0.7, 0.8, 0.9, 1],
      initialBreakpoint: 0.5,
    };
    const isAnswer = isRecordWith<RadioData<AgencyType>>('selectItemsData');
    this.submit(() => this.multiModalBaseService.openStepAndWait(sheet, isAnswer), {
      label: 'VeloraAgenciesPage - collapsableBtnClicked() - err',
      next: answer => {
        const type = answer?.selectItemsData?.find(({ isChecked }) => isChecked)?.value;
        if (type) {
          this.applyFilter(type);
        }
      },
    });
  }

  protected clickOnagency(row: RowLargeData): void {
    this.completeAgencyInformation(row.args);
  }

  protected clickMarker(marker: GoogleMapsMarker): void {
    this.completeAgencyInformation(marker.args);
  }

  /** The list lacks the details of a place. When they cannot be read, the place opens as it is listed. */
  private completeAgencyInformation(place: IcasAgency | undefined): void {
    const id = place?.id;
    if (!id) {
      return;
    }
    const type = this.actualFilter;
    if (!place.sitesOrServices) {
      this.goToAgencyInfoPage(place, type);
      return;
    }
    const read = place.sitesOrServices === AgencyEntryKind.SERVICES ? 'getServicesByID' : 'getSitesByID';
    this.loadOnTap(() => this.icasService[read](id), {
      label: `VeloraAgenciesPage - ${read}() - err`,
      setLoading: isLoading => this.mobileDataService.setGlobalSpinner(isLoading),
      next: details => {
        const { servicesLinked, timesheets, unavailabilities } = details ?? place;
        this.goToAgencyInfoPage(
          this.icasService.completeAgencyInformation(place, servicesLinked, timesheets, unavailabilities),
          type,
        );
      },
      error: () => void this.errorCardsService.untilClosed().then(() => this.goToAgencyInfoPage(place, type)),
    });
  }

  private applyFilter(type: AgencyType): void {
    this.confirmedFilter = type;
    this.initListLargeTemplateData(type);
    this.getAgencies(
      this.icasService.getSitesOrServices(type).pipe(
        map(withoutRelatedPlaces),
        tap(() => this.track(this.getVeloraAgenciesGtm())),
      ),
    );
  }

  /** The places of the former type go at once: they must never stand under the new title. */
  private initListLargeTemplateData(type: AgencyType): void {
    const { title, divider } = placeType(type);
    this.actualFilter = type;
    this.dataAreLoaded = false;
    this.search.setAgencies([]);
    this.listLargeData.navBarDetailsData = { title, defaultBackUrl: '/i-rdv/contact-velora', collapsable: true };
    this.listLargeData.googleMapsData!.markers = [];
    Object.assign(this.listLargeData, rowsOrNoResult(divider, skeletonRowLargeData()));
  }

  private getAgencies(request: Observable<IcasAgency[]>): void {
    this.load(forkJoin([request, this.preferredAgencyStore.read()]), {
      label: 'VeloraAgenciesPage - getAgencies() - err',
      next: ([places, preferred]) => {
        this.search.setAgencies(places);
        this.preferredId = agencyIdOf(preferred);
        this.dataAreLoaded = true;
        this.listLargeData.isUnavailable = false;
        this.moveMapToNearestPlace();
        this.completeListLargeGroupItemAndAddMarkersOnMap();
      },
      error: () => {
        this.dataAreLoaded = true;
        Object.assign(this.listLargeData, { listLargeGroupItem: [], isUnavailable: true });
      },
    });
  }

  /** After the choice of an address, which stays when the places of another type arrive. */
  private moveMapToNearestPlace(): void {
    const [nearest] = this.search.nearestAgencies();
    if (nearest) {
      const center = positionOf(nearest);
      this.listLargeData.googleMapsData = { ...mapOfBelgium(), ...(center && { center, zoom: NEAR_ZOOM }) };
    }
  }

  /** A text that matches nothing leaves the markers as they were. */
  private completeListLargeGroupItemAndAddMarkersOnMap(): void {
    if (!this.dataAreLoaded || this.listLargeData.isUnavailable) {
      return;
    }
    const places = this.search.filteredAgencies();
    const rows = iCasAgenciesToRowLargeData(places, this.actualFilter, this.preferredId);
    Object.assign(this.listLargeData, rowsOrNoResult(placeType(this.actualFilter).divider, rows));
    if (places.length > 0) {
      this.listLargeData.googleMapsData!.markers = this.search.markersOf(places);
    }
  }

  private goToAgencyInfoPage(place: IcasAgency, type: AgencyType): void {
    if (this.isOnScreen) {
      this.icasService.setAgency(place);
      this.icasService.setAssignmentType(type);
      void this.navigateForward('/i-cas/agency-info');
    }
  }

  private getVeloraAgenciesGtm(): GtmValues {
    return {
      ToolStepName: this.listLargeData.showGoogleMaps ? GtmToolStepName.MAP : GtmToolStepName.LIST,
      ToolSubstepName: this.confirmedFilter
        ? this.translateService.instant(placeType(this.confirmedFilter).title)
        : 'NA',
    };
  }
}
