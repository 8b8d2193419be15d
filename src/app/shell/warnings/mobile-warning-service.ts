import { Injectable, inject } from '@angular/core';
import { NavController } from '@ionic/angular/standalone';
import type { MaintenanceWarning } from '../../core/model/warning/maintenance-warning';
import { WarningService } from './warning-service';

@Injectable({ providedIn: 'root' })
export class MobileWarningService {
  private readonly warningService = inject(WarningService);
  private readonly navController = inject(NavController);

  /** Shows the warning, with no way back. */
  navigateRootToWarningPage(warning: MaintenanceWarning): Promise<boolean> {
    this.warningService.setWarning(warning);
    return this.navController.navigateRoot('/warnings');
  }
}
