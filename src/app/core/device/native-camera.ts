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

  /** The address of a file, since the picture itself would cross the bridge as text and fill the page's memory. */
  private getPhoto(source: CameraSource): Promise<Photo> {
    return Camera.getPhoto({ quality: 75, allowEditing: false, resultType: CameraResultType.Uri, source });
  }
}
