import { Injectable } from '@angular/core';
import { format } from 'date-fns';
import { belgianNow } from './belgian-time';

/** Names and conversions of the PDF files that the app saves. */
@Injectable({ providedIn: 'root' })
export class PdfBusinessService {
  /** The name with the current day and time, so that two files never share one: attest-05032024101500.pdf. */
  getFileName(name: string | null | undefined): string {
    const fullName = `${name || 'document'}-${format(belgianNow(), 'ddMMyyyyHHmmss')}`;
    return `${fullName.replace(/[&/\\#,+$~%.':*?<>{}[\]"]/g, '_')}.pdf`;
  }

  /** The file's bytes as base64 text, without the header of a data URL. */
  blobFileToBase64(file: Blob): Promise<string> {
    return new Promise((resolve, reject) => {
      const reader = createFileReader();
      reader.onabort = () => reject('Lecture annulée');
      reader.onerror = () => reject('Erreur de lecture');
      reader.onload = () => resolve(String(reader.result).split(',')[1]);
      reader.readAsDataURL(file);
    });
  }

  /** Fails on a text that is not base64. */
  convertBase64StringToBlobForPDF(base64: string): Blob {
    const bytes = Uint8Array.from(atob(base64.replace(/\s/g, '')), character => character.charCodeAt(0));
    return new Blob([bytes], { type: 'application/pdf' });
  }
}

/** A native plugin may wrap the web view's `FileReader` in its own, which cannot read these files. */
function createFileReader(): FileReader {
  const reader: FileReader & { _realReader?: FileReader } = new FileReader();
  return reader._realReader ?? reader;
}
