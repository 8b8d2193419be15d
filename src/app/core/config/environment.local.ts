import { LOCAL_ACCESS_CODE_PREFIX } from './access-code';
import type { BuildEnvironment } from './build-environment';

/**
 * The build that `npm start` serves. The stand-ins in `local/` replace every external service, on the app's own host.
 */
export const environment: BuildEnvironment = {
  production: false,
  runtimeConfig: 'assets/config/config.json',
  firebaseConfig: { projectId: 'velora-local', apiKey: 'local', appId: 'local' },
  firebaseEmulator: { host: location.hostname, port: Number(location.port) },
  accessCodePrefix: LOCAL_ACCESS_CODE_PREFIX,
  appInsightsConnectionString: `InstrumentationKey=00000000-0000-0000-0000-000000000000;IngestionEndpoint=${location.origin}/telemetry/`,
  googleTagManagerID: 'GTM-LOCAL',
  googleTagManagerUrl: `${location.origin}/tag-manager/gtm.js`,
  mapsScriptUrl: `${location.origin}/maps/api/js`,
  appStoreUrl: 'itms-apps://apps.apple.com/fr/app/id0000000000',
  playStoreUrl: 'https://play.google.com/store/apps/details?id=be.velora.app&hl=fr',
  webSiteUrl: 'https://www.velora.example/',
  galleryRoutes: () => import('../../gallery/gallery-routes').then(file => file.galleryRoutes),
};
