import { Directive, ElementRef, inject, input } from '@angular/core';
import { toJson } from '../logging/to-json';
import { type Mask, maskText, withoutTrailingSeparators } from './mask';

const DELETING_KEYS: readonly string[] = ['Backspace', 'Delete'];

/**
 * Applies a mask to what is typed in a field. Put it on a plain `input` or on an `ion-input`, which wraps a native one.
 * When the mask changes the text, the directive dispatches the bubbling event "maskSanitized".
 *
 * Many phone keyboards compose each word, and would insert it again into a text that changes meanwhile: the mask waits
 * for the end of the word.
 */
@Directive({
  selector: '[appTextMask]',
  host: {
    '(keyup)': 'onInputChange($event)',
    '(compositionend)': 'onTextComplete($event)',
    '(focusout)': 'onTextComplete($event)',
  },
})
export class MaskedInputDirective {
  readonly mask = input<Mask | null | undefined>(undefined, { alias: 'appTextMask' });
  private readonly host: HTMLElement & { value?: unknown } = inject(ElementRef).nativeElement;

  protected onInputChange(event: KeyboardEvent): void {
    const mask = this.mask();
    if (!mask || event.isComposing) {
      return;
    }
    try {
      const field = event.target as HTMLInputElement;
      const isDeletedAtTheEnd = DELETING_KEYS.includes(event.key) && field.selectionStart === field.value.length;
      this.write(field, maskText(isDeletedAtTheEnd ? withoutTrailingSeparators(field.value, mask) : field.value, mask));
      event.stopPropagation();
    } catch (failure) {
      throw new Error(`MaskedInputDirective - onInputChange() - err - ${toJson(failure)}`);
    }
  }

  protected onTextComplete(event: CompositionEvent | FocusEvent): void {
    const mask = this.mask();
    const field = event.target as HTMLInputElement;
    event.stopPropagation();
    if (mask) {
      this.write(field, maskText(field.value, mask));
    }
  }

  private write(field: HTMLInputElement, value: string): void {
    const { value: originalValue, selectionStart: caret } = field;
    if (value === originalValue) {
      return;
    }
    field.value = value;
    // Setting the value moves the caret to the end, so it is put back for a member who is editing in the middle.
    if (caret !== null && caret < originalValue.length) {
      field.setSelectionRange(caret, caret);
    }
    if (field !== this.host) {
      // `ion-input` keeps its own copy of the value, and would write that back at its next render.
      this.host.value = value;
    }
    field.dispatchEvent(new CustomEvent('maskSanitized', { bubbles: true, detail: { value, originalValue } }));
  }
}
