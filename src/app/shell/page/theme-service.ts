import { Injectable, inject } from '@angular/core';
import { NativeSystemBars } from '@core/device/native-system-bars';
import { Logger } from '@core/logging/logger';
import { StorageKey } from '@core/model/app/storage-key';
import { ThemeMode } from '@core/model/app/theme-mode';
import { MemberState } from '@core/store/member-state';
import { StorageService } from '@core/store/storage-service';

/** Applies the light or dark theme: the member's choice, or else the phone's own setting. */
@Injectable({ providedIn: 'root' })
export class ThemeService {
  private readonly nativeSystemBars = inject(NativeSystemBars);
  private readonly storageService = inject(StorageService);
  private readonly deviceIsDark = matchMedia('(prefers-color-scheme: dark)');
  /** The choice made in this run, which holds even if the phone could not store it. */
  private readonly choice = inject(MemberState).inMemory<ThemeMode>();

  checkIfDarkModeIsActiveOnDevice(): boolean {
    return this.deviceIsDark.matches;
  }

  /** Null when the member has made no choice. */
  async getMode(): Promise<ThemeMode | null> {
    const stored = (await this.storageService.getKey(StorageKey.darkMode)) as ThemeMode | null;
    return this.choice.get() ?? stored;
  }

  async choose(mode: ThemeMode): Promise<void> {
    this.choice.set(mode);
    this.show(mode);
    await this.storageService.setKey(StorageKey.darkMode, mode);
  }

  async setDarkMode(): Promise<void> {
    this.show(await this.getMode());
  }

  show(mode: ThemeMode | null): void {
    const isDark = this.isDark(mode);
    document.body.classList.toggle('dark', isDark);
    this.nativeSystemBars.matchPage(isDark).catch(failure => Logger.failure('ThemeService - show() - err', failure));
  }

  isDark(mode: ThemeMode | null): boolean {
    const followsDevice = mode === null || mode === ThemeMode.AUTOMATIC;
    return followsDevice ? this.checkIfDarkModeIsActiveOnDevice() : mode === ThemeMode.DARK;
  }
}
