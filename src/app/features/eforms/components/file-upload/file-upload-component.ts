import {
  ChangeDetectorRef,
  Component,
  DestroyRef,
  type OnChanges,
  type SimpleChanges,
  booleanAttribute,
  inject,
  input,
  output,
} from '@angular/core';
import { IonSpinner } from '@ionic/angular/standalone';
import { TranslateService } from '@ngx-translate/core';
import { forkJoin, map, takeUntil } from 'rxjs';
import { Logger } from '@core/logging/logger';
import { FileBusinessService } from '@core/rules/file-business-service';
import { MemberState } from '@core/store/member-state';
import type { DocumentToUpload } from '@shell/documents-upload/document-to-upload';
import { MobileDocumentsUploadService } from '@shell/documents-upload/mobile-documents-upload-service';
import type { UploadDefinition } from '@shell/documents-upload/upload-definition';
import { ButtonComponent } from '@ui/components/button-component';
import { TextPipe } from '@ui/components/text-pipe';
import { EformsFileUploadComponentService } from './eforms-file-upload-component-service';
import { type UploadTask, UploadTaskState, isSameFile } from './upload-task';

const MAX_NAME_LENGTH = 50;

const NAME_LOOKS: Record<UploadTaskState, string> = {
  [UploadTaskState.TO_PROCESS]: 'C05AL',
  [UploadTaskState.PROCESSING]: 'C05AFM',
  [UploadTaskState.PROCESSED]: 'C05AL',
  [UploadTaskState.IN_ERROR]: 'C05AE',
};

/**
 * The files that a member adds to a form. Each is sent at once, as often as there are upload definitions.
 *
 * | a chosen file       | its state                 | what the owner hears                                     |
 * | fails its checks    | IN_ERROR, with the reason | `fileSelected`                                           |
 * | without definitions | TO_PROCESS                | `fileSelected`                                           |
 * | any other           | PROCESSING                | `fileSelected`, then `fileUploaded` or `fileUploadError` |
 */
@Component({
  selector: 'app-file-upload',
  imports: [ButtonComponent, IonSpinner, TextPipe],
  templateUrl: './file-upload-component.html',
  styleUrl: './file-upload-component.scss',
  // A double tap on "Supprimer" would delete the file that moves up too.
  host: { 'data-single-tap': '' },
})
export class FileUploadComponent implements OnChanges {
  private readonly changeDetector = inject(ChangeDetectorRef);
  private readonly destroyRef = inject(DestroyRef);
  private readonly fileBusinessService = inject(FileBusinessService);
  private readonly memberState = inject(MemberState);
  private readonly mobileDocumentsUploadService = inject(MobileDocumentsUploadService);
  private readonly eformsFileUploadComponentService = inject(EformsFileUploadComponentService);
  private readonly translateService = inject(TranslateService);

  readonly maxSizeInMB = input<number>();
  readonly allowedMimeTypes = input<string[]>();
  readonly limitationsMsg = input<string>();
  /** Form definitions may name a minimum number of files, but it is not enforced. */
  readonly min = input<number>();
  /** How many files may be listed, those in error aside. */
  readonly max = input<number>();
  readonly uploadData = input<UploadDefinition[]>();
  readonly disabled = input(false, { transform: booleanAttribute });
  /** The files that the owner has recorded: those of an earlier visit, and then what it has made of the events. */
  readonly initialUploadedTask = input<UploadTask[]>();

  /** Called for each file that the gateway has taken. No output, because the list may be gone by then. */
  readonly fileUploaded = input<(task: UploadTask) => void>();

  readonly fileSelected = output<UploadTask>();
  readonly fileUploadError = output<UploadTask>();
  readonly fileRemoved = output<UploadTask>();

  protected readonly UploadTaskState = UploadTaskState;
  protected readonly nameLooks = NAME_LOOKS;
  protected uploadTasks: UploadTask[] = [];
  /** One key for each file that the member has gone to choose, until the phone delivers it. */
  protected readonly awaitedFiles = new Set<object>();
  private readonly defaultImageName = this.translate('FILE-UPLOAD-COMPONENT.DEFAULT-IMAGE-FILENAME');
  private readonly defaultDocumentName = this.translate('FILE-UPLOAD-COMPONENT.DEFAULT-DOCUMENT-FILENAME');

  constructor() {
    this.destroyRef.onDestroy(() => {
      if (!this.eformsFileUploadComponentService.closeList(this)) {
        this.uploadTasks.forEach(({ uploadingSubscription }) => uploadingSubscription?.unsubscribe());
        this.awaitedFiles.clear();
      }
    });
  }

  ngOnChanges({ initialUploadedTask }: SimpleChanges): void {
    if (initialUploadedTask) {
      this.follow(this.initialUploadedTask() ?? []);
    }
  }

  protected get isMaxReached(): boolean {
    const max = this.max();
    const accepted = this.uploadTasks.filter(({ state }) => state !== UploadTaskState.IN_ERROR);
    return !!max && accepted.length + this.awaitedFiles.size >= max;
  }

  protected onAddFile(): void {
    const file = {};
    void this.mobileDocumentsUploadService.showActionSheetToUploadFile(
      () => this.onNewFileSelected(file),
      this.maxSizeInMB(),
      this.allowedMimeTypes(),
      isAwaited => (isAwaited ? this.waitFor(file) : this.stopWaitingFor(file)),
    );
  }

