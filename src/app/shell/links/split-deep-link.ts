import type { KeloCoreModuleConfig } from '@core/config/kelo-core-module-config';

/**
 * The path segments of a link, without what names the portal. Links come from the portal's web addresses, from the
 * app's own scheme and, while developing, from a portal on the developer's machine.
 */
export function splitDeepLink(link: string, configuration: KeloCoreModuleConfig): string[] {
  if (!link) {
    return [];
  }
  const prefixes = [
    configuration.NOTIFICATION_URL_LINK_ORIGIN_OLD,
    configuration.NOTIFICATION_URL_LINK_ORIGIN_ACC_OLD,
    configuration.NOTIFICATION_URL_LINK_ORIGIN,
    configuration.NOTIFICATION_URL_LINK_ORIGIN_ACC,
    'http://localhost:4200/FR/',
    'http://localhost:4200/fr/',
    '/FR/',
    '/fr/',
  ];
  return prefixes
    .reduce((rest, prefix) => rest.replace(prefix, ''), link)
    .replace(/^\//, '')
    .split('/');
}
