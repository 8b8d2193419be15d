import type { NgZone } from '@angular/core';
import { Capacitor, type PluginListenerHandle } from '@capacitor/core';
import { NEVER, Observable } from 'rxjs';

/**
 * Turns an event of a Capacitor plugin into an observable; unsubscribing removes the listener. Capacitor calls
 * listeners outside Angular's zone, where no change detection runs, so each event is emitted inside the zone.
 * In a browser nothing is emitted: there the App plugin would take each change of tab for a return to the app.
 */
export function nativeEvents<T>(
  zone: NgZone,
  addListener: (report: (event: T) => void) => Promise<PluginListenerHandle>,
): Observable<T> {
  if (!Capacitor.isNativePlatform()) {
    return NEVER;
  }
  return new Observable(subscriber => {
    const listener = addListener(event => zone.run(() => subscriber.next(event)));
    listener.catch(failure => subscriber.error(failure));
    return () => listener.then(handle => handle.remove()).catch(() => undefined);
  });
}
