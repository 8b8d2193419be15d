import type { UploadErrorType } from './upload-error-type';

/** What the member has chosen, with the result of the checks. */
export interface DocumentToUpload {
  /** Has a name of its own only when it comes from the file chooser; missing for a picture that failed its checks. */
  file?: File | Blob;
  name: string;
  /** In bytes, despite the name. */
  sizeInKb: number;
  isImage: boolean;
  errorType?: UploadErrorType;
  /** The translation key of what is wrong with the file. */
  error?: string;
}
