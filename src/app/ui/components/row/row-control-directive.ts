import { Directive, booleanAttribute, input } from '@angular/core';

/**
 * A control at the end of a row. In a row that is itself a button, a pictogram alone does the same as the row: it is there
 * for the finger that aims at it, and who uses keys or a screen reader is spared a second stop.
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
