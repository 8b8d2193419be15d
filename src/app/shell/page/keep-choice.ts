import type { BasePage } from './base-page';
import { injectVisits } from './page-visits';

/** Something that the app holds only once, and that one page sets for the next: the selected member, or the flow. */
export interface SharedChoice<T> {
  get: () => T;
  set: (choice: T) => void;
  /** Without it, choices are compared as they are. */
  identify?: (choice: T) => unknown;
}

/**
 * Keeps a shared choice in step with a page that stays alive under others, which may choose something else.
 *
 * | the member arrives on the page                      | what happens                                  |
 * | by going back                                       | the page's own choice holds again             |
 * | by a tap or a link that has just chosen another one | `showChosen` runs: the page is now about that |
 *
 * Call it in the constructor.
 */
export function keepChoice<T>(page: BasePage, choice: SharedChoice<T>, showChosen?: () => void): void {
  const { arrivals, departures } = injectVisits(page);
  const { identify = (value: T) => value } = choice;
  const isChosen = (value: T) => identify(value) === identify(choice.get());
  let own = choice.get();
  let ofLastPage = own;

  departures.subscribe(() => (ofLastPage = choice.get()));
  arrivals.subscribe(() => {
    if (!isChosen(own) && isChosen(ofLastPage)) {
      choice.set(own);
    } else if (!isChosen(own)) {
      showChosen?.();
    }
    own = ofLastPage = choice.get();
  });
}
