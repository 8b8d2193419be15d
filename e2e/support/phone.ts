import type { Page } from '@playwright/test';

type Answer = (options: Record<string, unknown>) => unknown;

/** Every method of a native plugin that the app calls; the bridge announces them to the app before it loads. */
const METHODS = {
  App: ['getInfo', 'getLaunchUrl', 'exitApp', 'minimizeApp'],
  AppLauncher: ['openUrl', 'canOpenUrl'],
  BiometricAuthNative: ['checkBiometry', 'internalAuthenticate'],
  Browser: ['open', 'close'],
  Camera: ['getPhoto', 'pickImages', 'checkPermissions', 'requestPermissions'],
  Clipboard: ['write', 'read'],
  Device: ['getId', 'getInfo'],
  FileOpener: ['open'],
  Filesystem: ['writeFile', 'getUri', 'readdir', 'rmdir', 'deleteFile'],
  NativeSettings: ['open', 'openAndroid', 'openIOS'],
  Preferences: ['get', 'set', 'remove', 'keys', 'clear', 'configure', 'migrate', 'removeOld'],
  PushNotifications: ['checkPermissions', 'requestPermissions', 'register', 'unregister', 'removeAllListeners'],
  SecureStorage: [
    'internalGetItem',
    'internalSetItem',
    'internalRemoveItem',
    'internalClearItemsWithPrefix',
    'internalGetPrefixedKeys',
    'setSynchronizeKeychain',
  ],
  SplashScreen: ['hide', 'show'],
  SystemBars: ['setStyle'],
} as const;

const FILE_URI = 'file:///';

/** The URLs of the gateway and of the cloud database. */
const OUTSIDE = /\/gateway|runQuery/;

type Plugin = keyof typeof METHODS;

/**
 * Gives Chromium a fake Capacitor bridge, so that the app behaves as an installed app and all its code that depends
 * on the device runs for real. What the phone keeps (`preferences`, `keyStore`, `files`) outlives a restart of the app.
 */
export class Phone {
  readonly preferences = new Map<string, string>();
  readonly keyStore = new Map<string, string>();
  /** The files on the phone, by directory and path: "DATA/member-files/Quittance-05032026101500.pdf". */
  readonly files = new Map<string, Buffer>();
  /** What the app has handed to the viewer, in order. `path` is the key in `files`. */
  readonly openedFiles: { path: string; contentType: unknown; content: Buffer }[] = [];
  /** Every plugin call that the app made: `{ plugin: 'Browser', method: 'open', options: { url } }`. */
  readonly calls: { plugin: string; method: string; options: Record<string, unknown> }[] = [];

  identifier = 'phone-1';
  appVersion = '7.2.0';
  pushToken = 'push-token-1';
  pushPermission: 'prompt' | 'granted' | 'denied' = 'prompt';
  /** What the member answers when the phone asks for the permission. */
  pushAnswer: 'granted' | 'denied' = 'granted';
  /** The plugin's number of the biometry kind: 0 none, 1 touch id, 2 face id, 3 fingerprint, 4 face, 5 iris. */
  biometry = 0;
  /** The plugin's error code when the member is asked for their finger or face. Without one they are recognised. */
  biometricFailure = '';

  private readonly answers = new Map<string, Answer>();

  constructor(
    private readonly page: Page,
    readonly platform: 'android' | 'ios' = 'android',
  ) {
    this.answerDevice();
    this.answerStores();
    this.answerFiles();
    this.answerPush();
  }

  /** Replaces one answer, which may be a promise: `phone.on('Camera', 'getPhoto', () => ({ … }))`. Its error reaches the app. */
  on(plugin: Plugin, method: string, answer: Answer): void {
    this.answers.set(`${plugin}.${method}`, answer);
  }

  /** From now on the key store is read-only, as on a full phone. */
  refuseToStore(): void {
    this.on('SecureStorage', 'internalSetItem', () => {
      throw new Error('No space left on device');
    });
  }

  async install(): Promise<void> {
    const call = async (plugin: string, method: string, options: Record<string, unknown> = {}) => {
      this.calls.push({ plugin, method, options });
      try {
        return { value: (await this.answers.get(`${plugin}.${method}`)?.(options)) ?? {} };
      } catch (failure) {
        const { message, code } = failure as Error & { code?: string };
        return { failure: { message, code } };
      }
    };
    await this.page.exposeFunction('callPhone', call);
    await this.page.addInitScript(installBridge, { platform: this.platform, methods: METHODS as never });
  }

  callsOf(plugin: Plugin, method: string): Record<string, unknown>[] {
    return this.calls.filter(call => call.plugin === plugin && call.method === method).map(call => call.options);
  }

