import type { Subscription } from 'rxjs';
import type { DocumentToUpload } from '@shell/documents-upload/document-to-upload';
import type { UploadedDocument } from '@shell/documents-upload/uploaded-document-service';

export enum UploadTaskState {
  /** The file passed its checks and has not been uploaded. */
  TO_PROCESS,
  PROCESSING,
  PROCESSED,
  /** Failed its checks, or could not be uploaded. */
  IN_ERROR,
}

/** A file of the list. The list owns the record and changes it while the file is on its way. */
export interface UploadTask {
  state: UploadTaskState;
  name: string;
  sizeInBytes: number;
  /** Missing for a file of an earlier visit. */
  fileToUpload?: DocumentToUpload;
  /** Which check the file has failed, in the member's words. */
  error?: string;
  /** One for each upload definition, in their order. */
  uploadResult?: UploadedDocument[];
  uploadingSubscription?: Subscription;
}

/** A form that is drawn again makes new records of the files that it has uploaded. */
export function isSameFile(one: UploadTask, other: UploadTask): boolean {
  const [uploads, otherUploads] = [one, other].map(({ uploadResult = [] }) => uploadResult.map(({ id }) => id).join());
  return one === other || (uploads !== '' && uploads === otherUploads);
}
