import { Injectable, inject } from '@angular/core';
import { MemberState } from '../../../core/store/member-state';

/** What the incapacity screens hand to each other, for the run only. */
@Injectable({ providedIn: 'root' })
export class MobileIndemnityService {
  private certificateId: number | null = null;

  constructor() {
    inject(MemberState).onClear(() => (this.certificateId = null));
  }

  getCertificateId(): number | null {
    return this.certificateId;
  }

  /** The file that the details page, or the page about a refused certificate, shows. */
  setCertificateId(certificateId: number | null): void {
    this.certificateId = certificateId;
  }
}
