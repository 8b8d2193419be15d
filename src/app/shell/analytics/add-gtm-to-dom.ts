declare global {
  interface Window {
    /** The tag manager reads this list. */
    dataLayer?: Record<string, unknown>[];
  }
}

const HOST_ID = 'tag-manager';
const HOST_PAGE = 'assets/tag-manager.html';

export function dataLayer(): Record<string, unknown>[] {
  return (window.dataLayer ??= []);
}

/**
 * The tag manager's published snippet, step by step: the app's content security policy runs no script that stands in the
 * page itself. A script cannot be stopped once it runs, so the container gets a frame of its own, which shares the
 * app's data layer.
 */
export function addGtmToDom(scriptUrl: string, containerId: string): void {
  if (document.getElementById(HOST_ID)) {
    return;
  }
  dataLayer().push({ 'gtm.start': Date.now(), event: 'gtm.js' });

  const frame = hiddenFrame(HOST_PAGE);
  frame.addEventListener('load', () =>
    startContainer(frame.contentWindow!, addressOf('gtm.js', scriptUrl, containerId)),
  );

  const withoutScripts = document.createElement('noscript');
  withoutScripts.textContent = hiddenFrame(addressOf('ns.html', scriptUrl, containerId)).outerHTML;

  const host = Object.assign(document.createElement('div'), { id: HOST_ID, hidden: true });
  host.append(frame, withoutScripts);
  document.body.append(host);
}

/** Ends the container, with its timers and listeners, and erases what it has kept. */
export function removeGtmFromDom(): void {
  document.getElementById(HOST_ID)?.remove();
  delete window.dataLayer;
  // The app sets no cookie of its own.
  for (const cookie of document.cookie.split('; ').filter(Boolean)) {
    document.cookie = `${cookie.split('=')[0]}=; path=/; max-age=0`;
  }
}

function startContainer(frameWindow: Window, src: string): void {
  frameWindow.dataLayer = dataLayer();
  frameWindow.document.head.append(Object.assign(frameWindow.document.createElement('script'), { async: true, src }));
}

function hiddenFrame(src: string): HTMLIFrameElement {
  return Object.assign(document.createElement('iframe'), { src, width: '0', height: '0', hidden: true });
}

function addressOf(file: string, scriptUrl: string, containerId: string): string {
  const address = new URL(file, scriptUrl);
  address.searchParams.set('id', containerId);
  return address.href;
}
