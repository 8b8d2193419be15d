import type { CapacitorConfig } from '@capacitor/cli';

const config: CapacitorConfig = {
  appId: 'be.velora.app',
  appName: 'Velora',
  webDir: 'dist/production/browser',
  android: { minWebViewVersion: 111 },
  server: { errorPath: 'update-web-view.html' },
  plugins: {
    // The app hides the splash screen itself, after about five seconds. The page for an old web view cannot call
    // plugins, so it relies on this time limit.
    SplashScreen: { launchAutoHide: true, launchShowDuration: 10_000 },
    // On Android this gives Ionic the sizes of the system bars, which it keeps the content clear of.
    SystemBars: { insetsHandling: 'css', initialViewportFitValueHint: 'cover' },
  },
};

export default config;
