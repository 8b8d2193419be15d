/**
 * Names the reasons for refusing a file and turns them into translation keys, with one wording for
 * files in general and one for certificates. The checks receive one of the two functions as
 * `messageKeyOf`, so they need not know which wording applies.
 */
export enum UploadErrorType {
  /** The file is empty. */
  Small = 'SMALL',
  Size = 'SIZE',
  Type = 'TYPE',
  FileNotFound = 'FILE-NOT-FOUND',
  /** The checks of a chosen picture report an unusable address as `FileNotFound` instead. */
  InvalidUri = 'INVALID-URI',
}

const FILE_UPLOAD_ERRORS: Record<UploadErrorType, string> = {
  [UploadErrorType.Small]: 'FILE-UPLOAD-SERVICE.EMPTY',
  [UploadErrorType.Size]: 'FILE-UPLOAD-SERVICE.FILE-ERROR-SIZE',
  [UploadErrorType.Type]: 'FILE-UPLOAD-SERVICE.FILE-ERROR-TYPE',
  [UploadErrorType.FileNotFound]: 'SHARED.FILE_NOT_FOUND',
  [UploadErrorType.InvalidUri]: 'CANNOT_RESOLVE_URI',
};

export function getFileUploadErrorTranslationKey(error: UploadErrorType): string {
  // The fallback serves a value from outside the enum, which the types rule out but running code
  // may still meet.
  return FILE_UPLOAD_ERRORS[error] ?? 'SHARED.ERROR';
}

/**
 * The spread has to come first, since later properties win: `Size` and `Type` get their own
 * wording, while `Small` keeps "FILE-UPLOAD-SERVICE.EMPTY".
 */
const CERTIFICATE_UPLOAD_ERRORS: Record<UploadErrorType, string> = {
  ...FILE_UPLOAD_ERRORS,
  [UploadErrorType.Size]: 'CERTIFICATE-UPLOAD.FILE-ERROR-SIZE2',
  [UploadErrorType.Type]: 'CERTIFICATE-UPLOAD.FILE-ERROR-TYPE2',
};

export function getCertificateUploadErrorTranslationKey(error: UploadErrorType): string {
  return CERTIFICATE_UPLOAD_ERRORS[error] ?? 'SHARED.ERROR';
}
