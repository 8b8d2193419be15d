/*
 * Converts a document of the gateway into an `AffiliateDocument` and reads access codes. The
 * record mapper calls the scope reader itself; access isn't part of the record, so callers read it
 * separately.
 */
import { dateOrInvalid, enumOf, nationalNumberOrNull, recordMapper } from '../readers';
import { type AffiliateDocument, DocumentAccess, DocumentScope } from './affiliate-document';

export class AffiliateDocumentMapper {
  /**
   * A missing or unreadable date becomes an invalid `Date`, not null: test `getTime()` for NaN
   * before formatting it.
   */
  static readonly affiliateDocumentDtoToAffiliateDocument = recordMapper((dto): AffiliateDocument => ({
    id: dto.id,
    scope: AffiliateDocumentMapper.getScopeAffiliateDocument(dto.scope),
    title: dto.type,
    creationDate: dateOrInvalid(dto.creationDate),
    reference: dto.reference,
    niss: nationalNumberOrNull(dto.niss) ?? '',
  }));

  static getScopeAffiliateDocument(scope: unknown): DocumentScope {
    return enumOf({ STRS: DocumentScope.STRS }, scope, DocumentScope.UNKNOWN);
  }

  /** The gateway writes the access in capitals, unlike the values of the enum. */
  static getAccessAffiliateDocument(access: unknown): DocumentAccess {
    return enumOf({ PRIVATE: DocumentAccess.PRIVATE, PUBLIC: DocumentAccess.PUBLIC }, access, DocumentAccess.UNKNOWN);
  }
}
