/** Text fields are missing, because the focus would open the phone's keyboard. */
const CONTROLS = 'a, button, [type="radio"], [type="checkbox"], ion-button, ion-item, [tabindex]';
/** A page or a dialog without a title in its header begins with a large one. */
const TITLES = 'h1, [role="heading"][aria-level="1"], .C05AA';

/**
 * After a page change, keyboards and screen readers go on at the title of the new page. On return to a page they go on
 * at what was tapped there last.
 *
 * Ionic's own `focusManagerPriority` would take every control that it returns to out of the keyboard's reach, and hide
 * its outline for good.
 */
export function moveFocusWithPages(root: Document): void {
  const tappedLast = new WeakMap<EventTarget, HTMLElement | null>();
  const titleObserver = new MutationObserver(() => focusTitle());
  let tapped: HTMLElement | null = null;
  let page: HTMLElement;

  /**
   * The new page or a layer above it has the focus already. It is of no use in the page that was left, or in the frame
   * around both: an iPhone gives it there when a button of a modal step is tapped.
   */
  function isFocusTaken(): boolean {
    const { activeElement } = root;
    return (
      !activeElement?.contains(page) && (page.contains(activeElement) || !page.parentElement?.contains(activeElement))
    );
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

  const onUse = (event: Event) => {
    // Whoever has begun to use the page is not called back to a title that comes late.
    titleObserver.disconnect();
    const { type, key } = event as KeyboardEvent;
    // An Android phone reports the letters of its own keyboard as keys.
    const isTyping = type === 'keydown' && key !== 'Tab' && root.activeElement?.matches('input, textarea');
    if (!isTyping) {
      // An iPhone takes every script for a keyboard, and would outline what gets the focus here after a finger's tap.
      root.documentElement.classList.toggle('by-pointer', type === 'pointerdown');
    }
  };
  // Not the focused element: an iPhone gives a tapped button no focus. A tap by keyboard is a click as well.
  const onClick = ({ target }: Event) => (tapped = target as HTMLElement);
  const onLeave = ({ target }: Event) => {
    titleObserver.disconnect();
    if (tapped && (target as Element).contains(tapped)) {
      tappedLast.set(target!, tapped.closest<HTMLElement>(CONTROLS));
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
  /** A key that is held on "Retour" would press what gets the focus on the page below, and open this page again. */
  const onHeldKey = (event: KeyboardEvent) => {
    if (event.repeat && event.key === 'Enter' && !(event.target as Element).matches('textarea')) {
      event.preventDefault();
      event.stopPropagation();
    }
  };
  root.addEventListener('pointerdown', onUse, { capture: true });
  root.addEventListener('keydown', onUse, { capture: true });
  root.addEventListener('keydown', onHeldKey, { capture: true });
  root.addEventListener('click', onClick, { capture: true });
  // Ionic's page events don't bubble, but they can be captured.
  root.addEventListener('ionViewWillLeave', onLeave, { capture: true });
  root.addEventListener('ionViewDidEnter', onEnter, { capture: true });
}

function isVisible(element: HTMLElement): boolean {
  return element.isConnected && element.offsetParent !== null;
}
