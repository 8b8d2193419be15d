import { Component, booleanAttribute, input } from '@angular/core';

/** The disc behind a pictogram: "C04A" information, "C04B" refusal or error, "C04E" neither. */
export type PictoStyle = 'C04A' | 'C04B' | 'C04E';

/**
 * A pictogram in its disc, or small and alone without one. It stands beside words, so it has no text of its own.
 * Without an icon there is no disc either.
 */
@Component({
  selector: 'app-picto',
  template: `
    @if (icon()) {
      <img [src]="icon()" alt="" />
    }
  `,
  host: { '[class]': 'disc() || "C04C"', '[class.-big]': 'isBig()' },
  styles: `
    :host {
      flex: none;
    }
    :host(:empty) {
      display: none;
    }
    :host(.C04C) img {
      display: block;
      width: 100%;
    }
  `,
})
export class PictoComponent {
  readonly icon = input.required<string | undefined>();
  readonly disc = input<PictoStyle | '' | undefined>();
  readonly isBig = input(false, { transform: booleanAttribute });
}
