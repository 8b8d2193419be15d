import type { HttpResponse } from '@angular/common/http';
import { Injectable } from '@angular/core';
import { type MonoTypeOperatorFunction, tap } from 'rxjs';

export const MEMBERS_URLS = [/^.*\/members$/, /^.*\/members\/[0-9]{11}$/];
export const PREFERENCES_URLS = [/^.*\/communicationtype$/, /^.*\/communicationtype\/.*/, /^.*\/contactpreferences$/];

/** The in-memory cache of gateway responses, keyed by URL and query. */
@Injectable({ providedIn: 'root' })
export class CachingService {
  /** Any other value that a service wants to keep until sign-off. */
  cache: Record<string, unknown> = {};

  private readonly cachedUrls = new Map<string, HttpResponse<unknown>>();
  private removals = 0;

  /**
   * Incremented whenever the cache is cleared. A response that was requested before that may be out of date, or belong
   * to the member who has just signed off, so it must not be stored.
   */
  get removalCount(): number {
    return this.removals;
  }

  getCachedUrls(key: string): HttpResponse<unknown> | undefined {
    return this.cachedUrls.get(key);
  }

  setCachedUrls(key: string, answer: HttpResponse<unknown>): void {
    this.cachedUrls.set(key, answer);
  }

  invalidateCachedUrl(key: string): void {
    this.removals++;
    this.cachedUrls.delete(key);
  }

  clearAllCachedUrls(): void {
    this.removals++;
    this.cachedUrls.clear();
  }

  invalidateMembersCachedUrls(): void {
    this.invalidateCachedUrls(MEMBERS_URLS);
  }

  invalidatePreferencesCachedUrls(): void {
    this.invalidateCachedUrls(PREFERENCES_URLS);
  }

  /**
   * For a write: `http.put(…).pipe(cachingService.invalidateAround(MEMBERS_URLS))`. The answers are forgotten before it,
   * and again however it ends: a read made meanwhile may be out of date, and a failed write may have arrived all the same.
   */
  invalidateAround<T>(patterns: readonly RegExp[]): MonoTypeOperatorFunction<T> {
    const invalidate = () => this.invalidateCachedUrls(patterns);
    return tap({ subscribe: invalidate, next: invalidate, error: invalidate, unsubscribe: invalidate });
  }

  /** Forgets every answer whose key matches one of `patterns`. */
  invalidateCachedUrls(patterns: readonly RegExp[]): void {
    this.removals++;
    for (const key of this.cachedUrls.keys()) {
      if (patterns.some(pattern => pattern.test(key))) {
        this.cachedUrls.delete(key);
      }
    }
  }
}
