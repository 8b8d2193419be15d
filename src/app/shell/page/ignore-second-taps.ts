/** The two taps of a double tap may be this slow and this far apart. Nobody has read a new page in less time. */
const DOUBLE_TAP_MS = 500;
const DOUBLE_TAP_PX = 40;

/** Where a tap can put another button in the same place although the page stays, as between the sections of a form. */
const REUSED_PLACES = 'ion-header, ion-footer, [data-single-tap]';

/**
 * Swallows the second tap of a double tap where the first one has put something else under the finger: on the next page,
 * and in the places above. That tap could send to the fund what nobody has read.
 */
export function ignoreSecondTaps(root: EventTarget): void {
  /** The last tap that counted, so that a member who goes on tapping is soon heard again. */
  let first: { tap: MouseEvent; page: Element | null } | undefined;
  /** When the finger came down for the next click. A mouse has none. */
  let touchedAt = NaN;

  const onTouch = ({ timeStamp }: Event) => (touchedAt = timeStamp);
  const onClick = (event: Event) => {
    const tap = event as MouseEvent;
    const target = tap.target as Element;
    const page = target.closest('.ion-page');
    // An iPhone doesn't count taps: there the `detail` of each click is 1.
    const isSecondTap = first && (tap.detail > 1 || isQuickAndNear(first.tap, tap, touchedAt));
    touchedAt = NaN;
    if (isSecondTap && (page !== first?.page || target.closest(REUSED_PLACES))) {
      tap.preventDefault();
      tap.stopImmediatePropagation();
    } else if (tap.detail > 0) {
      // The clicks of a keyboard or a script have no count, and no place either.
      first = { tap, page };
    }
  };
  root.addEventListener('touchstart', onTouch, { capture: true, passive: true });
  root.addEventListener('click', onClick, { capture: true });
}

function isQuickAndNear(first: MouseEvent, second: MouseEvent, touchedAt: number): boolean {
  const distance = Math.hypot(second.clientX - first.clientX, second.clientY - first.clientY);
  return touchedAt - first.timeStamp < DOUBLE_TAP_MS && distance < DOUBLE_TAP_PX;
}
