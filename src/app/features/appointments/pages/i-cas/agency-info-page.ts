import { Component, inject } from '@angular/core';
import { ConstantsService } from '@core/config/constants-service';
import { openExternal, phoneAddress } from '@core/device/open-external';
import { AgencyType } from '@core/model/agency/agency-type';
import type { IcasAgency } from '@core/model/agency/icas-agency';
import { ButtonAction, type ButtonActionData } from '@core/model/app/button-action';
import { belgianNow } from '@core/rules/belgian-time';
import { escapeMarkup } from '@core/rules/escape-markup';
import {
  GtmToolCategory,
  GtmToolFunctionality,
  GtmToolName,
  GtmToolStepName,
  injectTracker,
} from '@shell/analytics/gtm-tracker';
import { BasePage } from '@shell/page/base-page';
import type { RowLargeData } from '@ui/components/row-large/row-large-data';
import { InformationTemplateComponent } from '@ui/templates/information/information-template-component';
import type { InformationTemplateData } from '@ui/templates/information/information-template-data';
import { IcasService } from '../../data/icas-service';
import { MobileICasService } from '../../data/mobile-i-cas-service';
import { MobileIRendezVousService } from '../../data/mobile-i-rendez-vous-service';
import { completeInformationTemplateDataIfFilterIsAgency, placeInformationRows } from '../../data/place-records';
import { placeType } from '../../data/place-types';
import { PreferredAgencyStore } from '../../data/preferred-agency-store';

/** One place: where it is, how to reach it and when it is open. */
@Component({
  selector: 'app-agency-info',
  imports: [InformationTemplateComponent],
  template: `
    <app-information-template
      [informationTemplateData]="informationTemplateData"
      (primaryButtonClickedEvent)="primaryButtonClicked()"
      (rowLargeDataClickedEvent)="rowLargeDataClicked($event)"
      (subtitleClickedEvent)="subtitleClicked()"
    />
  `,
})
export class AgencyInfoPage extends BasePage {
  private readonly constantsService = inject(ConstantsService);
  private readonly icasService = inject(IcasService);
  private readonly mobileICasService = inject(MobileICasService);
  private readonly mobileIRendezVousService = inject(MobileIRendezVousService);
  private readonly preferredAgencyStore = inject(PreferredAgencyStore);
  private readonly track = injectTracker({
    ToolName: GtmToolName.CONTACT,
    ToolFunctionality: GtmToolFunctionality.AGENCY,
    ToolCategory: GtmToolCategory.INFORM,
  });

  protected informationTemplateData?: InformationTemplateData;
  private readonly actualFilter = this.getActualFilter();
  private readonly selectedAgency = this.icasService.getAgency();

  constructor() {
    super('i-cas/agency-info');
  }

  override init(): void {
    this.informationTemplateData = {
      navBarDetailsData: { title: placeType(this.actualFilter).infoTitle, defaultBackUrl: '/i-cas/velora-agencies' },
      ...(this.selectedAgency
        ? this.initInformationDataTemplate(this.selectedAgency)
        : { title: 'SHARED.INFORMATION-UNAVAILABLE' }),
    };
    this.track({ ToolStepName: GtmToolStepName.DETAILS });
  }

  protected primaryButtonClicked(): void {
    const { id, parentID, name, address } = this.selectedAgency!;
    const preferred = { rowId: (id ?? parentID)?.toString(), label: name, description: address };
    this.submit(() => this.preferredAgencyStore.write(preferred), {
      label: 'AgencyInfoPage - primaryButtonClicked() - err',
      next: () => {
        this.mobileIRendezVousService.beginBookingAtPreferredAgency();
        return this.navigateForward('/i-rdv/subject');
      },
      error: failure => this.showFailure(failure),
    });
  }

  /** A row without an arrow leads nowhere. */
  protected rowLargeDataClicked(row: RowLargeData): void {
    const { action, redirection = '', args: phone } = row.args as ButtonActionData;
    switch (row.rightButtonPictogram && action) {
      case ButtonAction.REDIRECTION:
        this.track({ ToolStepName: GtmToolStepName.LEARN_MORE, ToolSubstepName: 'Social services' });
        void this.navigateForward(redirection);
        break;
      case ButtonAction.CONTACT_PHONE:
        this.track({ ToolStepName: GtmToolStepName.CONTACT_CHOICE, ToolSubstepName: GtmToolStepName.PHONE });
        openExternal(phoneAddress(phone));
        break;
      case ButtonAction.CONTACT_MAP:
        this.track({ ToolStepName: GtmToolStepName.CONTACT_CHOICE, ToolSubstepName: GtmToolStepName.MAP });
        openExternal(this.constantsService.configuration.MAPS_SEARCH_URL + encodeURIComponent(redirection), '_blank');
    }
  }

  protected subtitleClicked(): void {
    this.mobileICasService.toggleClosures(
      this.informationTemplateData?.timetable,
      this.selectedAgency?.unavailabilities,
    );
  }

  private getActualFilter(): AgencyType {
    return this.icasService.getAssignmentType() ?? AgencyType.AGENCES;
  }

  private initInformationDataTemplate(place: IcasAgency): InformationTemplateData {
    const { locality, timesheets, unavailabilities } = place;
    const openNow = this.mobileICasService.isAgencyOpen(place, belgianNow())
      ? 'AGENCY-INFORMATION.OPEN_ACTUALLY'
      : 'AGENCY-INFORMATION.CLOSED_ACTUALLY';
    const data = {
      title: escapeMarkup(locality),
      subtitle: timesheets.length > 0 ? openNow : undefined,
      rowsLargeData: placeInformationRows(place),
      timetable: this.mobileICasService.initTimetable(
        'AGENCY-INFORMATION.SCHEDULE-WITHOUT-RDV',
        timesheets,
        unavailabilities,
      ),
    };
    return completeInformationTemplateDataIfFilterIsAgency(data, place, this.actualFilter);
  }
}
