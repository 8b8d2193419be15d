import type { CapacitorConfig } from '@capacitor/cli';

const config: CapacitorConfig = {
  appId: 'be.velora.app',
  appName: 'Velora',
  webDir: 'dist/production/browser',
  plugins: {
    // The app itself takes the picture away once it knows its first screen.
    SplashScreen: { launchAutoHide: false, backgroundColor: '#f5f2ef' },
  },
};

export default config;
