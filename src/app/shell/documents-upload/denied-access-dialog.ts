/*
 * Shows an error modal and, if the member agrees, hands over to the phone's settings. The caller
 * supplies just the title; the description and the button stay the same for camera and library.
 */
import { Injectable, inject } from '@angular/core';
import { NativeAppSettings } from '@core/device/native-app-settings';
import { ButtonAction } from '@core/model/app/button-action';
import { DialogService } from '../modal-pages/dialog-service';

/** Tells the member that the phone's settings forbid the camera or the photo library, and offers to open them. */
@Injectable({ providedIn: 'root' })
export class DeniedAccessDialog {
  private readonly dialogService = inject(DialogService);
  private readonly nativeAppSettings = inject(NativeAppSettings);

  async open(title: string): Promise<void> {
    const answer = await this.dialogService.openInfoModal({
      pictogram: './assets/icons/icon_error_primary.svg',
      iconIsError: true,
      title,
      description: 'FILE-UPLOAD-SERVICE.ACCESS-DENIED',
      primaryBottomBtnContent: 'ONBOARDING.ACTIVATE-NOTIFICATIONS.OPEN-PARAMETERS',
      primaryBottombtnActionData: { action: ButtonAction.MODAL },
    });
    // A falsy answer ends the call without opening the settings. A rejection from either service
    // goes on to the caller.
    if (answer) {
      await this.nativeAppSettings.openAppDetails();
    }
  }
}
