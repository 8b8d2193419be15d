import { Injectable, inject } from '@angular/core';
import { type Observable, defer } from 'rxjs';
import { MobileDataService } from '../device/mobile-data-service';
import { PhoneService } from '../device/phone-service';
import { Logger } from '../logging/logger';
import { StorageKey } from '../model/app/storage-key';
import { JsonDateParser } from '../rules/json-date-parser';
import type { AccessPersistantMemorySharedService, TokenPair } from './access-persistant-memory-shared-service';
import type { CurrentUser } from './current-user';
import { CurrentUserService } from './current-user-service';
import { KeyValueStore } from './key-value-store';
import { MemberState } from './member-state';

/** The cipher is loaded lazily, because building its tables would delay the first screen on a slow phone. */
const loadCipher = () => import('./open-ssl-cipher');

/**
 * The values that the app keeps on the phone from one run to the next, and the member's tokens.
 *
 * Each value is encrypted with the device identifier. That identifier is not a secret, since it is sent at sign-in: the
 * real protection of the PIN and the tokens is the phone's key store, which holds the entries.
 *
 * Reading and writing never throw: an error is logged and the result is null. Removing passes errors on.
 */
@Injectable({ providedIn: 'root' })
export class StorageService implements AccessPersistantMemorySharedService {
  private readonly currentUserService = inject(CurrentUserService);
  private readonly keyValueStore = inject(KeyValueStore);
  private readonly memberState = inject(MemberState);
  private readonly mobileDataService = inject(MobileDataService);
  private readonly phoneService = inject(PhoneService);

  /** The session in which no refresh token was found. It saves every later request from searching the store again. */
  private sessionWithoutRefreshToken?: number;

  /** An empty value writes nothing and leaves what is stored. Null when nothing was written. */
  async setKey(key: string, value: string | null | undefined): Promise<void | null> {
    if (!key || !value) {
      return null;
    }
    try {
      return await this.write(key, value);
    } catch (failure) {
      Logger.failure('StorageService - setKey() - Error:', failure);
      return null;
    }
  }

  async getKey(key: string): Promise<string | null> {
    if (!key) {
      Logger.error('StorageService - getKey() - keyName empty');
      return null;
    }
    try {
      return await this.read(key);
    } catch (failure) {
      Logger.failure(`StorageService - getKey(${key}) - catch err`, failure);
      return null;
    }
  }

  removeKey(key: string): Promise<void> {
    return this.keyValueStore.remove(key);
  }

  getAllKeys(): Promise<string[]> {
    return this.keyValueStore.keys();
  }

  clearStorage(): Promise<void> {
    return this.keyValueStore.clear();
  }

  /** Null is a value here, and is read back as null. */
  setObject(key: string, value: unknown): Promise<void | null> {
    return this.setKey(key, JSON.stringify(value));
  }

  /** Texts that are dates come back as dates. */
  async getObject<T>(key: string): Promise<T | null> {
    return JsonDateParser.parse<T>(await this.getKey(key));
  }

  saveTokensInMemory(tokens: TokenPair): Observable<boolean> {
    return defer(() => this.saveTokens(tokens));
  }

  getTokensInMemory(): Observable<TokenPair | null> {
    return defer(() => this.readTokens());
  }

  /** When no user is loaded yet, the tokens are put on an empty user, which the sign-in later replaces. */
  setTokensOnCurrentUser(accessToken: string | null, refreshToken: string | null): void {
    const user = this.currentUserService.getUser();
    if (user && user.accessToken?.data === accessToken && user.refreshToken?.data === refreshToken) {
      return; // Nothing changed: storing the user would write the whole record again.
    }
    const tokens = { accessToken: { data: accessToken }, refreshToken: { data: refreshToken } };
    this.currentUserService.setUser(Object.assign(user ?? ({} as CurrentUser), tokens));
  }

