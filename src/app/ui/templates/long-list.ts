import type { InfiniteScrollCustomEvent } from '@ionic/angular/standalone';

type Rows = unknown[] | undefined;

const LOWEST_ROW_PIXELS = 56;
/** More than the screen shows, however it is turned: the page has to scroll, or the rest would never come. */
const FIRST = Math.ceil(Math.max(screen.width, screen.height) / LOWEST_ROW_PIXELS) + 5;
/** So few that the page goes on answering while they come. */
const MORE = 20;

/**
 * The rows of a page that are drawn so far. All rows of a long list at once would take a simple phone a second, after each
 * typed letter too; so the rest follow while the member scrolls towards them. Track the drawn rows by their place: a search
 * then changes the texts of the rows that stand there, instead of building others.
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

  /** Those of one list that are drawn. */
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
