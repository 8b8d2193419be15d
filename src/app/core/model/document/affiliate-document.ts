export enum DocumentScope {
  STRS = 'STRS',
  UNKNOWN = 'UNKNOWN',
}

export enum DocumentAccess {
  PUBLIC = 'public',
  PRIVATE = 'private',
  UNKNOWN = 'UNKNOWN',
}

/** A document in the family's library. */
export interface AffiliateDocument {
  id: string;
  scope: DocumentScope;
  title: string;
  creationDate: Date;
  reference: string;
  /** The national number of the member to whom it belongs. */
  niss: string;
}