  /** An event of a plugin, such as a link that opens the app: `phone.emit('App', 'appUrlOpen', { url })`. */
  async emit(plugin: Plugin, eventName: string, event: unknown): Promise<void> {
    await this.page.evaluate(
      ([name, value]) =>
        (window as never as { emitFromPhone: (...args: unknown[]) => void }).emitFromPhone(name, value),
      [`${plugin}.${eventName}`, event] as const,
    );
  }

  openLink(url: string): Promise<void> {
    return this.emit('App', 'appUrlOpen', { url });
  }

  tapNotification(link: string): Promise<void> {
    return this.emit('PushNotifications', 'pushNotificationActionPerformed', { notification: { data: { link } } });
  }

  pause(): Promise<void> {
    return this.page.evaluate(() => void document.dispatchEvent(new Event('pause')));
  }

  resume(): Promise<void> {
    return this.page.evaluate(() => void document.dispatchEvent(new Event('resume')));
  }

  /** Without a connection the app's own files still load, because an installed app has them on the phone. */
  async setOffline(isOffline: boolean): Promise<void> {
    await (isOffline
      ? this.page.route(OUTSIDE, route => route.abort('internetdisconnected'))
      : this.page.unroute(OUTSIDE));
    await this.page.evaluate(
      isOnline => void Object.defineProperty(navigator, 'onLine', { value: isOnline, configurable: true }),
      !isOffline,
    );
  }

  async pressBack(): Promise<void> {
    // Ionic adds its listener for this button only when the browser is idle, so the press is repeated until it is heard.
    await this.page.waitForFunction(() => {
      let isHeard = false;
      document.addEventListener('ionBackButton', () => (isHeard = true), { once: true });
      document.dispatchEvent(new Event('backbutton'));
      return isHeard;
    });
  }

  /** Closes the app and opens it again: session storage is emptied, and the phone's own stores are kept. */
  async restart(): Promise<void> {
    await this.page.evaluate(() => sessionStorage.clear());
    await this.page.goto('/');
  }

  private answerDevice(): void {
    this.on('Device', 'getId', () => ({ identifier: this.identifier }));
    this.on('Device', 'getInfo', () => ({
      model: 'Test phone',
      platform: this.platform,
      operatingSystem: this.platform,
      osVersion: this.platform === 'ios' ? '17.2' : '14',
      iOSVersion: this.platform === 'ios' ? 170200 : undefined,
      androidSDKVersion: this.platform === 'android' ? 34 : undefined,
      manufacturer: 'Test',
      isVirtual: false,
    }));
    this.on('App', 'getInfo', () => ({ name: 'Velora', id: 'be.velora.app', build: '1', version: this.appVersion }));
    this.on('AppLauncher', 'openUrl', () => ({ completed: true }));
    this.on('BiometricAuthNative', 'checkBiometry', () => ({
      isAvailable: this.biometry !== 0,
      strongBiometryIsAvailable: this.biometry !== 0,
      biometryType: this.biometry,
      biometryTypes: this.biometry ? [this.biometry] : [],
      deviceIsSecure: true,
      reason: '',
      code: this.biometry ? '' : 'biometryNotAvailable',
    }));
    this.on('BiometricAuthNative', 'internalAuthenticate', () => {
      if (this.biometricFailure) {
        throw Object.assign(new Error(this.biometricFailure), { code: this.biometricFailure });
      }
    });
  }

  private answerStores(): void {
    this.on('Preferences', 'get', ({ key }) => ({ value: this.preferences.get(key as string) ?? null }));
    this.on('Preferences', 'set', ({ key, value }) => void this.preferences.set(key as string, value as string));
    this.on('Preferences', 'remove', ({ key }) => void this.preferences.delete(key as string));
    this.on('Preferences', 'keys', () => ({ keys: [...this.preferences.keys()] }));
    this.on('Preferences', 'clear', () => this.preferences.clear());

    this.on('SecureStorage', 'internalGetItem', ({ prefixedKey }) => ({
      data: this.keyStore.get(prefixedKey as string) ?? null,
    }));
    this.on(
      'SecureStorage',
      'internalSetItem',
      ({ prefixedKey, data }) => void this.keyStore.set(prefixedKey as string, data as string),
    );
    this.on('SecureStorage', 'internalRemoveItem', ({ prefixedKey }) => ({
      success: this.keyStore.delete(prefixedKey as string),
    }));
    const keysWith = (prefix: unknown) => [...this.keyStore.keys()].filter(key => key.startsWith(prefix as string));
    this.on('SecureStorage', 'internalGetPrefixedKeys', ({ prefix }) => ({ keys: keysWith(prefix) }));
    this.on('SecureStorage', 'internalClearItemsWithPrefix', ({ prefix }) =>
      keysWith(prefix).forEach(key => this.keyStore.delete(key)),
    );
  }

