import { Directive, ElementRef, booleanAttribute, inject, input } from '@angular/core';

type TextBox = HTMLInputElement | HTMLTextAreaElement;

/**
 * Turns the text of a box into capitals, and announces a changed text with the bubbling event "uppercaseApplied". Many
 * phone keyboards compose each word, and would insert it again into a text that changes meanwhile: it waits for the end.
 */
@Directive({
  selector: 'input[forceUppercase], textarea[forceUppercase]',
  host: {
    '(compositionstart)': 'isComposing = true',
    '(compositionend)': 'onComposed()',
    '(keyup)': 'applyUppercase()',
    '(focusout)': 'onFocusOut($event)',
  },
})
export class ForceUppercaseDirective {
  readonly forceUppercase = input(false, { transform: booleanAttribute });
  private readonly box = inject<ElementRef<TextBox>>(ElementRef).nativeElement;
  protected isComposing = false;

  protected onComposed(): void {
    this.isComposing = false;
    this.applyUppercase();
  }

  protected onFocusOut(event: Event): void {
    if (this.forceUppercase()) {
      event.stopPropagation();
      this.onComposed();
    }
  }

  protected applyUppercase(): void {
    const { value: typed, selectionStart, selectionEnd } = this.box;
    const value = typed.toUpperCase();
    // The capital of "ß" has two letters.
    const [start, end] = [selectionStart, selectionEnd].map(at => typed.slice(0, at ?? 0).toUpperCase().length);
    if (!this.forceUppercase() || this.isComposing || value === typed) {
      return;
    }
    this.box.value = value;
    // Writing moves the caret to the end. Safari would give the focus back to a box whose selection is set.
    if (this.box === document.activeElement) {
      this.box.setSelectionRange(start, end);
    }
    // Angular's form control reads the box at this event.
    this.box.dispatchEvent(new Event('input', { bubbles: true }));
    this.box.dispatchEvent(new CustomEvent('uppercaseApplied', { bubbles: true, detail: { value } }));
  }
}
