import type { BuildEnvironment } from './build-environment';

export const environment: BuildEnvironment = {
  production: true,
  runtimeConfig: 'assets/config/config.prod.json',
  firebaseConfig: {
    projectId: 'velora-members',
    apiKey: 'set-by-the-release',
    appId: '1:000000000000:web:0000000000000000',
  },
  accessCodePrefix: 'APP',
  appInsightsConnectionString: '',
  googleTagManagerID: 'GTM-VELORA',
  googleTagManagerUrl: 'https://www.googletagmanager.com/gtm.js',
  appStoreUrl: 'itms-apps://apps.apple.com/fr/app/id0000000000',
  playStoreUrl: 'https://play.google.com/store/apps/details?id=be.velora.app&hl=fr',
  webSiteUrl: 'https://www.velora.example/',
};
