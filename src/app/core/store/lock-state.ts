import { Injectable, inject, signal } from '@angular/core';
import { BehaviorSubject, Subject, filter, firstValueFrom } from 'rxjs';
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
  private readonly absence = new BehaviorSubject(false);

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

  setAbsence(isAbsent: boolean): void {
    this.absence.next(isAbsent);
  }

  /** From the moment when the member leaves the app until their return has locked it or not. */
  isMemberAway(): boolean {
    return this.absence.value;
  }

  /** What an app in the background shows may be gone before the member sees it: the return can lock the app. */
  async untilMemberIsBack(): Promise<void> {
    await firstValueFrom(this.absence.pipe(filter(isAbsent => !isAbsent)));
  }

  /** Whether dialogs and documents must stay closed. The gallery shows only samples, and needs no PIN for them. */
  coversScreen(): boolean {
    return this.locked() && !isGallery(location.pathname);
  }
}

export function isGallery(path: string): boolean {
  return !!environment.galleryRoutes && path.split('/')[1] === 'gallery';
}
