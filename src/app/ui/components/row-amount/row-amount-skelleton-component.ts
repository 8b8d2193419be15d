import { Component } from '@angular/core';
import { RowAmountComponent } from './row-amount-component';

/** The placeholder of an amount row: one without a record. */
@Component({
  selector: 'app-row-amount-skelleton',
  imports: [RowAmountComponent],
  template: `<app-row-amount />`,
  styles: `
    :host {
      display: contents;
    }
    /* The inner row takes its corners and border from this element, which is the actual child of the list. */
    :host app-row-amount {
      --border-radius: inherit;
      --inner-border-width: inherit;
    }
  `,
  host: { class: 'list-row' },
})
export class RowAmountSkelletonComponent {}
