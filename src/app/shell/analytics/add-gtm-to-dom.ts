declare global {
  interface Window {
    /** The tag manager reads this list. */
    dataLayer?: Record<string, unknown>[];
  }
}

export function dataLayer(): Record<string, unknown>[] {
  return (window.dataLayer ??= []);
}

/**
 * The tag manager's published snippet, step by step: the app's content security policy runs no script that stands in the
 * page itself.
 */
export function addGtmToDom(scriptUrl: string, containerId: string): void {
  dataLayer().push({ 'gtm.start': Date.now(), event: 'gtm.js' });

  const script = document.createElement('script');
  script.async = true;
  script.src = addressOf('gtm.js', scriptUrl, containerId);
  document.head.prepend(script);

  const withoutScripts = document.createElement('noscript');
  const frame = document.createElement('iframe');
  Object.assign(frame, { src: addressOf('ns.html', scriptUrl, containerId), width: '0', height: '0', hidden: true });
  withoutScripts.textContent = frame.outerHTML;
  document.body.append(withoutScripts);
}

function addressOf(file: string, scriptUrl: string, containerId: string): string {
  const address = new URL(file, scriptUrl);
  address.searchParams.set('id', containerId);
  return address.href;
}
