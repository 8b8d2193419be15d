import type { InfiniteScrollCustomEvent } from '@ionic/angular/standalone';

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

  /** Gets all rows of the page: the lists of its groups, in their order. */
  constructor(private readonly lists: () => (unknown[] | undefined)[]) {}

  /** Those of one list that are drawn. */
  drawn<Row>(rows: Row[] | undefined): Row[] {
    const lists = this.lists();
    const room = this.limit - count(lists.slice(0, lists.indexOf(rows)));
    return rows?.slice(0, Math.max(0, room)) ?? [];
  }

  isWhole(): boolean {
    return count(this.lists()) <= this.limit;
  }

  grow(event: Event): void {
    this.limit += MORE;
    void (event as InfiniteScrollCustomEvent).target.complete();
  }

  restart(): void {
    this.limit = FIRST;
  }
}

function count(lists: (unknown[] | undefined)[]): number {
  return lists.reduce((sum, rows) => sum + (rows?.length ?? 0), 0);
}
