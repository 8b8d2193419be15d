import { Injectable, inject } from '@angular/core';
import { DomSanitizer, type SafeResourceUrl } from '@angular/platform-browser';
import { BehaviorSubject, filter, firstValueFrom } from 'rxjs';
import { MemberState } from '@core/store/member-state';
import { type UploadTask, isSameFile } from './upload-task';

/** A chosen file as the summary of a form can show it. */
export interface UploadedFilePreview {
  name: string;
  /** A `blob:` URL, which points to the file without copying it. Missing when there is no file. */
  previewDataUrl?: string;
  documentType: 'pdf' | 'img';
  /** The same URL, trusted for an iframe. Null unless the file is a PDF. */
  pdfPath: SafeResourceUrl | null;
  /** Where the file stands in its list. */
  task: UploadTask;
}

/** How long a form that was left waits for a file that the phone has yet to deliver. It may never come. */
const LONGEST_DELIVERY_MS = 30_000;

interface UploadList {
  /** Counts the files that the phone has not delivered yet as failed. */
  loseAwaitedFiles(): void;
}

/** What a form knows of the upload lists on its page: whether one of them is busy, and how the files look. */
@Injectable({ providedIn: 'root' })
export class EformsFileUploadComponentService {
  private readonly sanitizer = inject(DomSanitizer);

  /** The buttons of the open form wait for this. */
  readonly fileIsUploading = new BehaviorSubject(false);
  private readonly busyLists = new Set<UploadList>();
  /** The lists of forms that were left, each with the answers that its files go into. */
  private readonly listsOfLeftForms = new WeakMap<object, object>();
  private readonly listsOfClosedForms = new WeakSet<object>();
  private readonly incompleteAnswers = new WeakSet<object>();
  private readonly changes = new BehaviorSubject<void>(undefined);
  private fileUploadedData: UploadedFilePreview[] = [];

  constructor() {
    inject(MemberState).onClear(() => {
      this.resetFileUploadData();
      this.busyLists.clear();
      this.announce();
    });
  }

  setListIsUploading(list: UploadList, isUploading: boolean): void {
    if (isUploading) {
      this.busyLists.add(list);
    } else {
      this.busyLists.delete(list);
    }
    this.announce();
  }

  /** For a form that the member leaves: the files that are on their way still go into its answers. */
  letUploadsFinish(answers: object): void {
    [...this.busyLists]
      .filter(list => !this.listsOfLeftForms.has(list))
      .forEach(list => this.listsOfLeftForms.set(list, answers));
  }

  /** For a list that is gone. True when its files may still arrive, which no other form has to wait for. */
  closeList(list: UploadList): boolean {
    const mayFinish = this.listsOfLeftForms.has(list);
    if (mayFinish) {
      this.listsOfClosedForms.add(list);
      this.announce();
    } else {
      this.setListIsUploading(list, false);
    }
    return mayFinish;
  }

  /** For a member who comes back to the form, and sees again what becomes of its files. */
  followUploads(): void {
    [...this.busyLists]
      .filter(list => !this.listsOfClosedForms.has(list))
      .forEach(list => this.listsOfLeftForms.delete(list));
  }

  /** Nobody sees a file fail in a form that was left. */
  noteFailure(list: object): void {
    const answers = this.listsOfLeftForms.get(list);
    if (answers) {
      this.incompleteAnswers.add(answers);
    }
  }

  /** Waits for the files of a form that was left. False when one of them has failed, and then the member is to be told. */
  async untilUploaded(answers: object): Promise<boolean> {
    const busyLists = () => [...this.busyLists].filter(list => this.listsOfLeftForms.get(list) === answers);
    const limit = setTimeout(() => busyLists().forEach(list => list.loseAwaitedFiles()), LONGEST_DELIVERY_MS);
    await firstValueFrom(this.changes.pipe(filter(() => busyLists().length === 0)));
    clearTimeout(limit);
    return !this.incompleteAnswers.delete(answers);
  }

  private announce(): void {
    this.fileIsUploading.next([...this.busyLists].some(list => !this.listsOfClosedForms.has(list)));
    this.changes.next();
  }

  getFileUploadedData(): UploadedFilePreview[] {
    return this.fileUploadedData;
  }

  /** Revokes the `blob:` URL of each preview that is no longer in the list. */
  setFileUploadedData(previews: UploadedFilePreview[]): void {
    for (const { previewDataUrl } of this.fileUploadedData.filter(preview => !previews.includes(preview))) {
      if (previewDataUrl) {
        URL.revokeObjectURL(previewDataUrl);
      }
    }
    this.fileUploadedData = previews;
  }

  resetFileUploadData(): void {
    this.setFileUploadedData([]);
  }

  addPreview(name: string, task: UploadTask): void {
    const file = task.fileToUpload?.file;
    const isPdf = file?.type === 'application/pdf';
    const previewDataUrl = file && URL.createObjectURL(file);
    this.fileUploadedData.push({
      name,
      previewDataUrl,
      documentType: isPdf ? 'pdf' : 'img',
      // Safe in a frame: the address was made here, and the file is served as the PDF that its type says.
      pdfPath: isPdf ? this.sanitizer.bypassSecurityTrustResourceUrl(previewDataUrl!) : null,
      task,
    });
  }

  removePreview(task: UploadTask): void {
    this.setFileUploadedData(this.fileUploadedData.filter(preview => !isSameFile(preview.task, task)));
  }
}
