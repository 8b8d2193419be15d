import { Injectable, Injector, inject } from '@angular/core';
import { type Observable, firstValueFrom } from 'rxjs';
import { chooseFile } from '@core/device/choose-file';
import { MobileDataService } from '@core/device/mobile-data-service';
import { NativeCamera, type Photo } from '@core/device/native-camera';
import { Logger } from '@core/logging/logger';
import { toJson } from '@core/logging/to-json';
import { MemberState } from '@core/store/member-state';
import { MultiModalBaseService } from '@ui/modal/multi-modal-base-service';
import { ChoiceSheet } from './choice-sheet';
import type { DocumentToUpload } from './document-to-upload';
import { type FileLimits, prepareToSendDocument, toDocument } from './prepare-document';
import type { UploadDefinition } from './upload-definition';
import { getCertificateUploadErrorTranslationKey, getFileUploadErrorTranslationKey } from './upload-error-type';
import { type UploadAnswer, UploadedDocumentService } from './uploaded-document-service';

/** The limits for one chosen file, and the callback to call afterwards. */
interface Choice extends FileLimits {
  onChosen: () => void;
}

const FILE_SHEET = {
  header: 'FILE-UPLOAD-SERVICE.WHAT-WOULD-YOU-WANT-TO-DO',
  camera: 'FILE-UPLOAD-SERVICE.MENU.TAKE-PICTURE',
  library: 'FILE-UPLOAD-SERVICE.MENU.LIBRARY2',
  chooser: 'FILE-UPLOAD-SERVICE.MENU.SELECT-DOCUMENT',
};

const CERTIFICATE_SHEET = {
  header: 'CERTIFICATE-MEDICAL-IS-NECESSARY.WHAT-WOULD-YOU-WANT-TO-DO',
  camera: 'CERTIFICATE-SCAN-MENU.TAKE-PICTURE',
  library: 'CERTIFICATE-SCAN-MENU.LIBRARY2',
  chooser: 'CERTIFICATE-SCAN-MENU.SELECT-DOCUMENT',
};

/** Lets the member choose a file, checks it, and sends it to the fund. */
@Injectable({ providedIn: 'root' })
export class MobileDocumentsUploadService {
  private readonly choiceSheet = inject(ChoiceSheet);
  private readonly injector = inject(Injector);
  private readonly mobileDataService = inject(MobileDataService);
  private readonly multiModalBaseService = inject(MultiModalBaseService);
  private readonly nativeCamera = inject(NativeCamera);
  private readonly uploadedDocumentService = inject(UploadedDocumentService);

  /** The limits of a choice that names none of its own. */
  fileMaxSizeInMB = 15;
  fileAllowedMimeTypes = ['image/jpeg', 'image/jpg', 'application/pdf', 'image/png'];

  private readonly chosenDocument = inject(MemberState).inMemory<DocumentToUpload>();

  /** Holds the file of the last choice from the call of `onChosen` until the next choice begins. */
  get documentsToUpload(): DocumentToUpload[] {
    const document = this.chosenDocument.get();
    return document ? [document] : [];
  }

  /**
   * Calls `onChosen` once `documentsToUpload` holds the chosen file, also when the file failed its checks, but not when
   * the member cancels. A browser's file chooser offers camera and library itself, where there are any.
   */
  async showActionSheetToUploadFile(
    onChosen: () => void,
    maxSizeInMB = this.fileMaxSizeInMB,
    allowedMimeTypes: readonly string[] = this.fileAllowedMimeTypes,
  ): Promise<void> {
    const choice = { onChosen, maxSizeInMB, allowedMimeTypes, messageKeyOf: getFileUploadErrorTranslationKey };
    if (!this.mobileDataService.checkIfWeAreOnARealDevice()) {
      return this.clickOnSelectDocument(choice);
    }
    await this.openSheet(FILE_SHEET, choice);
  }

  /** The same for a medical certificate, with the sheet in a browser too. Without any limits nothing opens. */
  async showActionSheetToUploadCertificate(onChosen: () => void): Promise<void> {
    const hasLimits = this.fileAllowedMimeTypes.length > 0 && this.fileMaxSizeInMB !== 0;
    if (hasLimits || (await this.multiModalBaseService.unlessPageChanges(this.adoptCertificateScanLimits()))) {
      await this.openSheet(CERTIFICATE_SHEET, {
        onChosen,
        maxSizeInMB: this.fileMaxSizeInMB,
        allowedMimeTypes: this.fileAllowedMimeTypes,
        messageKeyOf: getCertificateUploadErrorTranslationKey,
      });
    }
  }

  uploadFile(file: Blob, definition: UploadDefinition): Observable<UploadAnswer> {
    return this.uploadedDocumentService.uploadDocument(file, definition);
  }

  /** False when the fund has not enabled the scanning of certificates for this platform. */
  private async adoptCertificateScanLimits(): Promise<boolean> {
    const { FeatureManagerService } = await import('@core/database/feature-manager-service');
    const feature = await firstValueFrom(this.injector.get(FeatureManagerService).getFeature('cit-scan'));
    const isEnabled =
      (this.mobileDataService.platformIsIOS() && feature?.enabledOnIOS) ||
      (this.mobileDataService.platformIsAndroid() && feature?.enabledOnAndroid);
    if (isEnabled) {
      this.fileAllowedMimeTypes = feature?.allowedMimeTypes ?? this.fileAllowedMimeTypes;
      this.fileMaxSizeInMB = feature?.maxSizeInMB ?? this.fileMaxSizeInMB;
    }
    return !!isEnabled;
  }

  private openSheet({ header, camera, library, chooser }: typeof FILE_SHEET, choice: Choice): Promise<void> {
    return this.choiceSheet.open(header, {
      [camera]: () => void this.clickOnTakeAPick(choice),
      [library]: () => void this.clickOnShowLibrary(choice),
      [chooser]: () => void this.clickOnSelectDocument(choice),
    });
  }

  private clickOnTakeAPick(choice: Choice): Promise<void> {
    return this.getPicFromCapacitorPlugin(() => this.nativeCamera.takePhoto(), choice);
  }

  private clickOnShowLibrary(choice: Choice): Promise<void> {
    return this.getPicFromCapacitorPlugin(() => this.nativeCamera.choosePhoto(), choice);
  }

  private async clickOnSelectDocument(choice: Choice): Promise<void> {
    this.chosenDocument.clear();
    const file = await chooseFile(this.fileAllowedMimeTypes);
    if (file) {
      this.finish(toDocument(file, file.name, choice), choice);
    } else {
      Logger.log('MobileDocumentsUploadService - clickOnSelectDocument() - User canceled file selection');
    }
  }

  private async getPicFromCapacitorPlugin(getPhoto: () => Promise<Photo>, choice: Choice): Promise<void> {
    this.chosenDocument.clear();
    const photo = await getPhoto().catch((failure: unknown) => {
      Logger.warning('MobileDocumentsUploadService - getPicFromCapacitorPlugin() - err', toJson(failure));
      return undefined;
    });
    if (photo) {
      this.finish(await prepareToSendDocument(photo, choice), choice);
    }
  }

  private finish(document: DocumentToUpload, { onChosen }: Choice): void {
    this.chosenDocument.set(document);
    onChosen();
  }
}
