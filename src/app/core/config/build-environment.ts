import type { LoadChildrenCallback } from '@angular/router';
import type { FirebaseOptions } from 'firebase/app';

/** The settings that are fixed at build time. Everything else is configuration, which is loaded when the app starts. */
export interface BuildEnvironment {
  production: boolean;
  /** The configuration file that the app loads before its first screen. */
  runtimeConfig: string;
  firebaseConfig: FirebaseOptions;
  /** The host and port of a local database server. When this is not set, the real cloud database is read. */
  firebaseEmulator?: { host: string; port: number };
  /** Two or three letters with which the access code of the password screen begins. */
  accessCodePrefix: string;
  appInsightsConnectionString: string;
  googleTagManagerID: string;
  /** The address of the tag manager's script, without its query. */
  googleTagManagerUrl: string;
  /** A script to load instead of the real Google Maps script. */
  mapsScriptUrl?: string;
  /** Where a member finds a newer version of the app. */
  appStoreUrl: string;
  playStoreUrl: string;
  webSiteUrl: string;
  /** Enables the component gallery under "/gallery". Only the local build has it. */
  galleryRoutes?: LoadChildrenCallback;
}
