import { Injectable } from '@angular/core';
import type { Photo } from '@capacitor/camera';

export type { Photo };

/** The phone's camera and photo library. Both fail when the member leaves them without a picture. */
@Injectable({ providedIn: 'root' })
export class NativeCamera {
  takePhoto(): Promise<Photo> {
    return this.getPhoto('Camera');
  }

  choosePhoto(): Promise<Photo> {
    return this.getPhoto('Photos');
  }

  /**
   * Asks for a file URL, because the picture itself would cross Capacitor's bridge as base64 and fill the web view's
   * memory.
   */
  private async getPhoto(from: 'Camera' | 'Photos'): Promise<Photo> {
    // The lock depends on the upload service, which would bring the plugin into the first download.
    const { Camera, CameraResultType, CameraSource } = await import('@capacitor/camera');
    return Camera.getPhoto({
      quality: 75,
      allowEditing: false,
      resultType: CameraResultType.Uri,
      source: CameraSource[from],
    });
  }
}
