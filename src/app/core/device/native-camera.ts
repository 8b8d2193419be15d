import { Injectable } from '@angular/core';
import { Camera, CameraResultType, CameraSource, type Photo } from '@capacitor/camera';

export type { Photo };

/** Both systems use these words. Any other failure means that a picture was lost. */
const CANCELLED = 'User cancelled photos app';
const DENIED = 'User denied access to ';

/** The phone's camera and photo library. Both fail when the member leaves them without a picture. */
@Injectable({ providedIn: 'root' })
export class NativeCamera {
  /**
   * True until the phone has delivered the last picture, for example from the cloud. An iPhone would hand it to the next
   * call, so ask for none meanwhile.
   */
  isBusy = false;

  takePhoto(): Promise<Photo> {
    return this.getPhoto(CameraSource.Camera);
  }

  choosePhoto(): Promise<Photo> {
    return this.getPhoto(CameraSource.Photos);
  }

  isCancelled(failure: unknown): boolean {
    return messageOf(failure) === CANCELLED;
  }

  /** True when the phone's settings forbid the app to use the camera or the photo library. */
  isDenied(failure: unknown): boolean {
    return messageOf(failure).startsWith(DENIED);
  }

  /**
   * Asks for a file URL, because the picture itself would cross Capacitor's bridge as base64 and fill the web view's
   * memory.
   */
  private async getPhoto(source: CameraSource): Promise<Photo> {
    this.isBusy = true;
    try {
      return await Camera.getPhoto({ quality: 75, allowEditing: false, resultType: CameraResultType.Uri, source });
    } finally {
      this.isBusy = false;
    }
  }
}

function messageOf(failure: unknown): string {
  return (failure as Partial<Error> | undefined)?.message ?? '';
}
