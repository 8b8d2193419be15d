import { Injectable, inject } from '@angular/core';
import { NavController } from '@ionic/angular/standalone';
import { MemberState } from '@core/store/member-state';

/** What the incapacity screens hand to each other, for the run only. */
@Injectable({ providedIn: 'root' })
export class MobileIndemnityService {
  private readonly navController = inject(NavController);
  private readonly certificateId = inject(MemberState).inMemory<number>();

  getCertificateId(): number | null {
    return this.certificateId.get();
  }

  /** The file that the details page, or the page about a refused certificate, shows. */
  setCertificateId(certificateId: number | null): void {
    this.certificateId.set(certificateId);
  }
  /** Nothing opens without a file to show. */
  async goToIndemnityDetails(certificateId: number | null): Promise<void> {
    await this.showFile(certificateId, '/indemnity/details');
  }

  /** Explains why the fund refused the certificate. */
  async showModalCertificateProblem(certificateId: number | null): Promise<void> {
    await this.showFile(certificateId, '/indemnity/explanation-certificate-refused');
  }

  private async showFile(certificateId: number | null, address: string): Promise<void> {
    if (certificateId) {
      this.setCertificateId(certificateId);
      await this.navController.navigateForward(address);
    }
  }
}
