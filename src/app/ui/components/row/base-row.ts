import { Directive, booleanAttribute, input } from '@angular/core';

/**
 * What all rows share. A row is itself the item of its `ion-list`: with an `ion-item` around each, a long list would take
 * five times as long to show. The theme joins rows and items into the same white groups.
 *
 * Who is the button? The line of the row itself, when its list says so:
 * `<app-row-regular isTappable [rowRegularData]="row" (click)="rowClicked(row)" />`
 *
 * The line then has the role, the focus and the keys of a button, and a press is a click like any other. Controls of a
 * row's own stand beside the line, since a button cannot hold another one.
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
