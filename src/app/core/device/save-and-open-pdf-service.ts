import { Injectable, inject } from '@angular/core';
import { Logger } from '../logging/logger';
import { PdfBusinessService } from '../rules/pdf-business-service';
import { LockState } from '../store/lock-state';
import { MemberState } from '../store/member-state';
import { MobileDataService } from './mobile-data-service';
import { NativeFileOpener } from './native-file-opener';
import { NativeFiles } from './native-files';

/** Shows a PDF: a phone saves it until the sign-off and opens its viewer, a browser downloads it. */
@Injectable({ providedIn: 'root' })
export class SaveAndOpenPdfService {
  private readonly lockState = inject(LockState);
  private readonly memberState = inject(MemberState);
  private readonly mobileDataService = inject(MobileDataService);
  private readonly nativeFileOpener = inject(NativeFileOpener);
  private readonly nativeFiles = inject(NativeFiles);
  private readonly pdfBusinessService = inject(PdfBusinessService);

  /** `fileName` has no extension. A missing argument is logged and gives null; every failure reaches the caller. */
  async openPDF(fileName: string | null | undefined, fileBlob: Blob | null | undefined): Promise<void | null> {
    if (!fileName || !fileBlob) {
      Logger.failure('SaveAndOpenPdfService - openPDF() - Nom de fichier ou blob PDF manquant', { fileName, fileBlob });
      return null;
    }
    const fullName = this.pdfBusinessService.getFileName(fileName);
    return this.mobileDataService.checkIfWeAreOnARealDevice()
      ? this.saveAndOpen(fullName, fileBlob)
      : download(fullName, fileBlob);
  }

  private async saveAndOpen(fileName: string, content: Blob): Promise<void> {
    const session = this.memberState.sessionNumber;
    const filePath = await this.nativeFiles.write(fileName, await this.pdfBusinessService.blobFileToBase64(content));
    // Only then is it known whether the app locks.
    await this.lockState.untilMemberIsBack();
    if (session !== this.memberState.sessionNumber) {
      // The member signed off meanwhile, and the folder may have been emptied before this file was in it.
      return this.nativeFiles.removeAll();
    }
    if (this.lockState.coversScreen()) {
      return; // The viewer would open above the lock.
    }
    // Android finds no viewer for a file without a content type.
    await this.nativeFileOpener.open({ filePath, contentType: content.type || 'application/pdf' });
  }
}

function download(fileName: string, content: Blob): void {
  const link = document.createElement('a');
  link.href = URL.createObjectURL(content);
  link.download = fileName;
  link.click();
  // Safari begins the download only later.
  setTimeout(() => URL.revokeObjectURL(link.href), 60_000);
}
