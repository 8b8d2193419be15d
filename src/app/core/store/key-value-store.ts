import { Injectable, inject } from '@angular/core';
import { KeychainAccess, SecureStorage } from '@aparajita/capacitor-secure-storage';
import { Preferences } from '@capacitor/preferences';
import { MobileDataService } from '../device/mobile-data-service';

/** This marker is in Capacitor's Preferences as long as the key store's entries belong to the current installation. */
const INSTALLATION_MARKER = 'keyStoreIsInUse';

interface TextEntries {
  get(key: string): Promise<string | null>;
  set(key: string, value: string): Promise<void>;
  remove(key: string): Promise<void>;
  keys(): Promise<string[]>;
}

const KEY_STORE: TextEntries = {
  get: key => SecureStorage.getItem(key),
  set: (key, value) => SecureStorage.setItem(key, value),
  remove: key => SecureStorage.removeItem(key),
  keys: () => SecureStorage.keys(),
};

const PREFERENCES: TextEntries = {
  get: async key => (await Preferences.get({ key })).value,
  set: (key, value) => Preferences.set({ key, value }),
  remove: key => Preferences.remove({ key }),
  keys: async () => (await Preferences.keys()).keys,
};

/**
 * Stores strings across app restarts: on a phone in the secure key store, which is their only real protection, and in a
 * browser in Capacitor's Preferences. Every operation passes errors on to the caller.
 */
@Injectable({ providedIn: 'root' })
export class KeyValueStore {
  private readonly mobileDataService = inject(MobileDataService);
  private preparation?: Promise<void>;

  async get(key: string): Promise<string | null> {
    return (await this.entries()).get(key);
  }

  async set(key: string, value: string): Promise<void> {
    return (await this.entries()).set(key, value);
  }

  async remove(key: string): Promise<void> {
    return (await this.entries()).remove(key);
  }

  async keys(): Promise<string[]> {
    return (await this.entries()).keys();
  }

  /** Clears both the key store and the Preferences, so that nothing is left even if preparing the key store failed. */
  async clear(): Promise<void> {
    await Preferences.clear();
    if (this.mobileDataService.checkIfWeAreOnARealDevice()) {
      await this.startKeyStore();
    }
  }

  private async entries(): Promise<TextEntries> {
    if (!this.mobileDataService.checkIfWeAreOnARealDevice()) {
      return PREFERENCES;
    }
    this.preparation ??= this.prepareKeyStore();
    try {
      await this.preparation;
    } catch (failure) {
      this.preparation = undefined; // The next access tries again.
      throw failure;
    }
    return KEY_STORE;
  }

  /** Runs once per app start, before the first access. */
  private async prepareKeyStore(): Promise<void> {
    // "This device only" keeps the tokens and the PIN out of an iPhone's backup. "After first unlock" keeps them readable
    // while the member unlocks the phone with the app in front: a failed read looks like a missing PIN.
    await SecureStorage.setDefaultKeychainAccess(KeychainAccess.afterFirstUnlockThisDeviceOnly);
    const keys = await PREFERENCES.keys();
    if (!keys.includes(INSTALLATION_MARKER)) {
      await this.startKeyStore();
    }
    for (const key of keys.filter(name => name !== INSTALLATION_MARKER)) {
      await this.moveToKeyStore(key);
    }
  }

  /** iOS keeps the keychain entries of an uninstalled app. A new installation must not find them. */
  private async startKeyStore(): Promise<void> {
    await SecureStorage.clear();
    await PREFERENCES.set(INSTALLATION_MARKER, 'true');
  }

  /** Earlier versions of the app kept their entries in the preferences. */
  private async moveToKeyStore(key: string): Promise<void> {
    const value = await PREFERENCES.get(key);
    // An interrupted migration can leave the entry in both places.
    if (value !== null && (await KEY_STORE.get(key)) === null) {
      await KEY_STORE.set(key, value);
    }
    await PREFERENCES.remove(key);
  }
}
