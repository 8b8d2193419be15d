import type { NgZone } from '@angular/core';
import type { PluginListenerHandle } from '@capacitor/core';
import { Observable } from 'rxjs';

/**
 * Turns an event of a Capacitor plugin into an observable; unsubscribing removes the listener. Capacitor calls
 * listeners outside Angular's zone, where no change detection runs, so each event is emitted inside the zone.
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
