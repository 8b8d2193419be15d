/*
 * Holds what the download page and the order page share: the list of certificates and the handling
 * of a click on it. The rows are chosen from the stored BIM status at construction, and a click is
 * checked, tracked and then handed to the callback of the page. It calls inject in its field
 * initialisers, so it must be created in an injection context, such as a field of a page.
 */
import { inject } from '@angular/core';
import { CertificateType } from '@core/model/member/certificate-type';
import type { MemberData } from '@core/model/member/member-data';
import { CurrentUserService } from '@core/store/current-user-service';
import { type GtmToolCategory, GtmToolStepName, injectTracker } from '@shell/analytics/gtm-tracker';
import type { BasePage } from '@shell/page/base-page';
import type { ListRegularData, ListRegularGroup } from '@ui/templates/list-regular/list-regular-data';
import { BimService } from '../../../data/bim-service';
import { BIM_TOOL } from './bim-tool';

const BIM_ROW = {
  rowId: CertificateType.BIM,
  label: 'BIM-CERTIFICATE.MUNICIPALITY-ADMINISTRATIONS',
  description: 'BIM-CERTIFICATE.MUNICIPALITY-ADMINISTRATIONS-DESCRIPTION',
  leftPictogram: './assets/icons/icon_dmg_accent.svg',
};

const SNCB_ROW = {
  ...BIM_ROW,
  rowId: CertificateType.SNCB,
  label: 'BIM-CERTIFICATE.PUBLIC-TRANSPORT',
  description: 'BIM-CERTIFICATE.PUBLIC-TRANSPORT-DESCRIPTION',
};

/** Lists the certificates of the status that the status page has read. Reduced fares need the status now. */
export class CertificateChoice {
  private readonly bimService = inject(BimService);
  private readonly currentUserService = inject(CurrentUserService);
  private readonly track = injectTracker(BIM_TOOL);

  /**
   * Fields are initialised in order, so this must stay below "bimService". The rows are fixed
   * here: with "hasBIM" true there are two, otherwise only BIM_ROW. The list below refers to this
   * same object, so a change to the group also changes the list.
   */
  readonly group: ListRegularGroup = {
    dividerTitle: 'BIM-CERTIFICATE.WHICH-ATTESTATION',
    rowsRegularData: this.bimService.getStoredBim()?.hasBIM ? [BIM_ROW, SNCB_ROW] : [BIM_ROW],
  };
  readonly list: ListRegularData = {
    navBarDetailsData: { title: 'BIM-CERTIFICATE.HEADER' },
    listRegularGroups: [this.group],
  };

  constructor(
    private readonly page: BasePage,
    private readonly analyticsCategory: GtmToolCategory,
    private readonly obtain: (type: CertificateType, member: MemberData) => void,
  ) {}

  /**
   * Does nothing without a selected member or a stored status, or while the page is submitting, so
   * a second tap starts no second request.
   */
  rowClicked(type: string | number): void {
    const member = this.currentUserService.getSelectedMember();
    if (member && this.bimService.getStoredBim() && !this.page.isSubmitting) {
      this.track({
        ToolCategory: this.analyticsCategory,
        ToolStepName: GtmToolStepName.COMPLETE,
        ToolSubstepName: `Attestation ${type}`,
      });
      this.obtain(type as CertificateType, member);
    }
  }
}
