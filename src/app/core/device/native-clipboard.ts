import { Injectable } from '@angular/core';
import { Clipboard } from '@capacitor/clipboard';

@Injectable({ providedIn: 'root' })
export class NativeClipboard {
  /** Fails when the phone or the browser refuses. */
  write(text: string): Promise<void> {
    return Clipboard.write({ string: text });
  }
}
