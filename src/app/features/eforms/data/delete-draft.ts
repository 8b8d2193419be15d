import { type Observable, catchError, of, throwError } from 'rxjs';
import { gatewayErrorOf } from '@core/gateway/gateway-error';
import { Channel } from '@core/model/sign-in/channel';
import type { EFormsCoreService } from './e-forms-core-service';

/** A document that the gateway no longer knows counts as deleted. */
export function deleteDraft(eFormsCoreService: EFormsCoreService, documentId: string, niss?: string): Observable<void> {
  return eFormsCoreService
    .deleteDocumentEForms(Channel.MOBILE, documentId, niss)
    .pipe(
      catchError(failure => (gatewayErrorOf(failure)?.httpCode === '404' ? of(undefined) : throwError(() => failure))),
    );
}
