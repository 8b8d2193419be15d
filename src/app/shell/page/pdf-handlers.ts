import { inject } from '@angular/core';
import { SaveAndOpenPdfService } from '@core/device/save-and-open-pdf-service';
import { Logger } from '@core/logging/logger';
import type { BasePage } from './base-page';
import type { SubmitOptions } from './page-requests';

type PdfHandlers = Pick<SubmitOptions<Blob | undefined>, 'next' | 'error'>;

/**
 * The handlers of a request for a PDF: they open the file, or tell the member that it failed. A member who has left the
 * page gets neither. A failure to save or open the file is logged under `openLabel`.
 */
export function injectPdfHandlers(page: BasePage, openLabel: string): (fileName: string) => PdfHandlers {
  const saveAndOpenPdfService = inject(SaveAndOpenPdfService);

  function error(failure: unknown): void {
    // The card is not awaited, so that the button's spinner doesn't stay under it.
    void page.showFailure(failure);
  }

  async function open(fileName: string, pdf: Blob | undefined): Promise<void> {
    try {
      await saveAndOpenPdfService.openPDF(fileName, pdf);
      if (!pdf) {
        error(undefined); // `openPDF` has only logged that the file is missing.
      }
    } catch (failure) {
      Logger.failure(openLabel, failure);
      error(failure);
    }
  }

  return fileName => ({ next: pdf => page.isOnScreen && open(fileName, pdf), error });
}
