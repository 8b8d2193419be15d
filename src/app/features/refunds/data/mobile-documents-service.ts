/*
 * Fetches a document by its id and opens it as a PDF. The download hands its base64 content to
 * openDocument, which can also be called directly when the content is already at hand. Both end
 * their failures in `report`, so a caller cannot tell from the promise whether the document was
 * opened.
 */
import { Injectable, inject } from '@angular/core';
import { defaultIfEmpty, firstValueFrom, takeUntil } from 'rxjs';
import { MobileDataService } from '@core/device/mobile-data-service';
import { SaveAndOpenPdfService } from '@core/device/save-and-open-pdf-service';
import { Logger } from '@core/logging/logger';
import { PdfBusinessService } from '@core/rules/pdf-business-service';
import { CurrentUserService } from '@core/store/current-user-service';
import { MemberState } from '@core/store/member-state';
import { ErrorCardsService } from '@shell/modal-pages/error-cards-service';
import { AppService } from '@shell/page/app-service';
import { DocumentsService } from '@features/appointments/data/documents-service';

/**
 * Used when the caller gives no name or an empty one, and for each download, since
 * downloadDocument passes none.
 */
const DEFAULT_NAME = 'Velora-document';

/** Opens documents of the library. Neither operation fails: a failure is logged, and the member is told. */
@Injectable({ providedIn: 'root' })
export class MobileDocumentsService {
  private readonly appService = inject(AppService);
  private readonly currentUserService = inject(CurrentUserService);
  private readonly documentsService = inject(DocumentsService);
  private readonly errorCardsService = inject(ErrorCardsService);
  private readonly memberState = inject(MemberState);
  private readonly mobileDataService = inject(MobileDataService);
  private readonly pdfBusinessService = inject(PdfBusinessService);
  private readonly saveAndOpenPdfService = inject(SaveAndOpenPdfService);

  async openDocument(base64: string | undefined, name?: string): Promise<void> {
    try {
      // Thrown inside the try, so that missing content is logged and shown in the same way as a
      // failed conversion.
      if (!base64) {
        throw new Error('The document has no content');
      }
      const pdf = this.pdfBusinessService.convertBase64StringToBlobForPDF(base64);
      await this.saveAndOpenPdfService.openPDF(name || DEFAULT_NAME, pdf);
    } catch (failure) {
      this.report('MobileDocumentsService - openDocument() - error', failure);
    }
  }

  /** For a link, which does not say whose document it is: the request names the signed-in member. */
  async downloadDocument(id: string): Promise<void> {
    // Stays on until the PDF has been handed over as well, because openDocument is awaited below;
    // the finally takes it away on every path.
    this.mobileDataService.setGlobalSpinner(true);
    try {
      const niss = this.currentUserService.getUser()?.userId ?? '';
      // The end of the session completes the request without an answer. firstValueFrom would
      // reject on that and an error would be shown, so defaultIfEmpty supplies null, which is then
      // passed over in silence. It has to come after takeUntil to catch that case.
      const content = await firstValueFrom(
        this.documentsService
          .getAffiliateDocumentByID(niss, id)
          .pipe(takeUntil(this.memberState.sessionEnd), defaultIfEmpty(null)),
      );
      // A late answer must open nothing after a sign-off or over the lock screen.
      if (content !== null && this.appService.currentPageIsNotALoginPage()) {
        await this.openDocument(content);
      }
    } catch (failure) {
      this.report('MobileDocumentsService - downloadDocument() - err', failure);
    } finally {
      this.mobileDataService.setGlobalSpinner(false);
    }
  }

  /**
   * The card is not awaited, so the spinner goes off without waiting for it.
   */
  private report(label: string, failure: unknown): void {
    Logger.failure(label, failure);
    void this.errorCardsService.showUnannouncedFailure(failure);
  }
}
