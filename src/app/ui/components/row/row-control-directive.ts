import { Directive, booleanAttribute, input } from '@angular/core';

/**
 * A control at the end of a row. When the row is itself a button, a lone pictogram does the same as the row. It can
 * still be tapped, but keyboards and screen readers skip it, so that they don't stop twice.
 */
@Directive({
  selector: 'button[appRowControl]',
  host: {
    type: 'button',
    class: 'control',
    '[attr.aria-hidden]': 'repeatsRow() || null',
    '[attr.tabindex]': 'repeatsRow() ? -1 : null',
  },
})
export class RowControlDirective {
  readonly repeatsRow = input(false, { transform: booleanAttribute });
}
