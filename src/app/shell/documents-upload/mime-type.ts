/*
 * Derives a MIME type from a file extension through a fixed table, for files that arrive without a
 * type of their own.
 */
import { enumOf } from '@core/model/readers';

const MIME_TYPES: Readonly<Record<string, string>> = {
  txt: 'text/plain',
  png: 'image/png',
  jpg: 'image/jpeg',
  jpeg: 'image/jpeg',
  pdf: 'application/pdf',
  bmp: 'image/bmp',
  tiff: 'image/tiff',
  tif: 'image/tiff',
  webp: 'image/webp',
  doc: 'application/msword',
  docx: 'application/vnd.openxmlformats-officedocument.wordprocessingml.document',
  xls: 'application/vnd.ms-excel',
  xlsx: 'application/vnd.openxmlformats-officedocument.spreadsheetml.sheet',
  rtf: 'application/rtf',
};

/**
 * Expects the extension without its dot, in either case: "JPG" is looked up as "jpg" and gives
 * "image/jpeg".
 */
export function getMimeTypeBasedOnExtension(extension: string): string {
  return enumOf(MIME_TYPES, extension.toLowerCase(), 'application/octet-stream');
}
