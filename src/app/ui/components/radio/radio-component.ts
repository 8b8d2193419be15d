import { ChangeDetectorRef, Component, booleanAttribute, inject, input, output } from '@angular/core';
import { ChoiceComponent } from '../choices/choice-component';
import { ChoicesComponent } from '../choices/choices-component';
import type { RadioData, SelectItemData } from './radio-data';

let groups = 0;

/**
 * A radio group. It checks the tapped choice in the caller's record and then emits its value, even when it was already
 * checked. Values are compared by identity.
 */
@Component({
  selector: 'app-radio',
  imports: [ChoiceComponent, ChoicesComponent],
  template: `
    @if (radioData(); as data) {
      <app-choices [title]="data.title" [description]="data.description" [isTiled]="isTiled()">
        @for (item of data.selectItemsData; track $index) {
          @if (item) {
            <app-choice
              kind="radio"
              [group]="group"
              [text]="item.text"
              [picto]="item.picto"
              [isChecked]="item === selectedItem"
              [isDisabled]="(item.value ?? null) === null"
              [isLoading]="data.isLoading"
              (tapped)="choose(item)"
            />
          }
        }
      </app-choices>
    }
  `,
})
export class RadioComponent<T = unknown> {
  readonly radioData = input<RadioData<T> | null>();
  /** For short texts, such as hours: tiles side by side. */
  readonly isTiled = input(false, { transform: booleanAttribute });
  readonly radioGroupChangeEvent = output<T>();

  private readonly changeDetector = inject(ChangeDetectorRef);
  protected readonly group = `radio-${++groups}`;

  get selectedValue(): T | null | undefined {
    return this.selectedItem?.value;
  }

  protected get selectedItem(): SelectItemData<T> | undefined {
    return this.radioData()?.selectItemsData?.find(item => item?.isChecked);
  }

  protected choose({ value }: SelectItemData<T>): void {
    this.radioData()?.selectItemsData?.forEach(item => item && (item.isChecked = item.value === value));
    // The browser has already checked the input. Running change detection now lets Angular undo that if the caller
    // reverts the choice.
    this.changeDetector.detectChanges();
    this.radioGroupChangeEvent.emit(value!);
  }
}
