import type { LoadChildrenCallback } from '@angular/router';
import type { FirebaseOptions } from 'firebase/app';

/** What is fixed when the app is built. Everything else is configuration, read at the start. */
export interface BuildEnvironment {
  production: boolean;
  /** The configuration file that the app loads before its first screen. */
  runtimeConfig: string;
  firebaseConfig: FirebaseOptions;
  /** Host and port of a database of our own; without it the cloud database itself is read. */
  firebaseEmulator?: { host: string; port: number };
  /** Two or three letters with which the access code of the password screen begins. */
  accessCodePrefix: string;
  appInsightsConnectionString: string;
  googleTagManagerID: string;
  /** The address of the tag manager's script, without its query. */
  googleTagManagerUrl: string;
  /** Takes the place of the maps service's own script. */
  mapsScriptUrl?: string;
  /** Where a member finds a newer version of the app. */
  appStoreUrl: string;
  playStoreUrl: string;
  webSiteUrl: string;
  /** The pages under "/gallery" that show the building blocks; the local build alone has them. */
  galleryRoutes?: LoadChildrenCallback;
}