  private async write(key: string, value: string): Promise<void> {
    const session = this.memberState.sessionNumber;
    const deviceIdentifier = await this.phoneService.getDeviceUUID();
    if (!deviceIdentifier) {
      throw new Error('UUID is null or undefined');
    }
    const { encipher } = await loadCipher();
    if (session !== this.memberState.sessionNumber) {
      return; // The member signed off meanwhile: nothing of theirs may come back.
    }
    await this.keyValueStore.set(key, encipher(value, deviceIdentifier));
  }

  private async read(key: string): Promise<string | null> {
    const deviceIdentifier = await this.phoneService.getDeviceUUID();
    if (!deviceIdentifier) {
      Logger.error(`StorageService - getKey(${key}) - UUID empty`);
      throw new Error('UUID is null or undefined');
    }
    const encipheredValue = await this.keyValueStore.get(key);
    if (!encipheredValue) {
      Logger.log(`StorageService - getKey(${key}) - encryptedValue empty`);
      return null;
    }
    const { decipher } = await loadCipher();
    return decipher(encipheredValue, deviceIdentifier) || null;
  }

  private async saveTokens(tokens: TokenPair): Promise<boolean> {
    Logger.log('StorageService - saveTokensInMemory() - Saving tokens in memory and storage if on real device');
    const accessToken = tokenOrNull(tokens.accessToken);
    const refreshToken = tokenOrNull(tokens.refreshToken);
    if (accessToken || refreshToken) {
      const held = this.tokensOfCurrentUser();
      this.setTokensOnCurrentUser(accessToken ?? held.accessToken, refreshToken ?? held.refreshToken);
    }
    if (!this.mobileDataService.checkIfWeAreOnARealDevice()) {
      Logger.log('StorageService - saveTokensInMemory() - Not on a real device');
      return true;
    }
    try {
      await Promise.all([
        this.writeToken(StorageKey.accessToken, accessToken),
        this.writeToken(StorageKey.refreshToken, refreshToken),
      ]);
      return true;
    } catch (failure) {
      Logger.failure('StorageService - saveTokensInMemory() - Error when saving tokens in storage', failure);
      return false;
    }
  }

  private async writeToken(key: StorageKey, token: string | null): Promise<void> {
    if (token) {
      Logger.log(`StorageService - saveTokensInMemory() - Storing ${key} in secure storage`);
      await this.write(key, token);
    }
  }

  /** Runs for each request, so it reads only what the user in memory lacks. */
  private async readTokens(): Promise<TokenPair | null> {
    const held = this.tokensOfCurrentUser();
    if (held.accessToken && held.refreshToken) {
      return held;
    }
    if (!this.mobileDataService.checkIfWeAreOnARealDevice()) {
      return held.accessToken ? { accessToken: held.accessToken, refreshToken: '' } : null;
    }
    const session = this.memberState.sessionNumber;
    if (held.accessToken && this.sessionWithoutRefreshToken === session) {
      return held;
    }
    try {
      const [accessToken, refreshToken] = await Promise.all([
        held.accessToken || this.getKey(StorageKey.accessToken),
        this.getKey(StorageKey.refreshToken),
      ]);
      if (session !== this.memberState.sessionNumber) {
        return null; // The member signed off meanwhile: their tokens must not come back.
      }
      const current = this.tokensOfCurrentUser();
      if (current.accessToken !== held.accessToken) {
        return current; // A refresh has brought newer ones than those that were read.
      }
      this.sessionWithoutRefreshToken = refreshToken ? undefined : session;
      this.setTokensOnCurrentUser(accessToken, refreshToken);
      return { accessToken, refreshToken };
    } catch (failure) {
      Logger.failure('StorageService - getTokensInMemory() - err', failure);
      return null;
    }
  }

  private tokensOfCurrentUser(): TokenPair {
    const user = this.currentUserService.getUser();
    return { accessToken: user?.accessToken?.data ?? null, refreshToken: user?.refreshToken?.data ?? null };
  }
}

/** The gateway has been seen to send the string "null" as a token. Such a value must not replace a stored token. */
export function tokenOrNull(token: string | null | undefined): string | null {
  return token && !['', 'null'].includes(token.trim()) ? token : null;
}
