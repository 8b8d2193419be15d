import type { HttpEvent, HttpHandler, HttpInterceptor, HttpRequest } from '@angular/common/http';
import { Injectable, inject } from '@angular/core';
import { type Observable, catchError, tap, throwError } from 'rxjs';
import { CommunicationService } from './communication-service';
import {
  ANNOUNCED_GATEWAY_ERROR,
  type GatewayError,
  type GatewayErrorDetail,
  UNKNOWN_GATEWAY_ERROR,
  firstGatewayDetail,
} from './gateway-error';
import { InternetConnectionEventsService } from './internet-connection-events-service';
import { IS_SILENT } from './silence';

/** The fields of the two error body formats that the gateway sends. */
interface FailureBody {
  statusCode?: number;
  error?: string;
  message?: string | string[];
  path?: string;

  errorMessage?: GatewayError;
}

/** The count of electronic attestations is optional on its screen, so its failure shows no error card. */
const SILENT_REQUEST = /^.*\/members\/[0-9]{11}\/refunds\/counts\?refundType=EAttest$/;

/**
 * Turns every failure into a `GatewayError`, and notifies the root screen before the caller receives the error.
 *
 * | httpCode           | the root screen receives                                               |
 * | 400, 401, 403, 424 | the first detail, for a card that explains it                          |
 * | 404, 409           | nothing                                                                |
 * | any other number   | the number, unless the member has no contract or no right to look at it |
 * | anything else      | nothing                                                                |
 */
@Injectable()
export class ErrorInterceptor implements HttpInterceptor {
  private readonly communicationService = inject(CommunicationService);
  private readonly internetConnectionEventsService = inject(InternetConnectionEventsService);

  intercept(request: HttpRequest<unknown>, next: HttpHandler): Observable<HttpEvent<unknown>> {
    return next.handle(request).pipe(
      tap(() => this.internetConnectionEventsService.resetInternetConnection()),
      catchError((body: unknown) => {
        const error = toGatewayError(body);
        if (!request.context.get(IS_SILENT) && !SILENT_REQUEST.test(request.urlWithParams)) {
          this.publish(error);
        }
        return throwError(() => error);
      }),
    );
  }

  private publish(error: GatewayError): void {
    const detail = firstGatewayDetail(error);
    switch (error.httpCode) {
      case '400':
      case '401':
      case '403':
      case '424':
        if (detail) {
          this.communicationService.setNewGlobalErrorMessage(detail);
        }
        break;
      case '404':
      case '409':
        break;
      default: {
        const code = parseInt(error.httpCode, 10);
        if (!Number.isNaN(code) && !isExpected(detail)) {
          this.communicationService.triggerNewTechnicalError(code);
        }
      }
    }
  }
}

/** These failures are normal and need no error card: the member has no contract, or no right to see it. */
function isExpected({ errorMessage, fieldName }: GatewayErrorDetail = {}): boolean {
  return /NOCONTRACT/i.test(errorMessage ?? '') || !!fieldName?.includes('hadBim');
}

function toGatewayError(body: unknown): GatewayError {
  if (body === ANNOUNCED_GATEWAY_ERROR) {
    return { ...ANNOUNCED_GATEWAY_ERROR };
  }
  const { statusCode, error, message, path, errorMessage } = (body ?? {}) as FailureBody;
  if (statusCode) {
    const text = Array.isArray(message) ? message.join(',') : message;
    return {
      httpCode: String(statusCode),
      httpMessage: 'Connection Failed',
      moreInformation: [{ errorCode: error ?? text, errorMessage: text, fieldName: path ?? null }],
    };
  }
  return errorMessage && typeof errorMessage === 'object' ? errorMessage : { ...UNKNOWN_GATEWAY_ERROR };
}
