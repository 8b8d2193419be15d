const CONTROLS = 'a, button, input, textarea, ion-button, ion-item, [tabindex]';
const TITLES = 'h1, [role="heading"][aria-level="1"]';

/**
 * After a page change, keyboards and screen readers go on at the title of the new page. On return to a page they go on
 * at what was tapped there last.
 *
 * Ionic's own `focusManagerPriority` would take every control that it returns to out of the keyboard's reach, and hide
 * its outline for good.
 */
export function moveFocusWithPages(root: Document): void {
  const tappedLast = new WeakMap<EventTarget, HTMLElement>();
  const titleObserver = new MutationObserver(() => focusTitle());
  let tapped: HTMLElement | null = null;
  let focusedBefore: Element | null = null;
  let page: HTMLElement;

  /** The new page, a layer above it or the member has moved the focus already. */
  function isFocusTaken(): boolean {
    return root.activeElement !== root.body && root.activeElement !== focusedBefore;
  }

  function focusTitle(): void {
    const title = [...page.querySelectorAll<HTMLElement>(TITLES)].find(isVisible);
    if (title && !isFocusTaken()) {
      title.tabIndex = -1;
      title.focus({ preventScroll: true });
    }
    if (title || isFocusTaken()) {
      titleObserver.disconnect();
    }
  }

  // Not the focused element: an iPhone gives a tapped button no focus. A tap by keyboard is a click as well.
  const onClick = ({ target }: Event) => (tapped = (target as Element).closest<HTMLElement>(CONTROLS));
  const onLeave = ({ target }: Event) => {
    titleObserver.disconnect();
    focusedBefore = root.activeElement;
    if (tapped && (target as Element).contains(tapped)) {
      tappedLast.set(target!, tapped);
    }
  };
  const onEnter = ({ target }: Event) => {
    page = target as HTMLElement;
    const control = tappedLast.get(page);
    if (control && isVisible(control) && !isFocusTaken()) {
      // The button that takes the focus is inside Ionic's element.
      (control.shadowRoot?.querySelector<HTMLElement>('button, a') ?? control).focus({ preventScroll: true });
    }
    // The title of a page that is still loading comes later.
    titleObserver.observe(page, { childList: true, subtree: true });
    focusTitle();
  };
  // Ionic's page events don't bubble, but they can be captured.
  root.addEventListener('click', onClick, { capture: true });
  root.addEventListener('ionViewWillLeave', onLeave, { capture: true });
  root.addEventListener('ionViewDidEnter', onEnter, { capture: true });
}

function isVisible(element: HTMLElement): boolean {
  return element.isConnected && element.offsetParent !== null;
}