  private answerFiles(): void {
    const pathOf = ({ directory, path }: Record<string, unknown>) => `${directory}/${path}`;
    const uriOf = (options: Record<string, unknown>) => ({ uri: FILE_URI + pathOf(options) });
    this.on('Filesystem', 'getUri', uriOf);
    this.on('Filesystem', 'writeFile', options => {
      this.files.set(pathOf(options), Buffer.from(options['data'] as string, 'base64'));
      return uriOf(options);
    });
    this.on('Filesystem', 'deleteFile', options => void this.files.delete(pathOf(options)));
    const folderOf = (options: Record<string, unknown>) => pathOf(options).replace(/\/?$/, '/');
    const pathsIn = (folder: string) => [...this.files.keys()].filter(path => path.startsWith(folder));
    this.on('Filesystem', 'readdir', options => {
      const folder = folderOf(options);
      const entries = pathsIn(folder).map(path => path.slice(folder.length).split('/'));
      const types = new Map(entries.map(([name, ...rest]) => [name, rest.length > 0 ? 'directory' : 'file']));
      return { files: [...types].map(([name, type]) => ({ name, type })) };
    });
    this.on('Filesystem', 'rmdir', options => {
      const paths = pathsIn(folderOf(options));
      if (paths.length === 0) {
        throw new Error('The folder does not exist');
      }
      paths.forEach(path => this.files.delete(path));
    });
    this.on('FileOpener', 'open', ({ filePath, contentType }) => {
      const path = (filePath as string).replace(FILE_URI, '');
      const content = this.files.get(path);
      if (!content) {
        throw new Error('File not found');
      }
      this.openedFiles.push({ path, contentType, content });
    });
  }

  private answerPush(): void {
    this.on('PushNotifications', 'checkPermissions', () => ({ receive: this.pushPermission }));
    this.on('PushNotifications', 'requestPermissions', () => {
      this.pushPermission = this.pushPermission === 'prompt' ? this.pushAnswer : this.pushPermission;
      return { receive: this.pushPermission };
    });
    this.on('PushNotifications', 'register', () => {
      setTimeout(
        () => void this.emit('PushNotifications', 'registration', { value: this.pushToken }).catch(() => null),
      );
    });
  }
}

/** Runs in the page before the app does. */
function installBridge({ platform, methods }: { platform: string; methods: Record<string, string[]> }): void {
  type Callback = (event: unknown) => void;
  const listeners = new Map<string, { id: string; callback: Callback }[]>();
  /** A phone queues events that have no listener yet, such as the link that has started the app. */
  const waiting = new Map<string, unknown[]>();
  const page = window as never as Record<string, unknown> & {
    callPhone: (...args: unknown[]) => Promise<{ value?: unknown; failure?: { message: string; code?: string } }>;
  };

  page['CapacitorCustomPlatform'] = { name: platform, plugins: {} };
  page['Capacitor'] = {
    PluginHeaders: Object.entries(methods).map(([name, names]) => ({
      name,
      methods: [
        ...names.map(method => ({ name: method, rtype: 'promise' })),
        { name: 'addListener', rtype: 'callback' },
        { name: 'removeListener', rtype: 'callback' },
      ],
    })),
    nativePromise: async (plugin: string, method: string, options: unknown) => {
      const { value, failure } = await page.callPhone(plugin, method, options);
      if (failure) {
        throw Object.assign(new Error(failure.message), { code: failure.code });
      }
      return value;
    },
    nativeCallback: (
      plugin: string,
      method: string,
      options: { eventName: string; callbackId?: string },
      callback: Callback,
    ) => {
      const name = `${plugin}.${options.eventName}`;
      const known = listeners.get(name) ?? [];
      if (method === 'removeListener') {
        listeners.set(
          name,
          known.filter(({ id }) => id !== options.callbackId),
        );
        return Promise.resolve();
      }
      const id = `${name}.${Math.random()}`;
      listeners.set(name, [...known, { id, callback }]);
      waiting.get(name)?.forEach(callback);
      waiting.delete(name);
      return Promise.resolve(id);
    },
  };
  page['emitFromPhone'] = (name: string, event: unknown) => {
    const known = listeners.get(name) ?? [];
    known.forEach(({ callback }) => callback(event));
    if (known.length === 0) {
      waiting.set(name, [...(waiting.get(name) ?? []), event]);
    }
  };
}
