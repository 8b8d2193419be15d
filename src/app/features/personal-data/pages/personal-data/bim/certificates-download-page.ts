import { Component } from '@angular/core';
import { CertificateType } from '@core/model/member/certificate-type';
import type { MemberData } from '@core/model/member/member-data';
import { GtmToolCategory } from '@shell/analytics/gtm-tracker';
import { ListRegularTemplateComponent } from '@ui/templates/list-regular/list-regular-template-component';
import { keepMember } from '@shell/page/keep-member';
import { injectPdfHandlers } from '@shell/page/pdf-handlers';
import { CertificatesPage } from './certificates-page';

/** Opens a certificate as a PDF. */
@Component({
  selector: 'app-certificates-download',
  imports: [ListRegularTemplateComponent],
  template: `<app-list-regular-template [listRegularData]="listRegularData" (rowClickedEvent)="rowClicked($event)" />`,
})
export class CertificatesDownloadPage extends CertificatesPage {
  private readonly pdfHandlers = injectPdfHandlers(this, 'CertificatesDownloadPage - openPDF() - err');
  protected readonly analyticsCategory = GtmToolCategory.DOWNLOAD;

  constructor() {
    super('personal-data/bim/certificates-download');
    keepMember(this);
  }

  protected obtain(type: CertificateType, member: MemberData): void {
    const download = () =>
      type === CertificateType.BIM
        ? this.bimService.getBimCertificate(member)
        : this.bimService.getSNCBCertificate(member);
    this.submit(download, {
      label: 'CertificatesDownloadPage - obtain() - err',
      setLoading: isLoading => (this.group.dataAreLoading = isLoading),
      ...this.pdfHandlers(`Attestation-${type}`),
    });
  }
}
