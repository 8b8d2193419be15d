import type { CapacitorConfig } from '@capacitor/cli';

const config: CapacitorConfig = {
  appId: 'be.velora.app',
  appName: 'Velora',
  webDir: 'dist/production/browser',
  // An older web view doesn't tell when the member closes the file chooser, and the app would wait for ever.
  android: { minWebViewVersion: 113 },
  // Our AppDelegate receives the notifications, because Capacitor would miss the one that starts the app.
  ios: { handleApplicationNotifications: false },
  // The page for an Android phone with an older web view. The iOS project leaves this setting out.
  server: { errorPath: 'update-web-view.html' },
  plugins: {
    // The app hides the splash screen itself, after about five seconds. The page for an old web view cannot call
    // plugins, so it relies on this time limit.
    // With a fade, Android 12 would end on white icons in the status bar, over a page that may be light.
    SplashScreen: { launchAutoHide: true, launchShowDuration: 10_000, launchFadeOutDuration: 0 },
    // A notification that arrives while the app is open shows like any other.
    PushNotifications: { presentationOptions: ['badge', 'sound', 'banner', 'list'] },
    // On Android this gives Ionic the sizes of the system bars, which it keeps the content clear of.
    SystemBars: { insetsHandling: 'css', initialViewportFitValueHint: 'cover' },
  },
};

export default config;
