/*
 * Shows a named document inside the page frame, under the header that comes with the record. The
 * image and the PDF are tested separately, so a record with both shows both, one below the other.
 * The header stands outside the null check and is drawn even before there is a document.
 */
import { Component, input } from '@angular/core';
import { PageComponent } from '../page-component';
import { TextPipe } from '../text-pipe';
import type { PreviewDocumentData } from './preview-document-data';

/** A modal page that shows one document of the member. */
@Component({
  selector: 'app-preview-document',
  imports: [PageComponent, TextPipe],
  template: `
    <app-page [header]="previewDocument()?.navBarDetailsData">
      @if (previewDocument(); as document) {
        <div>
          <p class="C05AD">{{ document.documentName | text }}</p>
          @if (document.imageData) {
            <img alt="Aperçu de l'image" [src]="document.imageData" />
          }
          @if (document.pdfSafeReourceURL) {
            <iframe [title]="document.documentName | text" [src]="document.pdfSafeReourceURL"></iframe>
          }
        </div>
      }
    </app-page>
  `,
  styles: `
    div {
      display: grid;
      grid-template-columns: minmax(0, 1fr);
      gap: var(--vl-gap);
      justify-items: center;
      padding: var(--vl-gap);
    }
    /* Paper is white in both themes: a transparent picture would be black on black in the dark one. */
    img {
      background: #fff;
    }
    iframe {
      width: 100%;
      height: calc(100vh - 7.5rem);
      border: 0;
    }
  `,
  host: { class: 'ion-page' },
})
export class PreviewDocumentComponent {
  /**
   * The PDF address must arrive already wrapped as a SafeResourceUrl, because Angular refuses a
   * plain string as the source of an iframe. The image source takes an ordinary string.
   */
  readonly previewDocument = input<PreviewDocumentData | null>();
}
