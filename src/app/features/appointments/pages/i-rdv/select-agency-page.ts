import { Component, inject } from '@angular/core';
import type { ViewWillEnter } from '@ionic/angular/standalone';
import { forkJoin } from 'rxjs';
import type { Availability } from '@core/model/appointment/availability';
import type { IrdvAgency } from '@core/model/appointment/irdv-agency';
import { BasePage } from '@shell/page/base-page';
import type { RowLargeData } from '@ui/components/row-large/row-large-data';
import type { ListLargeData } from '@ui/templates/list-large/list-large-data';
import { ListLargeTemplateComponent } from '@ui/templates/list-large/list-large-template-component';
import { ROW_ARROW, addressSearch, skeletonRowLargeData, rowsOrNoResult, sortedBy } from '../../data/agency-lists';
import { flowHeader } from '../../data/flow-header';
import { IRdvService } from '../../data/i-rdv-service';
import { MobileRendezVousService } from '../../data/mobile-rendez-vous-service';
import { PreferredAgencyStore, agencyIdOf, withPreferredFirst } from '../../data/preferred-agency-store';

const DIVIDER = 'IRDV.SELECT-AGENCY.DIVIDER';

/** The agencies that take appointments. One that has free slots becomes the member's preferred agency. */
@Component({
  selector: 'app-select-agency',
  imports: [ListLargeTemplateComponent],
  template: `
    <app-list-large-template
      [listLargeData]="listLargeData"
      [showSkeletonList]="!dataAreLoaded"
      (inputEvent)="showAgencies($event)"
      (rowClickedEvent)="clickOnAgency($event)"
      (rowPictoClickedEvent)="clickOnAgency($event)"
    />
  `,
})
export class SelectAgencyPage extends BasePage implements ViewWillEnter {
  private readonly iRdvService = inject(IRdvService);
  private readonly mobileRendezVousService = inject(MobileRendezVousService);
  private readonly preferredAgencyStore = inject(PreferredAgencyStore);

  private readonly header = flowHeader('IRDV.SELECT-AGENCY.TITLE');
  protected readonly listLargeData: ListLargeData = {
    navBarDetailsData: this.header,
    showSearchBarText: true,
    ...rowsOrNoResult(DIVIDER, skeletonRowLargeData()),
  };
  protected dataAreLoaded = false;
  private search = addressSearch<IrdvAgency>([]);
  private preferredId?: number;

  constructor() {
    super('i-rdv/select-agency');
  }

  ionViewWillEnter(): void {
    this.loadWhileShown(forkJoin([this.iRdvService.getAgencies(), this.preferredAgencyStore.read()]), {
      label: 'SelectAgencyPage - ionViewWillEnter() - err',
      next: ([agencies, preferred]) => {
        this.search = addressSearch(sortedBy(agencies, ({ locality }) => locality));
        this.preferredId = agencyIdOf(preferred);
        this.dataAreLoaded = true;
        this.showAgencies();
      },
      error: () => Object.assign(this.listLargeData, { listLargeGroupItem: [], isUnavailable: true }),
    });
  }

  protected showAgencies(searchText?: string): void {
    const rows = withPreferredFirst(
      this.search(searchText).map(agencyRow),
      row => agencyIdOf(row) === this.preferredId,
    );
    Object.assign(this.listLargeData, rowsOrNoResult(DIVIDER, rows));
  }

  protected clickOnAgency(row: RowLargeData): void {
    const agencyId = agencyIdOf(row);
    if (!agencyId) {
      return;
    }
    this.loadOnTap(
      () => this.iRdvService.getPresentialAvailabilities(agencyId, this.iRdvService.getSubjectMeetingId()),
      {
        label: 'SelectAgencyPage - clickOnAgency() - err',
        setLoading: isLoading => (this.header.serviceIsLoading = isLoading),
        next: availabilities =>
          availabilities.length > 0
            ? this.chooseAgency(row, availabilities)
            : this.mobileRendezVousService.showNoSlot(this, { isFromListAgencies: true }),
        error: failure => this.showFailure(failure),
      },
    );
  }

  private async chooseAgency(row: RowLargeData, availabilities: Availability[]): Promise<void> {
    if (!this.isOnScreen) {
      return;
    }
    if (this.iRdvService.getMeetingPlaceId() !== agencyIdOf(row)) {
      this.iRdvService.forgetSlot();
    }
    await this.preferredAgencyStore.write(row);
    this.iRdvService.setAvailabilities(availabilities);
    await this.navigateForward('/i-rdv/rendezvous');
  }
}

function agencyRow(agency: IrdvAgency): RowLargeData {
  const { id, name, address } = agency;
  return { rowId: String(id), label: name, description: address, rightButtonPictogram: ROW_ARROW, args: agency };
}
