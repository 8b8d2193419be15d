import { Injectable } from '@angular/core';
import { Camera, CameraResultType, CameraSource, type Photo } from '@capacitor/camera';

export type { Photo };

/** Both systems use these words. Any other failure means that a picture was lost. */
const CANCELLED = 'User cancelled photos app';
const DENIED = 'User denied access to ';

/** The phone's camera and photo library. Both fail when the member leaves them without a picture. */
@Injectable({ providedIn: 'root' })
export class NativeCamera {
  private lastPhoto: Promise<unknown> = Promise.resolve();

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

  /** An iPhone gives a late picture to the newest call, so each call waits for the end of the one before. */
  private getPhoto(source: CameraSource): Promise<Photo> {
    const photo = this.lastPhoto.then(() => this.askFor(source));
    this.lastPhoto = photo.catch(() => undefined);
    return photo;
  }

  /**
   * Asks for a file URL, because the picture itself would cross Capacitor's bridge as base64 and fill the web view's
   * memory.
   */
  private askFor(source: CameraSource): Promise<Photo> {
    return Camera.getPhoto({ quality: 75, allowEditing: false, resultType: CameraResultType.Uri, source });
  }
}

function messageOf(failure: unknown): string {
  return (failure as Partial<Error> | undefined)?.message ?? '';
}
