import { Component, type OnChanges, type SimpleChanges, input, output, signal } from '@angular/core';
import { normaliseForSearch } from '@core/rules/normalise-for-search';
import type { FieldOption } from '../../data/field-options';
import { DROP_DOWN_IMPORTS, DropDown } from './drop-down';

export interface SelectInputOption extends FieldOption {
  /** The cross falls back to this option. */
  isDefault?: boolean;
}

/** A choice among given options, which typing narrows down. An option without a label is never listed. */
@Component({
  selector: 'app-select-input',
  imports: [DROP_DOWN_IMPORTS],
  templateUrl: './drop-down.html',
  styleUrl: './drop-down.scss',
})
export class SelectInputComponent extends DropDown<SelectInputOption> implements OnChanges {
  readonly options = input<readonly SelectInputOption[]>([]);
  readonly value = input<unknown>();
  /** The value of the chosen option; nothing when the member deletes the choice. */
  readonly valueChange = output<unknown>();

  protected readonly popperHeight = signal('9.375rem');

  ngOnChanges(changes: SimpleChanges): void {
    if (changes['value'] || changes['options']) {
      this.init();
    }
  }

  protected override get isClearable(): boolean {
    return super.isClearable && !this.isDefaultValue;
  }

  private get isDefaultValue(): boolean {
    return !!this.highlightedItem?.isDefault;
  }

  protected labelOf({ label }: SelectInputOption): string {
    return label;
  }

  protected onFocus(): void {
    this.toggle();
  }

  protected override onBoxClick(): void {
    this.toggle();
  }

  protected search(text: string): void {
    this.computeMatchingOptions(text);
    this.toggle();
  }

  protected report({ value }: SelectInputOption): void {
    if (value !== this.value()) {
      this.valueChange.emit(value);
    }
  }

  protected init(): void {
    this.searchValue = '';
    this.itemHoverValue = undefined;
    this.computeMatchingOptions('');
    this.selectedIdx.set(this.matchingOptions().findIndex(({ value }) => value === this.value()));
    this.inputValue.set(this.highlightedItem?.label ?? '');
  }

  protected onDeleteValue(): void {
    const defaultOption = this.options().find(({ isDefault }) => isDefault);
    this.onInput('');
    this.collapse();
    if (defaultOption) {
      this.onSelect(defaultOption);
    }
    if (this.value() != null) {
      this.valueChange.emit(undefined);
    }
  }

  private computeMatchingOptions(text: string): void {
    const searched = normaliseForSearch(text.trim());
    this.matchingOptions.set(
      this.options().filter(({ label }) => label && normaliseForSearch(label).includes(searched)),
    );
  }
}
