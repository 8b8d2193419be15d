import { readFileSync } from 'node:fs';
import capacitor from '../../capacitor.config';
import manifest from '../../package.json' with { type: 'json' };
import configuration from '../../public/assets/config/config.prod.json' with { type: 'json' };
import { smallPauseSeconds } from '../../src/app/shell/lock/break-timer';

const portal = new URL(configuration.NOTIFICATION_URL_LINK_ORIGIN_OLD);
const [major, minor, patch] = manifest.version.split('.').map(Number);

/** What the native projects must know of the app. A file in `native/`, or its path, names one of these as `{{scheme}}`. */
export const FACTS = {
  name: capacitor.appName!,
  appId: capacitor.appId!,
  packageFolder: capacitor.appId!.replaceAll('.', '/'),
  version: manifest.version,
  /** The stores want a whole number that grows with each release: 7.2.0 gives 70200. */
  buildNumber: String(major * 10_000 + minor * 100 + patch),
  scheme: new URL(configuration.NOTIFICATION_URL_LINK_ORIGIN).protocol.replace(':', ''),
  portalHost: portal.host,
  portalPath: portal.pathname,
  smallPauseSeconds: String(smallPauseSeconds),
};

export type Theme = 'light' | 'dark';

/** A colour of the app's own theme. */
export function colour(name: 'page' | 'card' | 'primary' | 'accent', theme: Theme): string {
  const [, light, dark] = new RegExp(`^ +${name}: +\\((#\\w+), (#\\w+)\\)`, 'm').exec(read('src/theme/look.scss'))!;
  return theme === 'light' ? light : dark;
}

/** The two leaves of the mark, as path data in a square of `MARK_SIZE`: first the red one, then the blue one. */
export const MARK_LEAVES = [
  ...read('public/assets/logos/icon_velora_logo_onboarding.svg').matchAll(/ d="([^"]+)"/g),
].map(([, path]) => path);
export const MARK_SIZE = 48;

function read(file: string): string {
  return readFileSync(file, 'utf8');
}
