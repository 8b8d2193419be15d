import { Component, input } from '@angular/core';

/** A medicine in the list of a search field. */
@Component({
  selector: 'app-e-forms-medicine-item',
  template: `
    <p class="C05AL">{{ name() }}</p>
    @if (cnk()) {
      <p class="C05AF">
        CNK: <b>{{ cnk() }}</b>
      </p>
    }
    <p class="C05AF">{{ laboratory() }}</p>
    <p class="C05AF">{{ packing() }}</p>
    <p class="C05AF">{{ type() }}</p>
  `,
})
export class EFormsMedicineItemComponent {
  readonly name = input<string>();
  readonly cnk = input<string>();
  readonly laboratory = input<string>();
  readonly packing = input<string>();
  readonly type = input<string>();
}
