/*
 * Posts a file to the gateway as the raw body of a request and returns the gateway's name for it.
 * What describes the document travels in the address: the member in the path, the rest in the
 * query.
 */
import { HttpClient } from '@angular/common/http';
import { Injectable, inject } from '@angular/core';
import type { Observable } from 'rxjs';
import { ConstantsService } from '@core/config/constants-service';
import { ACCEPT_JSON } from '@core/gateway/json-headers';
import { buildAddress } from '@core/gateway/build-address';
import { momentOf } from '@core/rules/belgian-time';
import type { UploadDefinition } from './upload-definition';

/** How the gateway names a file that it has stored. */
export interface UploadedDocument {
  id: string;
  fileReference: string;
}

export interface UploadAnswer {
  uploadedDocument: UploadedDocument;
}

@Injectable({ providedIn: 'root' })
export class UploadedDocumentService {
  private readonly httpClient = inject(HttpClient);
  private readonly constantsService = inject(ConstantsService);

  /**
   * The address is fixed when the method is called, but nothing is sent before someone subscribes,
   * and a second subscription would send the file again. Optional values that are missing do not
   * appear in the query. The expiry date is cut to its day in UTC, and page 1 of 3 becomes "1-3".
   */
  uploadDocument(file: Blob, definition: UploadDefinition): Observable<UploadAnswer> {
    const { memberId, type, commit, expiryDate, page, fileReference } = definition;
    const address = buildAddress(
      this.constantsService.configuration.DATA_POWER_FILE_POST_URL,
      ['v1', 'members', memberId, 'uploadeddocuments'],
      {
        type,
        transaction: !commit,
        expirydate: expiryDate && momentOf(expiryDate).toISOString().slice(0, 10),
        page: page && `${page.page}-${page.totalPage}`,
        // The gateway decodes this value twice.
        filereference: fileReference && encodeURIComponent(fileReference),
      },
    );
    // Angular takes the content type from the blob, so the caller must give the file its right
    // type.
    return this.httpClient.post<UploadAnswer>(address, file, { headers: ACCEPT_JSON });
  }
}
