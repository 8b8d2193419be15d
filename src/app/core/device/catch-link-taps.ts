import { openExternal } from './open-external';

/**
 * Hands every tapped link to `openExternal`. Texts from the gateway and the cloud database may hold links, which the
 * sanitiser keeps. Followed by the web view itself, they would replace the app or restart it on any route.
 */
export function catchLinkTaps(root: EventTarget): void {
  // The capture phase comes before any component can stop the event.
  root.addEventListener('click', openTappedLink, { capture: true });
}

function openTappedLink(event: Event): void {
  const link = event.target instanceof Element ? event.target.closest('a[href], area[href]') : null;
  if (!link) {
    return;
  }
  event.preventDefault();
  // The attribute as written, so that a relative address is refused.
  const address = link.getAttribute('href')!;
  openExternal(address, /^\s*http/i.test(address) ? '_blank' : '_self');
}
