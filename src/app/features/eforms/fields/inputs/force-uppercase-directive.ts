import { Directive, ElementRef, booleanAttribute, inject, input } from '@angular/core';

type TextBox = HTMLInputElement | HTMLTextAreaElement;

/** Turns the text of a box into capitals, and announces a changed text with the bubbling event "uppercaseApplied". */
@Directive({
  selector: 'input[forceUppercase], textarea[forceUppercase]',
  host: { '(keyup)': 'applyUppercase()', '(focusout)': 'onFocusOut($event)' },
})
export class ForceUppercaseDirective {
  readonly forceUppercase = input(false, { transform: booleanAttribute });
  private readonly box = inject<ElementRef<TextBox>>(ElementRef).nativeElement;

  protected onFocusOut(event: Event): void {
    if (this.forceUppercase()) {
      event.stopPropagation();
      this.applyUppercase();
    }
  }

  protected applyUppercase(): void {
    const { value: typed, selectionStart, selectionEnd } = this.box;
    const value = typed.toUpperCase();
    if (!this.forceUppercase() || value === typed) {
      return;
    }
    this.box.value = value;
    // Writing moves the caret to the end. Safari would give the focus back to a box whose selection is set.
    if (this.box === document.activeElement) {
      this.box.setSelectionRange(selectionStart, selectionEnd);
    }
    // Angular's form control reads the box at this event.
    this.box.dispatchEvent(new Event('input', { bubbles: true }));
    this.box.dispatchEvent(new CustomEvent('uppercaseApplied', { bubbles: true, detail: { value } }));
  }
}
