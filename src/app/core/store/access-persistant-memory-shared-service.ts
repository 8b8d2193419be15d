import { InjectionToken } from '@angular/core';
import { type Observable, throwError } from 'rxjs';

/** The store may hold one token without the other: a sign-in by password brings no refresh token. */
export interface TokenPair {
  accessToken: string | null;
  refreshToken: string | null;
}

/** The store in which the interceptors and the sign-in find the member's tokens. */
export interface AccessPersistantMemorySharedService {
  saveTokensInMemory(tokens: TokenPair): Observable<boolean>;
  getTokensInMemory(): Observable<TokenPair | null>;
}

/** The default when no token store is provided: every request that needs a token then fails. */
const NO_TOKEN_STORE: AccessPersistantMemorySharedService = {
  saveTokensInMemory: () => throwError(() => new Error('Method not implemented.')),
  getTokensInMemory: () => throwError(() => new Error('Method not implemented.')),
};

export const ACCESS_PERSISTANT_MEMORY_SHARED_SERVICE = new InjectionToken<AccessPersistantMemorySharedService>(
  'ACCESS_PERSISTANT_MEMORY_SHARED_SERVICE',
  { providedIn: 'root', factory: () => NO_TOKEN_STORE },
);
