import type { InfiniteScrollCustomEvent } from '@ionic/angular/standalone';

type Rows = unknown[] | undefined;

const LOWEST_ROW_PIXELS = 56;
/** The first batch overfills the screen in any orientation, because only scrolling loads the next batch. */
const FIRST = Math.ceil(Math.max(screen.width, screen.height) / LOWEST_ROW_PIXELS) + 5;
/** Later batches are small, so that the page stays responsive while they render. */
const MORE = 20;

/**
 * Renders a long list in batches as the member scrolls. Rendering all rows at once would take a second on a slow phone,
 * also after each letter typed in a search. Track the rows by `$index`, so that Angular updates the existing rows after
 * a search instead of creating new ones.
 */
export class LongList {
  private limit = FIRST;

  /** `groups` returns, for each group of the page in order, its lists of rows. */
  constructor(private readonly groups: () => Rows[][]) {}

  /** The groups up to the last drawn row. A later group would show its heading with nothing under it. */
  drawnGroups<Group>(groups: Group[] | undefined): Group[] {
    let rowsSoFar = 0;
    const last = this.groups().findIndex(lists => (rowsSoFar += count(lists)) >= this.limit);
    return (this.isWhole() ? groups : groups?.slice(0, last + 1)) ?? [];
  }

  /** Returns the rows of one list that are drawn so far. */
  drawn<Row>(rows: Row[] | undefined): Row[] {
    const lists = this.groups().flat();
    const room = this.limit - count(lists.slice(0, lists.indexOf(rows)));
    return rows?.slice(0, Math.max(0, room)) ?? [];
  }

  isWhole(): boolean {
    return count(this.groups().flat()) <= this.limit;
  }

  grow(event: Event): void {
    this.limit += MORE;
    void (event as InfiniteScrollCustomEvent).target.complete();
  }

  restart(): void {
    this.limit = FIRST;
  }
}

function count(lists: Rows[]): number {
  return lists.reduce((sum, rows) => sum + (rows?.length ?? 0), 0);
}
