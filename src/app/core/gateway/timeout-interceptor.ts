import {
  HttpErrorResponse,
  type HttpEvent,
  HttpEventType,
  type HttpHandler,
  type HttpInterceptor,
  type HttpRequest,
} from '@angular/common/http';
import { Injectable, inject } from '@angular/core';
import {
  EMPTY,
  type Observable,
  TimeoutError,
  catchError,
  connect,
  defer,
  filter,
  ignoreElements,
  map,
  merge,
  retry,
  take,
  throwError,
  timeout,
} from 'rxjs';
import { ConstantsService } from '../config/constants-service';
import { RetryChoice } from '../model/sign-in/retry-choice';
import { CommunicationService } from './communication-service';
import { ANNOUNCED_GATEWAY_ERROR } from './gateway-error';
import { InternetConnectionEventsService } from './internet-connection-events-service';
import { isUnderBase } from './is-under-base';
import { IS_SILENT } from './silence';
import { TimeoutEventsService } from './timeout-events-service';

/**
 * Applies a time-out to each request, and decides what happens to a request that failed.
 *
 * | failure                              | what follows                                                           |
 * | no answer in time, cut off, or a 500 | the member chooses: the same request again, or an announced failure    |
 * | the phone is offline                 | the root screen is told; the request fails as announced                |
 * | a page in place of JSON              | the same, except for a 404 or a 409                                    |
 * | any other status                     | the request fails with the body of the answer, the gateway's own words |
 *
 * A silent request (`IS_SILENT`) fails at once, without asking or notifying the member.
 */
@Injectable()
export class TimeoutInterceptor implements HttpInterceptor {
  private readonly constantsService = inject(ConstantsService);
  private readonly timeoutEventsServiceService = inject(TimeoutEventsService);
  private readonly communicationService = inject(CommunicationService);
  private readonly internetConnectionEventsService = inject(InternetConnectionEventsService);

  intercept(request: HttpRequest<unknown>, next: HttpHandler): Observable<HttpEvent<unknown>> {
    const { HTTP_TIMEOUT, DATA_POWER_FILE_POST_URL } = this.constantsService.configuration;
    if (!Number.isFinite(HTTP_TIMEOUT)) {
      return throwError(() => new Error('No timeout provided.'));
    }
    const isUpload = request.body !== null && isUnderBase(request.url, DATA_POWER_FILE_POST_URL);
    const answer = isUpload
      ? this.upload(request, next, HTTP_TIMEOUT)
      : next.handle(request).pipe(failAfter(HTTP_TIMEOUT));
    return answer.pipe(
      catchError(failure => failReadably(request, failure)),
      retry({ delay: failure => this.repeatOrFail(failure, request) }),
    );
  }

  /**
   * An upload has no overall time limit as long as it makes progress, because a large file on a slow connection takes
   * long.
   */
  private upload(request: HttpRequest<unknown>, next: HttpHandler, wait: number): Observable<HttpEvent<unknown>> {
    return next.handle(request.clone({ reportProgress: true })).pipe(
      failAfter(wait, event => event.type === HttpEventType.UploadProgress),
      filter(({ type }) => request.reportProgress || type === HttpEventType.Sent || type === HttpEventType.Response),
    );
  }

  /** Emits when the request is to be sent again; otherwise fails with what the caller is to receive. */
  private repeatOrFail(
    failure: HttpErrorResponse | TimeoutError,
    { context, method }: HttpRequest<unknown>,
  ): Observable<unknown> {
    const isSilent = context.get(IS_SILENT);
    if (failure instanceof TimeoutError || failure.status === 500 || (failure.status === 0 && navigator.onLine)) {
      if (isSilent) {
        return throwError(() => failure);
      }
      return this.askMember().pipe(
        map(choice => {
          if (choice !== RetryChoice.RETRY && !(choice === RetryChoice.RETRY_READS && method === 'GET')) {
            throw ANNOUNCED_GATEWAY_ERROR;
          }
        }),
      );
    }
    const isOffline = failure.status === 0;
    if (isSilent || !(isOffline || isUnreadable(failure))) {
      return throwError(() => (isOffline ? null : failure.error));
    }
    if (isOffline) {
      this.internetConnectionEventsService.triggerNoInternetConnectionEvent();
    } else {
      // The root screen ignores some statuses, because the gateway's own answer then says enough. A page says nothing.
      this.communicationService.triggerNewTechnicalError(0);
    }
    return throwError(() => ANNOUNCED_GATEWAY_ERROR);
  }

  /** Subscribes to the member's choice before asking the question, so that the choice cannot be missed. */
  private askMember(): Observable<RetryChoice> {
    const question = defer(() => {
      this.timeoutEventsServiceService.triggerTimeoutEvent();
      return EMPTY;
    });
    return merge(this.timeoutEventsServiceService.getUserChoice(), question).pipe(take(1));
  }
}

/** The gateway words a refusal in JSON also when a file or a text was asked for, but Angular then leaves it unparsed. */
function failReadably({ responseType }: HttpRequest<unknown>, failure: unknown): Observable<never> {
  if (responseType === 'json' || !(failure instanceof HttpErrorResponse) || failure.status === 0) {
    return throwError(() => failure);
  }
  return defer(async () => {
    const { status, statusText, headers, url } = failure;
    throw new HttpErrorResponse({ error: await readJson(failure.error), status, statusText, headers, url: url ?? '' });
  });
}

async function readJson(body: unknown): Promise<unknown> {
  try {
    return JSON.parse(body instanceof Blob ? await body.text() : String(body));
  } catch {
    return null;
  }
}

/**
 * An HTML page instead of JSON, from a proxy or from a server that is down. The error interceptor finds no message in
 * it, so without a notification the member's screen would simply stay empty.
 */
function isUnreadable({ status, error }: HttpErrorResponse): boolean {
  const isAnswer = status < 300;
  // A 404 or a 409 is the calling screen's to explain.
  const isRefusalPage = typeof error === 'string' && ![404, 409].includes(status);
  return isAnswer || isRefusalPage || (status > 500 && (typeof error !== 'object' || error === null));
}

/**
 * Errors when the stream has not completed after `wait` milliseconds. An event for which `startsAfresh` is true
 * restarts the timer. The first HTTP event does not count as a response: it only says that the request was sent.
 */
function failAfter<T>(wait: number, startsAfresh: (event: T) => boolean = () => false) {
  return connect((events: Observable<T>) =>
    merge(events, events.pipe(filter(startsAfresh), timeout({ each: wait }), ignoreElements())),
  );
}
