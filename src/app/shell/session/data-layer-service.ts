import { Injectable, inject } from '@angular/core';
import { NativeFiles } from '@core/device/native-files';
import { NativePush } from '@core/device/native-push';
import { CachingService } from '@core/gateway/caching-service';
import { Logger } from '@core/logging/logger';
import { MemberState } from '@core/store/member-state';
import { StorageService } from '@core/store/storage-service';
import { LockState } from '@core/store/lock-state';
import { ThemeService } from '../page/theme-service';

/** Erases everything that the app holds about a member: storage, memory, caches and push registration. */
@Injectable({ providedIn: 'root' })
export class DataLayerService {
  private readonly lockState = inject(LockState);
  private readonly memberState = inject(MemberState);
  private readonly storageService = inject(StorageService);
  private readonly cachingService = inject(CachingService);
  private readonly nativeFiles = inject(NativeFiles);
  private readonly nativePush = inject(NativePush);
  private readonly themeService = inject(ThemeService);

  private lastReset = Promise.resolve();

  /** Resets run one after the other. Once the promise resolves, the caller may store new data. */
  resetAll(): Promise<void> {
    this.lastReset = this.lastReset.then(() => logFailure(this.reset()));
    return this.lastReset;
  }

  /**
   * Resolves when no reset is running. A sign-in screen resets when it opens and waits for nothing, so whatever a
   * sign-in stores must wait for this, or it would be wiped.
   */
  whenReset(): Promise<void> {
    return this.lastReset;
  }

  /** The state of all services, also of areas that are loaded later: each keeps it in `MemberState`. */
  resetValuesBeforeLogin(): void {
    this.memberState.clearAll();
  }

  private async reset(): Promise<void> {
    // First, so that no late answer writes into what has just been emptied.
    this.memberState.endSession();
    const storeIsEmptied = this.storageService.clearStorage();
    await Promise.all([
      logFailure(storeIsEmptied),
      logFailure(this.nativePush.unregister()),
      logFailure(this.nativeFiles.removeAll()),
      logFailure(this.nativeFiles.removePhotos()),
    ]);
    this.cachingService.cache = {};
    this.cachingService.clearAllCachedUrls();
    this.resetValuesBeforeLogin();
    // The member's own choice of a theme is gone with the rest.
    this.themeService.show(null);
    // Tokens that could not be erased stay behind the lock.
    await storeIsEmptied.then(
      () => this.lockState.unlock(),
      () => undefined,
    );
  }
}

/** A step that fails is logged, and the other steps still run. */
function logFailure(step: Promise<void>): Promise<void> {
  return step.catch(failure => Logger.failure('DataLayerService - resetAll() - err', failure));
}
