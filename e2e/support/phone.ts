import { readFileSync } from 'node:fs';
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

/** The script by which a web view talks to the phone. Both systems have the same. */
const BRIDGE = 'node_modules/@capacitor/android/capacitor/src/main/assets/native-bridge.js';

/** The events that wait for a listener, such as the link that has started the app. All others are lost without one. */
const RETAINED_EVENTS = {
  android: [
    'App.appUrlOpen',
    'PushNotifications.pushNotificationActionPerformed',
    'PushNotifications.registration',
    'PushNotifications.registrationError',
  ],
  ios: ['App.appUrlOpen', 'PushNotifications.pushNotificationActionPerformed'],
};

/** Until these calls are answered, another screen lies over the app. On Android, the app is paused meanwhile. */
const COVERING_CALLS = {
  android: [
    'BiometricAuthNative.internalAuthenticate',
    'Camera.getPhoto',
    'NativeSettings.open',
    'PushNotifications.requestPermissions',
  ],
  ios: ['Camera.getPhoto', 'FileOpener.open'],
};

const FILE_URI = 'file:///';

/** The URLs of the gateway and of the cloud database. */
const OUTSIDE = /\/gateway|runQuery/;

type Plugin = keyof typeof METHODS;

/**
 * Plays the native side of Capacitor in Chromium, so that the app behaves as an installed app and all its code that
 * depends on the device runs for real. The answers and events are those of the installed plugins' sources. What the phone
 * keeps (`preferences`, `keyStore`, `files`) outlives a restart of the app.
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
  private coveringCalls = 0;
  private isMemberAway = false;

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
      throw Object.assign(new Error('An OS error occurred (IOException)'), { code: 'osError' });
    });
  }

  async install(): Promise<void> {
    await this.page.exposeFunction(
      'callPhone',
      (plugin: Plugin, method: string, options: Record<string, unknown> = {}) =>
        this.covers(plugin, method)
          ? this.coverPage(() => this.answer(plugin, method, options))
          : this.answer(plugin, method, options),
    );
    const nativeSide = JSON.stringify({ platform: this.platform, retained: RETAINED_EVENTS[this.platform] });
    await this.page.addInitScript(
      [
        `(${playNativeSide})(${nativeSide});`,
        readFileSync(BRIDGE, 'utf8'),
        `(${announcePlugins})(${JSON.stringify(METHODS)});`,
      ].join('\n'),
    );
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

  async pause(): Promise<void> {
    this.isMemberAway = true;
    await this.report('pause');
  }

  async resume(): Promise<void> {
    this.isMemberAway = false;
    await this.report('resume');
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

  private async answer(plugin: Plugin, method: string, options: Record<string, unknown>): Promise<object> {
    this.calls.push({ plugin, method, options });
    try {
      return { success: true, data: await this.answers.get(`${plugin}.${method}`)?.(options) };
    } catch (failure) {
      const { message, code } = failure as Error & { code?: string };
      return { success: false, error: { message, code } };
    }
  }

  private covers(plugin: Plugin, method: string): boolean {
    const isAllowedAlready = plugin === 'PushNotifications' && this.pushPermission === 'granted';
    return COVERING_CALLS[this.platform].includes(`${plugin}.${method}`) && !isAllowedAlready;
  }

  /** An Android phone gives the app the answer first, and tells only then that the member is back. */
  private async coverPage(ask: () => Promise<object>): Promise<object> {
    const isReturning = () => this.platform === 'android' && !this.isMemberAway;
    await (isReturning() && this.report('pause'));
    this.coveringCalls++;
    const answer = await ask();
    this.coveringCalls--;
    return { ...answer, isReturn: isReturning() };
  }

  /** The App plugin reports it, and then the document, but not on an iPhone whose page is covered. */
  private async report(event: 'pause' | 'resume'): Promise<void> {
    const isCovered = this.coveringCalls > 0;
    // A covered Android app is paused already, and stays so until the call is answered.
    if (!isCovered || this.platform === 'ios') {
      await this.page.evaluate(
        ([name, isInDocument]) =>
          (window as never as { reportFromPhone: (...args: unknown[]) => void }).reportFromPhone(name, isInDocument),
        [event, !isCovered] as const,
      );
    }
  }

  private answerDevice(): void {
    this.on('Device', 'getId', () => ({ identifier: this.identifier }));
    this.on('Device', 'getInfo', () => ({
      model: 'Test phone',
      platform: this.platform,
      operatingSystem: this.platform,
      osVersion: this.platform === 'ios' ? '17.2' : '14',
      webViewVersion: this.platform === 'ios' ? '17.2' : '140.0.7339.51',
      iOSVersion: this.platform === 'ios' ? 170200 : undefined,
      androidSDKVersion: this.platform === 'android' ? 34 : undefined,
      manufacturer: 'Test',
      isVirtual: false,
    }));
    this.on('App', 'getInfo', () => ({ name: 'Velora', id: 'be.velora.app', build: '1', version: this.appVersion }));
    this.on('App', 'exitApp', () => {
      if (this.platform === 'ios') {
        throw Object.assign(new Error('not implemented'), { code: 'UNIMPLEMENTED' });
      }
    });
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
    const refuseMissing = (isFound: boolean, method: string, { path }: Record<string, unknown>) => {
      if (!isFound) {
        const message = `'${method}' failed because file at '${path}' does not exist.`;
        throw Object.assign(new Error(message), { code: 'OS-PLUG-FILE-0008' });
      }
    };
    this.on('Filesystem', 'deleteFile', options =>
      refuseMissing(this.files.delete(pathOf(options)), 'deleteFile', options),
    );
    const folderOf = (options: Record<string, unknown>) => pathOf(options).replace(/\/?$/, '/');
    const pathsIn = (folder: string) => [...this.files.keys()].filter(path => path.startsWith(folder));
    this.on('Filesystem', 'readdir', options => {
      const folder = folderOf(options);
      refuseMissing(!options['path'] || pathsIn(folder).length > 0, 'readdir', options);
      const entries = pathsIn(folder).map(path => path.slice(folder.length).split('/'));
      const types = new Map(entries.map(([name, ...rest]) => [name, rest.length > 0 ? 'directory' : 'file']));
      return { files: [...types].map(([name, type]) => ({ name, type })) };
    });
    this.on('Filesystem', 'rmdir', options => {
      const paths = pathsIn(folderOf(options));
      refuseMissing(paths.length > 0, 'rmdir', options);
      paths.forEach(path => this.files.delete(path));
    });
    this.on('FileOpener', 'open', ({ filePath, contentType }) => {
      const path = (filePath as string).replace(FILE_URI, '');
      const content = this.files.get(path);
      if (!content) {
        throw Object.assign(new Error('File not found'), { code: '9' });
      }
      this.openedFiles.push({ path, contentType, content });
      // An iPhone answers only when the member closes the PDF, which no test does.
      return this.platform === 'ios' && new Promise(() => {});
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

/** Runs in the page before Capacitor's own bridge, which finds here what the system gives it to talk to the phone. */
function playNativeSide({ platform, retained }: { platform: string; retained: string[] }): void {
  interface Call {
    callbackId: string;
    pluginId: string;
    methodName: string;
    options: { eventName: string; callbackId?: string };
  }
  const listeners = new Map<string, Call[]>();
  const waiting = new Map<string, unknown[]>();
  const page = window as never as Record<string, unknown> & {
    Capacitor: { fromNative(result: object): void; triggerEvent(event: string, target: string): void };
    callPhone: (...args: unknown[]) => Promise<{ isReturn?: boolean }>;
    emitFromPhone: (name: string, data?: unknown) => void;
    reportFromPhone: (event: string, isInDocument: boolean) => void;
  };
  const reply = ({ callbackId, pluginId, methodName }: Call, result: object) =>
    page.Capacitor.fromNative({ callbackId, pluginId, methodName, ...result });

  page.emitFromPhone = (name, data) => {
    const known = listeners.get(name) ?? [];
    known.forEach(listener => reply(listener, { success: true, data, save: true }));
    if (known.length === 0 && retained.includes(name)) {
      waiting.set(name, [...(waiting.get(name) ?? []), data]);
    }
  };

  page.reportFromPhone = (event, isInDocument) => {
    page.emitFromPhone(`App.${event}`);
    if (isInDocument) {
      page.Capacitor.triggerEvent(event, 'document');
    }
  };

  const receive = async (call: Call) => {
    const { pluginId, methodName, options } = call;
    const name = `${pluginId}.${options?.eventName}`;
    const known = listeners.get(name) ?? [];
    if (methodName === 'addListener') {
      listeners.set(name, [...known, call]);
      const events = waiting.get(name) ?? [];
      waiting.delete(name);
      events.forEach(data => reply(call, { success: true, data, save: true }));
    } else if (methodName === 'removeListener') {
      listeners.set(
        name,
        known.filter(({ callbackId }) => callbackId !== options.callbackId),
      );
    } else if (pluginId && pluginId !== 'Console') {
      const { isReturn, ...answer } = await page.callPhone(pluginId, methodName, options);
      reply(call, answer);
      if (isReturn) {
        page.reportFromPhone('resume', true);
      }
    }
  };
  if (platform === 'android') {
    page['androidBridge'] = { postMessage: (message: string) => void receive(JSON.parse(message)) };
  } else {
    page['webkit'] = { messageHandlers: { bridge: { postMessage: (call: Call) => void receive(call) } } };
  }
  (page as Record<string, unknown>)['Capacitor'] = { Plugins: {} };
}

/** Runs in the page between Capacitor's bridge and the app. */
function announcePlugins(methods: Record<string, readonly string[]>): void {
  const { Capacitor } = window as never as {
    Capacitor: {
      PluginHeaders: object[];
      Plugins: Record<string, object>;
      addListener(plugin: string, event: string, callback: () => void): void;
    };
  };
  Capacitor.PluginHeaders = Object.entries(methods).map(([name, names]) => {
    Capacitor.Plugins[name] = {
      addListener: (event: string, callback: () => void) => Capacitor.addListener(name, event, callback),
    };
    return {
      name,
      methods: [
        ...names.map(method => ({ name: method, rtype: 'promise' })),
        { name: 'addListener', rtype: 'callback' },
        { name: 'removeListener', rtype: 'callback' },
      ],
    };
  });
}
