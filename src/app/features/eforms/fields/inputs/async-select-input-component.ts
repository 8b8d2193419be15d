import {
  Component,
  DestroyRef,
  type OnChanges,
  type SimpleChanges,
  type TemplateRef,
  booleanAttribute,
  inject,
  input,
  output,
} from '@angular/core';
import { type Observable, type Subscription, of, switchMap, take, timer } from 'rxjs';
import { Logger } from '@core/logging/logger';
import { DROP_DOWN_IMPORTS, DropDown } from './drop-down';

export interface AsyncDataResult<Item> {
  moreData?: boolean;
  data?: Item[];
}

export interface AsyncDataProvider<Item> {
  /** Pages are counted from 1. */
  provider: (page: number, pageSize: number, searchText: string) => Observable<AsyncDataResult<Item>>;
  computeLabel: (item: Item) => string | undefined;
  pageSize: number;
  itemTemplate?: TemplateRef<{ $implicit: Item }>;
  /** Gives 0 for two copies of the same value. */
  compare?: (one: Item | undefined, other: Item | undefined) => number;
}

const TYPING_PAUSE_MS = 500;
/** The next page is asked for when less than this part of the list's height is left to scroll. */
const NEAR_THE_END = 0.1;

/** A choice in a long list that lives on a server: it is searched as the member types, and read page by page. */
@Component({
  selector: 'app-async-select-input',
  imports: [DROP_DOWN_IMPORTS],
  templateUrl: './drop-down.html',
  styleUrl: './drop-down.scss',
})
export class AsyncSelectInputComponent<Item> extends DropDown<Item> implements OnChanges {
  readonly asyncDataProvider = input.required<AsyncDataProvider<Item>>();
  readonly popperHeight = input('150px');
  /** The list opens only for a typed text. */
  readonly toggleOnSearchOnly = input(true, { transform: booleanAttribute });
  readonly value = input<Item>();
  /** The chosen item; nothing when the member deletes the choice. */
  readonly valueChange = output<Item | undefined>();

  private storedValue?: Item;
  /** Every page of a search is asked with the text of its first page, whatever the box shows by then. */
  private searchedText = '';
  /** Raised when a page has arrived, so that a failed one is asked again. */
  private page = 1;
  private noMoreData = false;
  private request?: Subscription;

  constructor() {
    super();
    inject(DestroyRef).onDestroy(() => this.request?.unsubscribe());
  }

  ngOnChanges({ value }: SimpleChanges): void {
    if (value) {
      this.storedValue = this.value();
      const { compare } = this.asyncDataProvider();
      if (!compare || compare(value.previousValue, value.currentValue) !== 0) {
        this.init();
      }
    }
  }

  protected override get itemTemplate(): AsyncDataProvider<Item>['itemTemplate'] {
    return this.asyncDataProvider().itemTemplate;
  }

  protected labelOf(item: Item): string {
    return this.asyncDataProvider().computeLabel(item) ?? '';
  }

  protected onFocus(): void {
    this.emptyBox();
  }

  protected search(text: string, wait = TYPING_PAUSE_MS): void {
    this.searchedText = text;
    this.page = 1;
    this.noMoreData = false;
    this.matchingOptions.set([]);
    if (text === '' && this.toggleOnSearchOnly()) {
      this.collapse();
    } else {
      this.toggle();
      this.loadCurrentPage(wait);
    }
  }

  protected override onScroll({ scrollHeight, scrollTop, clientHeight }: HTMLElement): void {
    const isNearTheEnd = scrollHeight - scrollTop - clientHeight <= clientHeight * NEAR_THE_END;
    if (isNearTheEnd && !this.loading() && !this.noMoreData) {
      this.loadCurrentPage();
    }
  }

  protected report(item: Item | undefined): void {
    if (item !== this.storedValue) {
      this.storedValue = item;
      this.valueChange.emit(item);
    }
  }

  protected init(): void {
    this.searchValue = '';
    this.itemHoverValue = undefined;
    this.inputValue.set(this.storedValue ? this.labelOf(this.storedValue) : '');
  }

  protected onDeleteValue(): void {
    this.emptyBox();
    this.report(undefined);
  }

  protected override collapse(): void {
    super.collapse();
    this.request?.unsubscribe();
    this.loading.set(false);
  }

  private emptyBox(): void {
    this.inputValue.set('');
    this.searchValue = '';
    this.selectedIdx.set(-1);
    this.search('', 0);
  }

  private loadCurrentPage(wait = 0): void {
    const { provider, pageSize } = this.asyncDataProvider();
    this.request?.unsubscribe();
    this.loading.set(true);
    this.hasFailed.set(false);
    this.request = (wait ? timer(wait) : of(0))
      .pipe(
        switchMap(() => provider(this.page, pageSize, this.searchedText)),
        take(1),
      )
      .subscribe({
        next: result => this.addPage(result),
        error: (failure: unknown) => {
          Logger.failure('AsyncSelectInputComponent - loadCurrentPage() - error', failure);
          this.loading.set(false);
          this.hasFailed.set(true);
        },
      });
  }

  private addPage({ moreData, data }: AsyncDataResult<Item>): void {
    this.noMoreData = moreData == null ? this.noMoreData : !moreData;
    this.matchingOptions.update(items => [...items, ...(data ?? [])]);
    this.loading.set(false);
    if (this.page++ === 1) {
      // The list has grown, and may have left the screen.
      this.toggle();
    }
  }
}
