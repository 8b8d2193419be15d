import type { SafeResourceUrl } from '@angular/platform-browser';
import type { NavBarDetailsData } from '../nav-bar-details/nav-bar-details-data';

/** A document to look at: an image or a PDF. */
export interface PreviewDocumentData {
  navBarDetailsData?: NavBarDetailsData;
  documentName?: string;
  /** A data address. */
  imageData?: string | null;
  /** Only a `blob:` address that the app made itself from a chosen file may be marked as safe. */
  pdfSafeReourceURL?: SafeResourceUrl | null;
}
