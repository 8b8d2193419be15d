import { Component, booleanAttribute, input } from '@angular/core';
import { TextPipe } from '../text-pipe';

/** A group of `app-choice` rows in one white card, under its label. Short choices, such as hours, stand as tiles. */
@Component({
  selector: 'app-choices',
  imports: [TextPipe],
  template: `
    <fieldset [attr.aria-label]="label() ? (label() | text) : null">
      @if (title() || description() || explanation()) {
        <legend>
          <span class="C05AJ">{{ title() | text }}</span>
          <span class="C05AJ">{{ description() | text }}</span>
          <span class="C05AF">{{ explanation() | text }}</span>
        </legend>
      }
      <div><ng-content /></div>
    </fieldset>
  `,
  styles: `
    :host {
      display: block;
    }
    fieldset {
      min-width: 0;
      margin: 0 var(--vl-gap);
      padding: 0;
      border: 0;
    }
    legend {
      padding: 1.5rem 0.25rem 0.5rem;
    }
    span {
      display: block;
    }
    :host(.tiled) div {
      display: grid;
      grid-template-columns: repeat(auto-fill, minmax(min(4.75rem, 45%), 1fr));
      gap: 0.5rem;
    }
  `,
  host: { '[class.tiled]': 'isTiled()' },
})
export class ChoicesComponent {
  readonly title = input<string>();
  readonly description = input<string>();
  /** A longer text under the label, in ordinary letters. */
  readonly explanation = input<string>();
  /** The group's name for screen readers, when it has no visible title. */
  readonly label = input<string>();
  readonly isTiled = input(false, { transform: booleanAttribute });
}
