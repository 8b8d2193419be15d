import { Injectable } from '@angular/core';

/** The extensions are searched in this order, and the last one found in a file name wins. */
const EXTENSIONS: readonly RegExp[] = [/\.pdf/i, /\.jpeg/i, /\.jpg/i, /\.png/i];

@Injectable({ providedIn: 'root' })
export class FileBusinessService {
  /**
   * A name that the gateway accepts for a file chosen by the member: "Ma photo?.JPG" gives "Ma photo_.jpg".
   * With a maximum length, one character less than that stays before the extension.
   */
  getCleanFileName(name: string, maxLength?: number): string {
    const extension = EXTENSIONS.map(pattern => pattern.exec(name))
      .filter(match => match !== null)
      .at(-1);
    const baseName = name.slice(0, extension?.index);
    const shortened = maxLength ? baseName.slice(0, maxLength - 1) : baseName;
    return shortened.replace(/[&/\\#,+$~%.':*?!@^<>{}[\]"`]/g, '_') + (extension?.[0].toLowerCase() ?? '');
  }
}
