import { unwrap } from '@core/model/readers';
import { type UploadTask, UploadTaskState } from '../components/file-upload/upload-task';
import { isRecord, readStoredRecord } from './stored-value';

/** What an upload field holds, as a JSON text with the keys in this order. */
export interface EFormsUploadValue {
  definitionId?: string;
  /** The member who was selected at the first upload. */
  userId?: string;
  uploadedItems: UploadedItem[];
}

export interface UploadedItem {
  /** One for each upload definition of the field. */
  uploadReferences: { fileReference: string; uploadId: string }[];
  name: string;
  sizeInBytes: number;
}

export function readUploadValue(value: unknown): EFormsUploadValue | undefined {
  const record = readStoredRecord(value);
  return record && { ...record, uploadedItems: unwrap(record, 'uploadedItems').filter(isRecord) as UploadedItem[] };
}

export function toUploadTask({ uploadReferences, name, sizeInBytes }: UploadedItem): UploadTask {
  const uploadResult = unwrap(uploadReferences).map(({ uploadId, fileReference }) => ({ id: uploadId, fileReference }));
  return { state: UploadTaskState.PROCESSED, uploadResult, name, sizeInBytes };
}

export function toUploadedItem({ uploadResult = [], name, sizeInBytes }: UploadTask): UploadedItem {
  const uploadReferences = uploadResult.map(({ id, fileReference }) => ({ fileReference, uploadId: id }));
  return { uploadReferences, name, sizeInBytes: sizeInBytes ?? 0 };
}
