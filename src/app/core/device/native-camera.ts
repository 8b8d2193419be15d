import { Injectable } from '@angular/core';
import { Camera, CameraResultType, CameraSource, type Photo } from '@capacitor/camera';

export type { Photo };

/** The phone's camera and photo library. Both fail when the member leaves them without a picture. */
@Injectable({ providedIn: 'root' })
export class NativeCamera {
  takePhoto(): Promise<Photo> {
    return this.getPhoto(CameraSource.Camera);
  }

  choosePhoto(): Promise<Photo> {
    return this.getPhoto(CameraSource.Photos);
  }

  /**
   * Asks for a file URL, because the picture itself would cross Capacitor's bridge as base64 and fill the web view's
   * memory.
   */
  private getPhoto(source: CameraSource): Promise<Photo> {
    return Camera.getPhoto({ quality: 75, allowEditing: false, resultType: CameraResultType.Uri, source });
  }
}
