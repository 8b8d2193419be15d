import { inject } from '@angular/core';
import { SaveAndOpenPdfService } from '@core/device/save-and-open-pdf-service';
import { Logger } from '@core/logging/logger';
import { ErrorCardsService } from '@shell/modal-pages/error-cards-service';
import type { BasePage } from '@shell/page/base-page';
import type { SubmitOptions } from '@shell/page/page-requests';

type PdfHandlers = Pick<SubmitOptions<Blob>, 'next' | 'error'>;

/**
 * The handlers of a request for a PDF: they open the file, or tell the member that it failed. A member who has left the
 * page gets neither. A failure to save or open the file is logged under `openLabel`.
 */
export function injectPdfHandlers(page: BasePage, openLabel: string): (fileName: string) => PdfHandlers {
  const errorCardsService = inject(ErrorCardsService);
  const saveAndOpenPdfService = inject(SaveAndOpenPdfService);

  function error(failure: unknown): void {
    if (page.isOnScreen) {
      void errorCardsService.showUnannouncedFailure(failure);
    }
  }

  async function open(fileName: string, pdf: Blob): Promise<void> {
    try {
      await saveAndOpenPdfService.openPDF(fileName, pdf);
    } catch (failure) {
      Logger.failure(openLabel, failure);
      error(failure);
    }
  }

  return fileName => ({ next: pdf => page.isOnScreen && open(fileName, pdf), error });
}
