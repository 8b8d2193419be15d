import type { NgZone } from '@angular/core';
import type { PluginListenerHandle } from '@capacitor/core';
import { Observable } from 'rxjs';

/**
 * An event of a native plugin as a stream; the listener goes with the subscription. The bridge reports from outside
 * the framework's zone, where a screen would not follow, so each report is brought back into it.
 */
export function nativeEvents<T>(
  zone: NgZone,
  addListener: (report: (event: T) => void) => Promise<PluginListenerHandle>,
): Observable<T> {
  return new Observable(subscriber => {
    const listener = addListener(event => zone.run(() => subscriber.next(event)));
    listener.catch(failure => subscriber.error(failure));
    return () => listener.then(handle => handle.remove()).catch(() => undefined);
  });
}
