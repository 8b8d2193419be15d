/*
 * Lets the user pick a certificate and prepares its order without sending it. CertificateChoice
 * checks the click and calls back with the type and the member. This page translates the type into
 * a document tag, stores both in the demands service and moves on to the address selection.
 */
import { Component, inject } from '@angular/core';
import { DocumentOrderType } from '@core/model/demand/document-order-type';
import { CertificateType } from '@core/model/member/certificate-type';
import type { MemberData } from '@core/model/member/member-data';
import { DemandsService } from '@core/store/demands-service';
import { GtmToolCategory } from '@shell/analytics/gtm-tracker';
import { BasePage } from '@shell/page/base-page';
import { ListRegularTemplateComponent } from '@ui/templates/list-regular/list-regular-template-component';
import { CertificateChoice } from './certificate-choice';

/** Starts the order of a certificate on paper. The page that asks for the address sends it. */
@Component({
  selector: 'app-certificates-order',
  imports: [ListRegularTemplateComponent],
  template: `<app-list-regular-template
    [listRegularData]="choice.list"
    (rowClickedEvent)="choice.rowClicked($event)"
  />`,
})
export class CertificatesOrderPage extends BasePage {
  private readonly demandsService = inject(DemandsService);

  protected readonly choice = new CertificateChoice(this, GtmToolCategory.ORDER, (type, member) =>
    this.obtain(type, member),
  );

  constructor() {
    super('personal-data/bim/certificates-order');
  }

  private obtain(type: CertificateType, member: MemberData): void {
    // Anything but BIM becomes an SNCB order, which fits the two kinds of row that
    // CertificateChoice offers.
    const documentTag =
      type === CertificateType.BIM ? DocumentOrderType.BimCertificate : DocumentOrderType.SNCBCErtificate;
    // Must come before the navigation, because the address page gets no parameters and depends on
    // what is stored here.
    this.demandsService.setAddressSelectionData({ documentTag, selectedMembers: [member] });
    void this.navigateForward('/demands/address-selection');
  }
}
