import { Injectable } from '@angular/core';
import { type Observable, Subject } from 'rxjs';

@Injectable({ providedIn: 'root' })
export class InternetConnectionEventsService {
  private hasInternetConnection = false;
  private readonly noInternetConnectionEvent = new Subject<void>();

  /** One event each time a request found no connection. */
  getTriggerInternetConnectionEvent(): Observable<void> {
    return this.noInternetConnectionEvent.asObservable();
  }

  triggerNoInternetConnectionEvent(): void {
    this.hasInternetConnection = false;
    this.noInternetConnectionEvent.next();
  }

  resetInternetConnection(): void {
    this.hasInternetConnection = true;
  }

  /** This does not prove that the gateway is reachable: it turns true as soon as a request has been sent. */
  getHasInternetConnection(): boolean {
    return this.hasInternetConnection;
  }
}
