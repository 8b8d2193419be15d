import {
  type HttpEvent,
  type HttpHandler,
  type HttpInterceptor,
  type HttpRequest,
  HttpResponse,
} from '@angular/common/http';
import { Injectable, inject } from '@angular/core';
import { type Observable, of, tap } from 'rxjs';
import { CachingService } from './caching-service';

/** The URLs, query included, whose responses are never cached. */
const notCachedUrlsRegExp: readonly RegExp[] = [
  /^.*\/members\/[0-9]{11}\/refunds\?refundType=EAttest$/,
  /^.*\/members\/[0-9]{11}\/refunds\/counts\?refundType=EAttest$/,
  /^.*\/members\/[0-9]{11}\/eforms\?*/,
  /^.*\/mobiledevices\/\S+\/pushnotificationtypes$/,
  /^.*\/members\/[0-9]{11}\/contacts$/,
  /^.*\/availabilities.*$/,
  /^.*\/keloaccounts\/[0-9]{11}$/,
  /^.*\/invoices\/[0-9]{7}$/,
  /^.*\/meetings$/,
  /^.*\/eformdocuments\?.*/,
  /^.*\/irdv\/meetings$/,
  /^.*\/fasaccounts\/token$/,
  /^.*\/onboarding/,
  /^.*\/members\/[0-9]{11}\/bank-mandates$/,
  // A saved draft: saving a cached copy again would overwrite the newer draft.
  /^.*\/eformdocuments\/.*/,
  // One document of the library: a whole PDF as text, too large to keep until the sign-off.
  /^.*\/affiliatedocuments\/.+/,
  // A certificate made on request, likewise.
  /^.*\/generate-document\/.+/,
];

/** Answers a repeated GET from memory. An answer without a body is asked for again: it may have been a fault. */
@Injectable()
export class CachingInterceptor implements HttpInterceptor {
  private readonly cachingService = inject(CachingService);

  intercept(request: HttpRequest<unknown>, next: HttpHandler): Observable<HttpEvent<unknown>> {
    if (request.method !== 'GET') {
      return next.handle(request);
    }
    const key = request.urlWithParams;
    const cached = this.cachingService.getCachedUrls(key);
    if (cached) {
      return of(cached.clone());
    }
    const { removalCount } = this.cachingService;
    return next.handle(request).pipe(
      tap(event => {
        const isCurrent = removalCount === this.cachingService.removalCount;
        if (event instanceof HttpResponse && event.body && isCurrent && !isBinary(request) && this.isCachableUrl(key)) {
          this.cachingService.setCachedUrls(key, event);
        }
      }),
    );
  }

  isCachableUrl(key: string): boolean {
    return !notCachedUrlsRegExp.some(pattern => pattern.test(key));
  }
}

/** Documents are not cached, because they are too large for a phone's memory. */
function isBinary(request: HttpRequest<unknown>): boolean {
  return request.responseType === 'blob' || request.responseType === 'arraybuffer';
}
