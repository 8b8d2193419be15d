import { Capacitor } from '@capacitor/core';
import { environment } from '../config/environment';
import { Logger } from '../logging/logger';
import { withoutTrunkZero } from '../rules/without-trunk-zero';

/** Only a browser has a second window: "_blank" is a new tab. */
type WindowTarget = '_self' | '_blank';

const SAFE_ADDRESS = /^(https:\/\/|tel:|mailto:)/i;

/**
 * The only function that opens URLs outside the app: web pages, maps, calls (`phoneAddress`), mail (`mailAddress`) and
 * the app's store pages. A phone hands them to its browser, dialler or mail program.
 *
 * A URL may come from a gateway message or a database document. Older ones begin with "http:". Any other scheme, such as
 * "javascript:" or that of another app, is logged and not opened.
 */
export function openExternal(url: string, target: WindowTarget = '_self'): void {
  const address = isLocalStandIn(url) ? url : url.trim().replace(/^http:/i, 'https:');
  if (!isAllowed(address)) {
    Logger.error('openExternal - refused to open the address', address);
    return;
  }
  // A phone leaves the app's page where it is. An iPhone would refuse a new window that no tap opens at once.
  const opensTab = target === '_blank' && !Capacitor.isNativePlatform();
  window.open(address, opensTab ? target : '_self', opensTab ? 'noopener' : undefined);
}

export function phoneAddress(phoneNumber: string): string {
  return `tel:${withoutTrunkZero(phoneNumber.replace(/[^\d+]/g, ''))}`;
}

/** Lines of the body end with "\r\n". */
export function mailAddress(recipient: string, content: { subject?: string; body?: string } = {}): string {
  const encodedRecipient = recipient.split('@').map(encodeURIComponent).join('@');
  const fields = Object.entries(content).flatMap(([name, text]) => (text ? `${name}=${encodeURIComponent(text)}` : []));
  return `mailto:${encodedRecipient}${fields.length > 0 ? '?' : ''}${fields.join('&')}`;
}

function isAllowed(address: string): boolean {
  return SAFE_ADDRESS.test(address) || isStorePage(address) || isLocalStandIn(address);
}

function isStorePage(address: string): boolean {
  return address === environment.appStoreUrl || address === environment.playStoreUrl;
}

/** In the local build the stand-ins serve the external pages from the app's own host, over plain HTTP. */
function isLocalStandIn(address: string): boolean {
  return !environment.production && address.startsWith(`${location.origin}/`);
}
