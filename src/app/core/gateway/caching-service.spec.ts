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
    read();
    write[end]('end');
    expect(isCached).toEqual([false, false]);
  });
});
