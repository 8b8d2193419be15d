/*
 * Keeps the list of uploaded files as one JSON text in the form control. The text is read into a
 * value and the value into the tasks that the upload list shows; an arriving or removed file goes
 * the other way, as a new text. Both directions start from the current answer, so a value set from
 * outside is followed too.
 */
import { Component, inject } from '@angular/core';
import { addDays } from 'date-fns';
import { type Dto, unwrap } from '@core/model/readers';
import { belgianNow } from '@core/rules/belgian-time';
import { CurrentUserService } from '@core/store/current-user-service';
import type { UploadDefinition } from '@shell/documents-upload/upload-definition';
import { TextPipe } from '@ui/components/text-pipe';
import { FileUploadComponent } from '../../components/file-upload/file-upload-component';
import { type UploadTask, isSameFile } from '../../components/file-upload/upload-task';
import {
  type EFormsUploadValue,
  type UploadedItem,
  readUploadValue,
  toUploadTask,
  toUploadedItem,
} from '../../data/e-forms-upload-value';
import { BaseEFormsFieldType } from '../base-e-forms-field-type';
import { rememberLast } from '../remember-last';
import { writeFieldValue } from '../write-field-value';

const ALLOWED_MIME_TYPES = ['image/jpeg', 'image/jpg', 'application/pdf', 'image/png'];
const MAX_SIZE_IN_MB = 10;
/**
 * Counted from the Belgian present, each time the upload definitions are built.
 */
const DAYS_UNTIL_EXPIRY = 31;

/** The files attached to a form. Each is uploaded when it is chosen; the value lists what the gateway has taken. */
@Component({
  selector: 'app-e-forms-file-upload-field-type',
  imports: [FileUploadComponent, TextPipe],
  template: `
    <app-file-upload
      role="group"
      [attr.aria-label]="props.label || props['invisibleLabel'] || null"
      [initialUploadedTask]="initialUploadedTask"
      [uploadData]="UploadData"
      [max]="uploadData?.['max']"
      [disabled]="props.disabled"
      [maxSizeInMB]="maxSizeInMB"
      [allowedMimeTypes]="allowedMimeTypes"
      [limitationsMsg]="'EFORMS.EFORMS-FILE-UPLOAD.LIMITATIONS' | text"
      [fileUploaded]="onFileUploaded"
      (fileRemoved)="onFileRemoved($event)"
    />
  `,
})
export class EFormsFileUploadFieldTypeComponent extends BaseEFormsFieldType {
  /** Kept, because a file can arrive after the member has gone on to a page about somebody else. */
  private readonly memberId = inject(CurrentUserService).getSelectedMember()?.userId;
  private readonly valueOfText = rememberLast(readUploadValue);
  /**
   * Works on what `valueOfText` returns, so the tasks depend on the text of the answer alone.
   * Without a readable value the list is empty.
   */
  private readonly tasksOf = rememberLast((value?: EFormsUploadValue) => value?.uploadedItems.map(toUploadTask) ?? []);

  protected readonly allowedMimeTypes = ALLOWED_MIME_TYPES;
  protected readonly maxSizeInMB = MAX_SIZE_IN_MB;

  protected get uploadData(): Dto | undefined {
    return this.props['uploadData'];
  }

  /** Made anew at each refresh, so that the expiry counts from the moment of the upload. */
  protected get UploadData(): UploadDefinition[] {
    // One entry for each definition the form gives. A domain 7 with the part number 42 gives the
    // type "07-000042".
    return unwrap(this.uploadData, 'uploadDefinitions').map(({ domain, partNumber }) => ({
      commit: false,
      memberId: this.memberId ?? '',
      expiryDate: addDays(belgianNow(), DAYS_UNTIL_EXPIRY),
      type: `${pad(domain, 2)}-${pad(partNumber, 6)}`,
    }));
  }

  protected get initialUploadedTask(): UploadTask[] {
    return this.tasksOf(this.uploadResult);
  }

  /** The form may be gone by then, but its draft is still to be saved. */
  protected readonly onFileUploaded = (task: UploadTask): void => {
    // A task without a result is not recorded, and neither is a file already listed, so a repeated
    // report adds nothing. It is an arrow function because the template hands it over as a value,
    // and `this` must stay the field.
    if (task.uploadResult && !this.findItem(task)) {
      // Only the first file sets the definition and the member; later ones keep those of the
      // stored value. `JSON.stringify` leaves out either of them when it is undefined.
      const value = this.uploadResult ?? { definitionId: this.annexeDefinitionId, userId: this.memberId };
      const answer = JSON.stringify({ ...value, uploadedItems: [...this.items, toUploadedItem(task)] });
      this.showAnswer(answer);
      writeFieldValue(this.field, answer);
    }
  };

  protected onFileRemoved(task: UploadTask): void {
    // `findItem` returns an element of the very list that is filtered below, so comparing by
    // identity removes that entry and no similar one.
    const removed = this.findItem(task);
    if (removed) {
      this.store({ ...this.uploadResult, uploadedItems: this.items.filter(item => item !== removed) });
    }
  }

  private get uploadResult(): EFormsUploadValue | undefined {
    return this.valueOfText(this.answer);
  }

  private get items(): UploadedItem[] {
    return this.uploadResult?.uploadedItems ?? [];
  }

  /**
   * The empty text stands for a field without upload data; with data but no `id` the result is
   * undefined.
   */
  private get annexeDefinitionId(): string | undefined {
    return this.uploadData ? this.uploadData['id'] : '';
  }

  /**
   * Stored items have another shape than tasks, so each is converted before the comparison.
   */
  private findItem(task: UploadTask): UploadedItem | undefined {
    return this.items.find(item => isSameFile(toUploadTask(item), task));
  }

  private store(value: EFormsUploadValue): void {
    // With the last file the definition and the member go too: the answer is then empty, not a
    // JSON text with an empty list.
    this.storeAnswer(value.uploadedItems.length > 0 ? JSON.stringify(value) : '');
  }
}

/**
 * Fills up on the left but never shortens: a value longer than `width` stays whole.
 */
function pad(value: unknown, width: number): string {
  return String(value).padStart(width, '0');
}