  /** Also for a member who gives the file up, which is then ignored when it arrives. */
  protected stopWaitingFor(file: object): void {
    this.awaitedFiles.delete(file);
    this.reportBusy();
  }

  loseAwaitedFiles(): void {
    if (this.awaitedFiles.size > 0) {
      this.awaitedFiles.clear();
      this.eformsFileUploadComponentService.noteFailure(this);
      this.reportBusy();
    }
  }

  protected onDeleteFile(index: number): void {
    const [task] = this.uploadTasks.splice(index, 1);
    task.uploadingSubscription?.unsubscribe();
    this.eformsFileUploadComponentService.removePreview(task);
    this.reportBusy();
    const { uploadResult, state, fileToUpload, name, sizeInBytes } = task;
    this.fileRemoved.emit({ uploadResult, state, fileToUpload, name, sizeInBytes });
  }

  /** A change that is cancelled takes files back. Those on their way or in error are known to this list alone. */
  private follow(recorded: UploadTask[]): void {
    const isIn = (tasks: UploadTask[], task: UploadTask) => tasks.some(one => isSameFile(one, task));
    const dropped = this.uploadTasks.filter(task => task.state === UploadTaskState.PROCESSED && !isIn(recorded, task));
    dropped.forEach(task => this.eformsFileUploadComponentService.removePreview(task));
    this.uploadTasks = [
      ...this.uploadTasks.filter(task => !dropped.includes(task)),
      ...recorded.filter(task => !isIn(this.uploadTasks, task)),
    ];
  }

  private waitFor(file: object): void {
    this.awaitedFiles.add(file);
    this.reportBusy();
  }

  private onNewFileSelected(file: object): void {
    if (this.awaitedFiles.has(file)) {
      this.mobileDocumentsUploadService.documentsToUpload.forEach(document => this.add(document));
    }
  }

  private add(document: DocumentToUpload): void {
    const definitions = this.uploadData() ?? [];
    const accepted = definitions.length > 0 ? UploadTaskState.PROCESSING : UploadTaskState.TO_PROCESS;
    const task: UploadTask = {
      state: document.error ? UploadTaskState.IN_ERROR : accepted,
      fileToUpload: document,
      name: this.nameOf(document),
      sizeInBytes: document.sizeInKb,
      error: document.error && this.translate(document.error),
    };
    this.eformsFileUploadComponentService.addPreview(this.clean(document.name), task);
    this.uploadTasks.push(task);
    this.reportBusy();
    if (task.state === UploadTaskState.IN_ERROR) {
      this.eformsFileUploadComponentService.noteFailure(this);
    }
    if (!this.destroyRef.destroyed) {
      this.fileSelected.emit(task);
    }
    if (task.state === UploadTaskState.PROCESSING) {
      this.upload(task, document.file!, definitions);
    }
  }

  private upload(task: UploadTask, file: Blob, definitions: UploadDefinition[]): void {
    const uploads = definitions.map(definition =>
      this.mobileDocumentsUploadService.uploadFile(file, definition).pipe(
        // Fails on an answer that names no stored document: the file would count as sent and be lost.
        map(({ uploadedDocument: { id, fileReference } }) => ({ id, fileReference })),
      ),
    );
    task.uploadingSubscription = forkJoin(uploads)
      .pipe(takeUntil(this.memberState.sessionEnd))
      .subscribe({
        next: uploadResult => {
          task.uploadResult = uploadResult;
          this.end(task, UploadTaskState.PROCESSED);
          this.fileUploaded()?.(task);
        },
        error: (failure: unknown) => {
          Logger.failure('FileUploadComponent - onNewFileSelected() - err', failure);
          this.eformsFileUploadComponentService.noteFailure(this);
          this.end(task, UploadTaskState.IN_ERROR);
          if (!this.destroyRef.destroyed) {
            this.fileUploadError.emit(task);
          }
        },
      });
  }

  private end(task: UploadTask, state: UploadTaskState): void {
    task.state = state;
    this.reportBusy();
  }

  private reportBusy(): void {
    const isUploading = this.uploadTasks.some(({ state }) => state === UploadTaskState.PROCESSING);
    this.eformsFileUploadComponentService.setListIsUploading(this, isUploading || this.awaitedFiles.size > 0);
    // Formly refreshes a form only when asked, and files arrive from outside it.
    this.changeDetector.markForCheck();
  }

  /** Pictures of the phone have no name that says anything to the member: "image-1", "image-2"… */
  private nameOf({ file, isImage }: DocumentToUpload): string {
    if (file instanceof File) {
      return this.clean(file.name);
    }
    const defaultName = isImage ? this.defaultImageName : this.defaultDocumentName;
    const numbers = this.uploadTasks
      .filter(({ name }) => name.startsWith(`${defaultName}-`))
      .map(({ name }) => name.slice(defaultName.length + 1))
      .filter(rest => /^\d+$/.test(rest))
      .map(Number);
    return `${defaultName}-${Math.max(0, ...numbers) + 1}`;
  }

  private clean(name: string): string {
    return this.fileBusinessService.getCleanFileName(name, MAX_NAME_LENGTH);
  }

  private translate(key: string): string {
    return this.translateService.instant(key) as string;
  }
}
