import { Directive, booleanAttribute, input } from '@angular/core';

/**
 * The base class of all rows. A row is a direct child of its `ion-list`, because an `ion-item` around each row makes a
 * long list five times slower to render. The theme joins rows and items into the same white groups.
 *
 * A list makes a row tappable like this:
 * `<app-row-regular isTappable [rowRegularData]="row" (click)="rowClicked(row)" />`
 *
 * The row's main line then gets the role, the focus and the keyboard handling of a button, and a key press fires a
 * normal click. The row's own controls are siblings of that line, because buttons cannot be nested.
 */
@Directive({ host: { class: 'list-row', role: 'listitem', '(keydown)': 'press($event)' } })
export abstract class BaseRow {
  readonly isTappable = input(false, { transform: booleanAttribute });

  protected press(event: KeyboardEvent): void {
    const line = event.target as HTMLElement;
    if (line.role === 'button' && ['Enter', ' '].includes(event.key)) {
      // The space bar would scroll the page.
      event.preventDefault();
      line.click();
    }
  }
}
