/** The two taps of a double tap may be this slow and this far apart. */
const DOUBLE_TAP_MS = 500;
const DOUBLE_TAP_PX = 40;
/** Nobody has read a new page in less time. */
const READING_MS = 750;
/** A page that takes longer has probably been given up, as by half a swipe. */
const LONGEST_ARRIVAL_MS = 3000;

/** For a page that shows another view in its own place: it dispatches this event once that view is drawn. */
export const VIEW_DID_CHANGE = 'viewDidChange';

/** Places of a page in which a tap can put another button under the finger: those marked, or the bars of a marked page. */
const REUSED_PLACES = '[data-single-tap=""], [data-single-tap="bars"] :is(ion-header, ion-footer)';

/** What sends stands here. On a new page, nobody can have read yet what it would send. */
const SENDING_PLACES = 'ion-footer, ion-buttons[slot="end"], [data-single-tap=""]';

/**
 * Swallows the second tap of a double tap where the first one has put something else under the finger: on the next page,
 * and in the places above. That tap could send to the fund what nobody has read.
 */
export function ignoreSecondTaps(root: EventTarget): void {
  /** The last tap that counted, so that a member who goes on tapping is soon heard again. */
  let first: { tap: MouseEvent; page: Element | null } | undefined;
  /** When the finger came down for the next click. A mouse has none. */
  let touchedAt = NaN;
  /** A slow phone shows the next page long after the first tap. Until it has come, this lies ahead. */
  let arrivedAt = -Infinity;

  const onClick = (event: Event) => {
    const tap = event as MouseEvent;
    const target = tap.target as Element;
    const page = target.closest('.ion-page');
    const isNextPage = !!first?.page && !!page && page !== first.page;
    // Who goes back several pages taps the same arrow again soon after each has come.
    const isInHeader = !!target.closest('ion-header');
    // An iPhone doesn't count taps: there the `detail` of each click is 1.
    const isCounted = isInHeader ? tap.detail === 2 : tap.detail > 1;
    const mustWait = !!target.closest(SENDING_PLACES);
    const isSecondTap =
      first && (isCounted || isQuickAndNear(first.tap, tap, touchedAt, mustWait ? arrivedAt : -Infinity));
    touchedAt = NaN;
    if (isSecondTap && (isNextPage || target.closest(REUSED_PLACES))) {
      tap.preventDefault();
      tap.stopImmediatePropagation();
    } else if (tap.detail > 0) {
      // The clicks of a keyboard or a script have no count, and no place either.
      first = { tap, page };
    }
  };
  const listen = (type: string, listener: (event: Event) => void) =>
    root.addEventListener(type, listener, { capture: true, passive: true });
  listen('touchstart', ({ timeStamp }) => (touchedAt = timeStamp));
  listen('ionViewWillEnter', () => (arrivedAt = Infinity));
  ['ionViewDidEnter', 'ionModalDidDismiss', VIEW_DID_CHANGE].forEach(type =>
    listen(type, ({ timeStamp }) => (arrivedAt = timeStamp)),
  );
  root.addEventListener('click', onClick, { capture: true });
}

function isQuickAndNear(first: MouseEvent, second: MouseEvent, touchedAt: number, arrivedAt: number): boolean {
  const wait = touchedAt - first.timeStamp;
  const distance = Math.hypot(second.clientX - first.clientX, second.clientY - first.clientY);
  return (
    distance < DOUBLE_TAP_PX &&
    (wait < DOUBLE_TAP_MS || (wait < LONGEST_ARRIVAL_MS && touchedAt - arrivedAt < READING_MS))
  );
}
