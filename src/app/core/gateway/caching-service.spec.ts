/*
 * Checks that `CachingService` forgets the answers that a write or an invalidation concerns and
 * keeps the others, and that it does so before the subscriber hears how the write ended.
 */
import { HttpResponse } from '@angular/common/http';
import { Subject } from 'rxjs';
import { CachingService, MEMBERS_URLS } from './caching-service';

describe('CachingService.invalidateAround', () => {
  it.each(['next', 'error'] as const)('forgets a read before a write, and before the caller hears of its %s', end => {
    const cache = new CachingService();
    const read = () => cache.setCachedUrls('/v2/members', new HttpResponse());
    const isCached: boolean[] = [];
    const look = () => isCached.push(!!cache.getCachedUrls('/v2/members'));
    const write = new Subject<string>();

    read();
    write.pipe(cache.invalidateAround(MEMBERS_URLS)).subscribe({ next: look, error: look });
    look();
    // Stands for a read that ends while the write is under way. It fills the cache again, so the
    // second `false` can only come from the invalidation at the write's end.
    read();
    write[end]('end');
    expect(isCached).toEqual([false, false]);
  });
});

describe('CachingService', () => {
  const MEMBER = '/v2/members/85031500293';
  const MAIL = `${MEMBER}/communicationtype`;
  // The last three keys begin with `MEMBER`, yet they survive its removal, because
  // `invalidateCachedUrl` takes an exact key and not a prefix.
  const KEYS = [MEMBER, MAIL, `${MAIL}/Marketing`, `${MEMBER}/contactpreferences`];

  it.each<[what: string, forget: (cache: CachingService) => void, kept: string[]]>([
    ['one address', cache => cache.invalidateCachedUrl(MEMBER), KEYS.slice(1)],
    ['the preferences', cache => cache.invalidatePreferencesCachedUrls(), [MEMBER]],
  ])('forgets %s and nothing else', (_, forget, kept) => {
    const cache = new CachingService();
    KEYS.forEach(key => cache.setCachedUrls(key, new HttpResponse()));
    forget(cache);
    expect(KEYS.filter(key => cache.getCachedUrls(key))).toEqual(kept);
  });
});
