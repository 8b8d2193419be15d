import { NgTemplateOutlet } from '@angular/common';
import {
  Directive,
  type ElementRef,
  Injector,
  type Signal,
  type TemplateRef,
  afterNextRender,
  computed,
  inject,
  signal,
  viewChild,
} from '@angular/core';
import { IonSpinner } from '@ionic/angular/standalone';
import { PictoComponent } from '@ui/components/picto-component';
import { TextPipe } from '@ui/components/text-pipe';
import { BaseInput } from './base-input';
import { FieldBoxDirective } from './field-box-directive';
import { FieldShellComponent } from './field-shell-component';

/** What drop-down.html uses. */
export const DROP_DOWN_IMPORTS = [
  FieldBoxDirective,
  FieldShellComponent,
  IonSpinner,
  NgTemplateOutlet,
  PictoComponent,
  TextPipe,
] as const;

let dropDowns = 0;

/**
 * A text box with a list under it, drawn by drop-down.html. This class holds what the select and the search have in
 * common: the highlight, the keys, and what leaving the box chooses. They say where the items come from.
 */
@Directive()
export abstract class DropDown<Item> extends BaseInput {
  protected abstract readonly popperHeight: Signal<string>;

  protected readonly listId = `drop-down-${++dropDowns}`;
  protected readonly matchingOptions = signal<readonly Item[]>([]);
  protected readonly inputValue = signal('');
  /** The position of the highlighted item, or -1. */
  protected readonly selectedIdx = signal(-1);
  protected readonly loading = signal(false);
  protected readonly hasFailed = signal(false);
  protected readonly isListShown = computed(() => this.isSelectionListToggled() && !this.disabled());
  /** What was typed; empty again once the arrow keys have put a label into the box. */
  protected searchValue = '';
  /** The item under the pointer. */
  protected itemHoverValue?: Item;

  private readonly isSelectionListToggled = signal(false);
  private readonly box = viewChild.required<ElementRef<HTMLInputElement>>('box');
  private readonly popper = viewChild<ElementRef<HTMLElement>>('popper');
  private readonly list = viewChild<ElementRef<HTMLElement>>('list');
  private readonly injector = inject(Injector);

  protected abstract labelOf(item: Item): string;
  protected abstract onFocus(): void;
  protected abstract onDeleteValue(): void;
  protected abstract search(text: string): void;
  protected abstract report(item: Item): void;
  /** Puts the label of the current value back into the box. */
  protected abstract init(): void;

  protected get isClearable(): boolean {
    return this.inputValue() !== '';
  }

  /** Draws a row; without it a row shows the item's label. */
  protected get itemTemplate(): TemplateRef<{ $implicit: Item }> | undefined {
    return undefined;
  }

  protected get highlightedItem(): Item | undefined {
    return this.matchingOptions()[this.selectedIdx()];
  }

  protected onBoxClick(): void {
    // Only a list that opens without a search reacts to this.
  }

  protected onScroll(_list: HTMLElement): void {
    // Only a list that has further pages reacts to this.
  }

  protected onInput(text: string): void {
    this.inputValue.set(text);
    this.searchValue = text;
    this.selectedIdx.set(-1);
    this.itemHoverValue = undefined;
    this.search(text);
  }

  protected onArrow(step: 1 | -1, event: Event): void {
    event.preventDefault();
    const index = this.selectedIdx() + step;
    if (index >= 0 && index < this.matchingOptions().length) {
      this.highlight(this.matchingOptions()[index]);
      this.itemHoverValue = undefined;
      this.toggle();
    }
  }

  protected onEnter(): void {
    const item = this.highlightedItem ?? (this.searchValue ? this.matchingOptions()[0] : undefined);
    if (item) {
      this.onSelect(item);
    }
  }

  protected onEscape(): void {
    this.collapse();
    this.selectedIdx.set(-1);
    this.init();
  }

  protected onBlur(): void {
    const item = this.matchingOptions().find(one => one === this.itemHoverValue) ?? this.highlightedItem;
    if (item && this.isSelectionListToggled()) {
      this.onSelect(item);
    } else {
      this.onEscape();
    }
  }

  /** Leaving the box makes the choice, and puts a phone's keyboard away. */
  protected onItemClick(item: Item): void {
    this.itemHoverValue = item;
    this.box().nativeElement.blur();
    if (this.isSelectionListToggled()) {
      this.onSelect(item);
    }
  }

  protected onSelect(item: Item): void {
    this.collapse();
    this.highlight(item);
    this.report(item);
  }

  /** Opens the list, or keeps it open, and scrolls to the highlighted item. Only `collapse` closes it. */
  protected toggle(): void {
    this.isSelectionListToggled.set(true);
    afterNextRender(() => this.scrollToSelectedItem(), { injector: this.injector });
  }

  protected collapse(): void {
    this.isSelectionListToggled.set(false);
    this.itemHoverValue = undefined;
  }

  private highlight(item: Item): void {
    this.selectedIdx.set(this.matchingOptions().indexOf(item));
    this.inputValue.set(this.labelOf(item));
    this.searchValue = '';
  }

  private scrollToSelectedItem(): void {
    this.popper()?.nativeElement.scrollIntoView({ block: 'nearest' });
    const list = this.list()?.nativeElement;
    const row = list?.querySelector<HTMLElement>(`[optionsindex="${this.selectedIdx()}"]`);
    if (list && row) {
      list.scrollTop = row.offsetTop;
    }
  }
}
