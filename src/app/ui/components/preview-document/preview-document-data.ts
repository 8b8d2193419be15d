import type { SafeResourceUrl } from '@angular/platform-browser';
import type { NavBarDetailsData } from '../nav-bar-details/nav-bar-details-data';

/** A document to look at: an image or a PDF. */
export interface PreviewDocumentData {
  navBarDetailsData?: NavBarDetailsData;
  documentName?: string;
  /** A data URL. */
  imageData?: string | null;
  /** Only a `blob:` URL that the app itself created from a chosen file may bypass Angular's sanitiser. */
  pdfSafeReourceURL?: SafeResourceUrl | null;
}
