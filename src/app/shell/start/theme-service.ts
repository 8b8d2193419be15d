/*
 * Turns a stored or directly given mode into the dark class on the body, which show sets or
 * removes.
 */
import { Injectable, inject } from '@angular/core';
import { StorageKey } from '../../core/model/app/storage-key';
import { ThemeMode } from '../../core/model/app/theme-mode';
import { StorageService } from '../../core/store/storage-service';

/** Light or dark: the member's choice, or the phone's own setting for who made none. */
@Injectable({ providedIn: 'root' })
export class ThemeService {
  private readonly storageService = inject(StorageService);
  /**
   * The query list stays live, so each read of matches gives the phone's present setting.
   */
  private readonly deviceIsDark = matchMedia('(prefers-color-scheme: dark)');

  checkIfDarkModeIsActiveOnDevice(): boolean {
    return this.deviceIsDark.matches;
  }

  async setDarkMode(): Promise<void> {
    this.show((await this.storageService.getKey(StorageKey.darkMode)) as ThemeMode | null);
  }

  show(mode: ThemeMode | null): void {
    // Null follows the phone: on a dark phone null gives true, while LIGHT gives false.
    const isDark = mode === ThemeMode.DARK || (mode !== ThemeMode.LIGHT && this.checkIfDarkModeIsActiveOnDevice());
    document.body.classList.toggle('dark', isDark);
  }
}
