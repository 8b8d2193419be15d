import { Injectable, inject } from '@angular/core';
import { type Observable, firstValueFrom } from 'rxjs';
import { FeatureManagerService } from '@core/database/feature-manager-service';
import { chooseFile } from '@core/device/choose-file';
import { MobileDataService } from '@core/device/mobile-data-service';
import { NativeCamera, type Photo } from '@core/device/native-camera';
import { Logger } from '@core/logging/logger';
import { toJson } from '@core/logging/to-json';
import { MemberState } from '@core/store/member-state';
import { MultiModalBaseService } from '@ui/modal/multi-modal-base-service';
import { ChoiceSheet } from './choice-sheet';
import { DeniedAccessDialog } from './denied-access-dialog';
import type { DocumentToUpload } from './document-to-upload';
import { type FileLimits, prepareToSendDocument, toDocument, toMissingDocument } from './prepare-document';
import type { UploadDefinition } from './upload-definition';
import { getCertificateUploadErrorTranslationKey, getFileUploadErrorTranslationKey } from './upload-error-type';
import { type UploadAnswer, UploadedDocumentService } from './uploaded-document-service';

/** The limits for one chosen file, and the callbacks. */
interface Choice extends FileLimits {
  onChosen: () => void;
  setAwaited?: (isAwaited: boolean) => void;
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
  private readonly deniedAccessDialog = inject(DeniedAccessDialog);
  private readonly featureManagerService = inject(FeatureManagerService);
  private readonly mobileDataService = inject(MobileDataService);
  private readonly multiModalBaseService = inject(MultiModalBaseService);
  private readonly nativeCamera = inject(NativeCamera);
  private readonly uploadedDocumentService = inject(UploadedDocumentService);

  /** The limits of a choice that names none of its own. */
  fileMaxSizeInMB = 15;
  fileAllowedMimeTypes = ['image/jpeg', 'image/jpg', 'application/pdf', 'image/png'];

  private readonly memberState = inject(MemberState);
  private readonly chosenDocument = this.memberState.inMemory<DocumentToUpload>();
  private isOperating = false;

  /** Holds the file of the last choice from the call of `onChosen` until the next choice begins. */
  get documentsToUpload(): DocumentToUpload[] {
    const document = this.chosenDocument.get();
    return document ? [document] : [];
  }

  /** True once a camera, photo library or file chooser has been opened, until a caller sets it back. */
  getIsOperating(): boolean {
    return this.isOperating;
  }

  setIsOperating(isOperating: boolean): void {
    this.isOperating = isOperating;
  }

  /**
   * Calls `onChosen` once `documentsToUpload` holds the chosen file, also when the file failed its checks, but not when
   * the member cancels. A browser's file chooser offers camera and library itself, where there are any.
   *
   * `setAwaited` tells when the member leaves for a file, and when it is there or will not come. A phone may deliver a
   * picture, such as one from the cloud, long after its photo library has closed.
   */
  async showActionSheetToUploadFile(
    onChosen: () => void,
    maxSizeInMB = this.fileMaxSizeInMB,
    allowedMimeTypes: readonly string[] = this.fileAllowedMimeTypes,
    setAwaited?: (isAwaited: boolean) => void,
  ): Promise<void> {
    const messageKeyOf = getFileUploadErrorTranslationKey;
    const choice = { onChosen, maxSizeInMB, allowedMimeTypes, messageKeyOf, setAwaited };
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
    const feature = await firstValueFrom(this.featureManagerService.getFeature('cit-scan'));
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
    return this.getPicFromCapacitorPlugin(() => this.nativeCamera.takePhoto(), 'FILE-UPLOAD-SERVICE.NO-CAMERA', choice);
  }

  private clickOnShowLibrary(choice: Choice): Promise<void> {
    return this.getPicFromCapacitorPlugin(
      () => this.nativeCamera.choosePhoto(),
      'FILE-UPLOAD-SERVICE.NO-PHOTOS',
      choice,
    );
  }

  private clickOnSelectDocument(choice: Choice): Promise<void> {
    return this.waitForFile(choice, async () => {
      const file = await chooseFile(this.fileAllowedMimeTypes);
      if (!file) {
        Logger.log('MobileDocumentsUploadService - clickOnSelectDocument() - User canceled file selection');
      }
      return file && toDocument(file, file.name, choice);
    });
  }

  private getPicFromCapacitorPlugin(
    getPhoto: () => Promise<Photo>,
    deniedTitle: string,
    choice: Choice,
  ): Promise<void> {
    if (this.nativeCamera.isBusy) {
      // The member has given up a picture that is late, or wants a second one. The file chooser gives pictures too.
      return this.clickOnSelectDocument(choice);
    }
    return this.waitForFile(choice, async () => {
      try {
        return await prepareToSendDocument(await getPhoto(), choice);
      } catch (failure) {
        Logger.warning('MobileDocumentsUploadService - getPicFromCapacitorPlugin() - err', toJson(failure));
        if (this.nativeCamera.isDenied(failure)) {
          void this.deniedAccessDialog.open(deniedTitle);
          return undefined;
        }
        return this.nativeCamera.isCancelled(failure) ? undefined : toMissingDocument(choice);
      }
    });
  }

  private async waitForFile(
    { onChosen, setAwaited }: Choice,
    getDocument: () => Promise<DocumentToUpload | undefined>,
  ): Promise<void> {
    const session = this.memberState.sessionNumber;
    this.chosenDocument.clear();
    this.isOperating = true;
    setAwaited?.(true);
    try {
      const document = await getDocument();
      if (document && session === this.memberState.sessionNumber) {
        this.chosenDocument.set(document);
        onChosen();
      }
    } finally {
      setAwaited?.(false);
    }
  }
}
