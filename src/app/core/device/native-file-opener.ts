import { Injectable } from '@angular/core';
import { FileOpener, type FileOpenerOptions } from '@capacitor-community/file-opener';

/** Shows a file in the phone's viewer. It fails when the phone has no app for the content type. */
@Injectable({ providedIn: 'root' })
export class NativeFileOpener {
  open(options: FileOpenerOptions): Promise<void> {
    return FileOpener.open(options);
  }
}
