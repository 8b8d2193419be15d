import { Injectable } from '@angular/core';

@Injectable({ providedIn: 'root' })
export class MobileDocumentsUploadService {
  /** Set while the camera, the photo library or the file chooser covers the app: coming back from there is no return. */
  private isOperating = false;

  getIsOperating(): boolean {
    return this.isOperating;
  }

  setIsOperating(isOperating: boolean): void {
    this.isOperating = isOperating;
  }
}
