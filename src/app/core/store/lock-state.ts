import { Injectable, inject, signal } from '@angular/core';
import { Subject } from 'rxjs';
import { environment } from '../config/environment';
import { MobileDataService } from '../device/mobile-data-service';

/** The CSS class of an alert or sheet that may open while the app is locked. It must show nothing of the member. */
export const OPENS_WHILE_LOCKED = 'opens-while-locked';

/**
 * Whether the person who holds the phone has yet to prove who they are. It is never stored, so a phone is locked at
 * every start and reload. Only the unlock page, a new sign-in and a sign-off may call `unlock`.
 */
@Injectable({ providedIn: 'root' })
export class LockState {
  private readonly locked = signal(inject(MobileDataService).checkIfWeAreOnARealDevice());
  private readonly locks = new Subject<void>();

  readonly isLocked = this.locked.asReadonly();
  /** Emits when an open app locks. */
  readonly locking = this.locks.asObservable();

  lock(): void {
    if (!this.locked()) {
      this.locked.set(true);
      this.locks.next();
    }
  }

  unlock(): void {
    this.locked.set(false);
  }

  /** Whether dialogs and documents must stay closed. The gallery shows only samples, and needs no PIN for them. */
  coversScreen(): boolean {
    return this.locked() && !isGallery(location.pathname);
  }
}

export function isGallery(path: string): boolean {
  return !!environment.galleryRoutes && path.split('/')[1] === 'gallery';
}
