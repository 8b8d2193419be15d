import { Injectable, inject } from '@angular/core';
import { NavController } from '@ionic/angular/standalone';
import { EFormsThematic } from '@core/model/eforms/eforms-thematic';
import { CurrentUserService } from '@core/store/current-user-service';
import { MobileEFormsService } from '@features/eforms/data/mobile-e-forms-service';
import { IndemnitiesService } from './indemnities-service';

/** Hands the member over to the e-forms with which a medical certificate is sent. */
@Injectable({ providedIn: 'root' })
export class CertificateFormsService {
  private readonly currentUserService = inject(CurrentUserService);
  private readonly indemnitiesService = inject(IndemnitiesService);
  private readonly mobileEFormsService = inject(MobileEFormsService);
  private readonly navController = inject(NavController);

  /** The form returns to `backRoute`, whether it is sent or given up. */
  async openCertificateForms(backRoute: string): Promise<void> {
    this.mobileEFormsService.setEFormsContext({
      eFormsListRoute: '/e-forms/forms-list',
      thematic: EFormsThematic.Certificate,
      title: 'MEDICAL-CONSULTATION.TITLE-THEMATIC',
      autoSelect: true,
      eFormsPageBackNavigation: backRoute,
    });
    this.currentUserService.setSelectedMember(this.currentUserService.getUser());
    // A certificate that is sent again would otherwise still be read from the cache as refused.
    this.indemnitiesService.forgetCachedFiles();
    await this.navController.navigateForward(this.mobileEFormsService.getEFormsListRoute());
  }
}
