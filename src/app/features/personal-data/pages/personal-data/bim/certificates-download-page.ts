/*
 * Lets the user pick a certificate and fetches it as a PDF. CertificateChoice supplies the list
 * and checks the click, then calls back into this page, which submits the download and leaves the
 * result to the shared PDF handlers.
 */
import { Component, inject } from '@angular/core';
import { CertificateType } from '@core/model/member/certificate-type';
import type { MemberData } from '@core/model/member/member-data';
import { GtmToolCategory } from '@shell/analytics/gtm-tracker';
import { BasePage } from '@shell/page/base-page';
import { ListRegularTemplateComponent } from '@ui/templates/list-regular/list-regular-template-component';
import { injectPdfHandlers } from '@shell/page/pdf-handlers';
import { BimService } from '../../../data/bim-service';
import { CertificateChoice } from './certificate-choice';

/** Opens a certificate as a PDF. */
@Component({
  selector: 'app-certificates-download',
  imports: [ListRegularTemplateComponent],
  template: `<app-list-regular-template
    [listRegularData]="choice.list"
    (rowClickedEvent)="choice.rowClicked($event)"
  />`,
})
export class CertificatesDownloadPage extends BasePage {
  private readonly bimService = inject(BimService);
  private readonly pdfHandlers = injectPdfHandlers(this, 'CertificatesDownloadPage - openPDF() - err');

  /**
   * The arrow function keeps "this" bound to the page and looks up "obtain" only when a row is
   * clicked.
   */
  protected readonly choice = new CertificateChoice(this, GtmToolCategory.DOWNLOAD, (type, member) =>
    this.obtain(type, member),
  );

  constructor() {
    super('personal-data/bim/certificates-download');
  }

  private obtain(type: CertificateType, member: MemberData): void {
    // Any type other than BIM is fetched as the SNCB certificate, so a third kind of row would
    // need its own branch.
    const download = () =>
      type === CertificateType.BIM
        ? this.bimService.getBimCertificate(member)
        : this.bimService.getSNCBCertificate(member);
    this.submit(download, {
      label: 'CertificatesDownloadPage - obtain() - err',
      // The loading state is set on the group inside the displayed list, so the progress shows at
      // the rows.
      setLoading: isLoading => (this.choice.group.dataAreLoading = isLoading),
      ...this.pdfHandlers(`Attestation-${type}`),
    });
  }
}
