import { Component, booleanAttribute, computed, input } from '@angular/core';
import { PictoComponent } from './picto-component';

/**
 * A titled section around the host's own content. Its texts are ready to show: the host has translated them.
 *
 * | `level`   | look of the label      |
 * | 4         | as written             |
 * | 5         | smaller, in capitals   |
 * | 6         | smaller, as written    |
 * | any other | in capitals            |
 */
@Component({
  selector: 'app-content-section',
  imports: [PictoComponent],
  template: `
    @if (label()) {
      <h2 [class]="isSmall() ? 'C05AJB' : 'C05AJ'" [class.as-written]="isAsWritten()">
        <app-picto [icon]="pictogram()" [class]="pictoClass()" />
        <span>{{ label() }}{{ required() ? ' *' : '' }}</span>
      </h2>
    } @else {
      <app-picto [icon]="pictogram()" [class]="pictoClass()" />
    }
    @if (descriptions().length > 0) {
      <div class="descriptions">
        @for (text of descriptions(); track $index) {
          <p class="C05AF">{{ text }}</p>
        }
      </div>
    }
    <div class="content"><ng-content /></div>
  `,
  styles: `
    :host {
      display: flex;
      flex-wrap: wrap;
      gap: 0.5rem 0.875rem;
    }
    h2 {
      display: flex;
      flex: 1 0 100%;
      gap: 0.5rem;
      align-items: center;
      text-transform: uppercase;
    }
    .as-written {
      text-transform: none;
    }
    .descriptions {
      flex: 1;
      min-width: 0;
    }
    .content {
      flex: 1 0 100%;
      min-width: 0;
    }
    /* Without any header the pictogram stands beside the content. */
    app-picto:not(:empty) + .content {
      flex: 1;
    }
  `,
})
export class ContentSectionComponent {
  readonly pictogram = input<string>();
  /** An extra CSS class for the pictogram. */
  readonly pictoClass = input<string>();
  readonly label = input<string>();
  readonly required = input(false, { transform: booleanAttribute });
  readonly description = input<string | string[]>();
  readonly level = input<number>();

  protected readonly isSmall = computed(() => [5, 6].includes(this.level() ?? 0));
  protected readonly isAsWritten = computed(() => [4, 6].includes(this.level() ?? 0));
  protected readonly descriptions = computed(() => [this.description() || []].flat());
}
