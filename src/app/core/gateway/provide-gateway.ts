import { HTTP_INTERCEPTORS, provideHttpClient, withInterceptorsFromDi } from '@angular/common/http';
import { type EnvironmentProviders, makeEnvironmentProviders } from '@angular/core';
import { AuthInterceptor } from './auth-interceptor';
import { CachingInterceptor } from './caching-interceptor';
import { ErrorInterceptor } from './error-interceptor';
import { MockInterceptor } from './mock-interceptor';
import { TimeoutInterceptor } from './timeout-interceptor';

/** A request passes the interceptors from first to last, and its response or error from last to first. */
const STAGES = [MockInterceptor, AuthInterceptor, ErrorInterceptor, CachingInterceptor, TimeoutInterceptor];

/** The HTTP client of the app. It stays on XMLHttpRequest, the only transport that reports the progress of an upload. */
export function provideGateway(): EnvironmentProviders {
  return makeEnvironmentProviders([
    provideHttpClient(withInterceptorsFromDi()),
    ...STAGES.map(stage => ({ provide: HTTP_INTERCEPTORS, useClass: stage, multi: true })),
  ]);
}
