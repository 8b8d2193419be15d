import { environment } from '../config/environment';
import { Logger } from '../logging/logger';
import { withoutTrunkZero } from '../rules/without-trunk-zero';

/** "_self" is the app's own window. "_blank" is a new window, which on a phone is the system's browser. */
type WindowTarget = '_self' | '_blank';

const SAFE_ADDRESS = /^(https:\/\/|tel:|mailto:)/i;

/**
 * The only function that opens URLs outside the app: web pages, maps, calls (`phoneAddress`), mail (`mailAddress`) and
 * the app's store pages. A phone hands them to its browser, dialler or mail program.
 *
 * A URL may come from a gateway message or a database document. Any other scheme, such as "javascript:" or that of
 * another app, is therefore logged and not opened.
 */
export function openExternal(address: string, target: WindowTarget = '_self'): void {
  if (!isAllowed(address)) {
    Logger.error('openExternal - refused to open the address', address);
    return;
  }
  window.open(address, target, target === '_blank' ? 'noopener' : undefined);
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
