/*
 * Finds the upload that belongs to an attached item and opens its content for reading. The item is
 * matched against the uploads that the upload component's service holds. A PDF on a real device
 * goes to the PDF service, and anything else opens as a step of the modal. Without a match nothing
 * happens, and the caller isn't told.
 */
import { Injectable, inject } from '@angular/core';
import { MobileDataService } from '@core/device/mobile-data-service';
import { SaveAndOpenPdfService } from '@core/device/save-and-open-pdf-service';
import { PreviewDocumentComponent } from '@ui/components/preview-document/preview-document-component';
import type { PreviewDocumentData } from '@ui/components/preview-document/preview-document-data';
import { MultiModalBaseService } from '@ui/modal/multi-modal-base-service';
import { EformsFileUploadComponentService } from '../../components/file-upload/eforms-file-upload-component-service';
import { isSameFile } from '../../components/file-upload/upload-task';
import { type UploadedItem, toUploadTask } from '../../data/e-forms-upload-value';

/** Shows a file that the member has attached on this page. */
@Injectable({ providedIn: 'root' })
export class UploadedFilePreviewService {
  private readonly uploads = inject(EformsFileUploadComponentService);
  private readonly mobileDataService = inject(MobileDataService);
  private readonly multiModalBaseService = inject(MultiModalBaseService);
  private readonly saveAndOpenPdfService = inject(SaveAndOpenPdfService);

  /** Nothing opens for a file of an earlier visit, which the app no longer has. */
  async show(item: UploadedItem | undefined): Promise<void> {
    // The item becomes an upload task first, because isSameFile compares two tasks. An undefined
    // item skips the search.
    const preview = item && this.uploads.getFileUploadedData().find(({ task }) => isSameFile(task, toUploadTask(item)));
    const file = preview?.task.fileToUpload?.file;
    // An upload can be listed without its file, and then there is nothing to open either.
    if (!preview || !file) {
      return;
    }
    const isPdf = preview.documentType === 'pdf';
    // The web view of a phone cannot show a PDF.
    if (isPdf && this.mobileDataService.checkIfWeAreOnARealDevice()) {
      await this.saveAndOpenPdfService.openPDF(preview.name, file);
      return;
    }
    // An image travels in imageData; for a PDF that is null, which leaves pdfSafeReourceURL to
    // show it.
    const previewDocument: PreviewDocumentData = {
      navBarDetailsData: { title: 'EFORMS-SUMMARY.PREVIEW', hasToManagedCloseModalInsteadOfBack: true },
      documentName: preview.name,
      imageData: isPdf ? null : preview.previewDataUrl,
      pdfSafeReourceURL: preview.pdfPath,
    };
    await this.multiModalBaseService.openModalStep({
      component: PreviewDocumentComponent,
      componentProps: { previewDocument },
    });
  }
}
