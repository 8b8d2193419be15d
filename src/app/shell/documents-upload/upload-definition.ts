/** Whose document an upload is, and of which kind. */
export interface UploadDefinition {
  /** National number of the member whom the document belongs to. */
  memberId: string;
  /** Domain and part number of the document: "05-000123". */
  type: string;
  /** Whether the upload is final, or waits for the form that it belongs to. */
  commit: boolean;
  /** From this day on the fund may drop the file. */
  expiryDate?: Date;
  /** The place of the file in a document of several pages. */
  page?: { page: number; totalPage: number };
  /** An earlier upload that this file belongs to. */
  fileReference?: string;
}
