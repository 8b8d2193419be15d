import type { Photo } from '@core/device/native-camera';
import { Logger } from '@core/logging/logger';
import { toJson } from '@core/logging/to-json';
import type { DocumentToUpload } from './document-to-upload';
import { getMimeTypeBasedOnExtension } from './mime-type';
import { UploadErrorType } from './upload-error-type';

const BYTES_PER_MB = 1024 * 1024;
const FILE_ADDRESS = /^(file:\/\/\/|content:\/\/)/;

export interface FileLimits {
  maxSizeInMB: number;
  allowedMimeTypes: readonly string[];
  /** The translation key that explains a failed check. */
  messageKeyOf: (error: UploadErrorType) => string;
}

/** The file with the result of its checks. */
export function toDocument(file: Blob, name: string, limits: FileLimits): DocumentToUpload {
  const errorType = findError(file, limits);
  return {
    file,
    name,
    sizeInKb: file.size,
    isImage: file.type.includes('image'),
    ...(errorType && { errorType, error: limits.messageKeyOf(errorType) }),
  };
}

/** The same for a picture of the phone. Of one that fails its checks nothing is kept. */
export async function prepareToSendDocument(photo: Photo, limits: FileLimits): Promise<DocumentToUpload> {
  const document = await readPhoto(photo, limits);
  if (document && !document.errorType) {
    return document;
  }
  return toMissingDocument(limits, document?.errorType);
}

export function toMissingDocument(
  { messageKeyOf }: FileLimits,
  errorType = UploadErrorType.FileNotFound,
): DocumentToUpload {
  Logger.warning('MobileDocumentsUploadService - prepareToSendDocument() - error ', toJson(errorType));
  return { name: '', sizeInKb: 0, isImage: false, error: messageKeyOf(errorType) };
}

function findError({ type, size }: Blob, { maxSizeInMB, allowedMimeTypes }: FileLimits): UploadErrorType | undefined {
  if (!allowedMimeTypes.includes(type)) {
    return UploadErrorType.Type;
  }
  if (size === 0) {
    return UploadErrorType.Small;
  }
  return size > maxSizeInMB * BYTES_PER_MB ? UploadErrorType.Size : undefined;
}

/** The web view serves the phone's files at addresses of its own. Read from there, the bytes stay outside the page. */
async function readPhoto(
  { path = '', webPath = '' }: Photo,
  limits: FileLimits,
): Promise<DocumentToUpload | undefined> {
  const content = FILE_ADDRESS.test(path) ? await fetch(webPath).then(toBlob, () => undefined) : undefined;
  const name = path.slice(path.lastIndexOf('/') + 1);
  const type = getMimeTypeBasedOnExtension(name.slice(name.lastIndexOf('.') + 1));
  return content && toDocument(content.slice(0, content.size, type), name, limits);
}

function toBlob(answer: Response): Promise<Blob> | undefined {
  return answer.ok ? answer.blob() : undefined;
}
