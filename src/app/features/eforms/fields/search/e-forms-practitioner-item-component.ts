import { Component, input } from '@angular/core';
import { TextPipe } from '@ui/components/text-pipe';

/** A care provider in the list of a search field. */
@Component({
  selector: 'app-e-forms-pratitioner-item',
  imports: [TextPipe],
  template: `
    <p class="C05AL">{{ lastName() }} {{ firstName() }}</p>
    @if (aggregationNumber()) {
      <p class="C05AF">
        {{ 'EFORMS.EFORMS-PRATITIONER-ITEM.AGGREGATION-NUMBER' | text }} <b>{{ aggregationNumber() }}</b>
      </p>
    }
    <p class="C05AF">{{ address() }}</p>
    @if (zipcode() || locality()) {
      <p class="C05AF">{{ zipcode() }} {{ locality() }}</p>
    }
  `,
})
export class EFormsPractitionerItemComponent {
  readonly lastName = input<string>();
  readonly firstName = input<string>();
  readonly address = input<string>();
  readonly zipcode = input<string>();
  readonly locality = input<string>();
  readonly aggregationNumber = input<string>();
}
