import { Component, booleanAttribute, input } from '@angular/core';

/** The disc behind a pictogram: "C04A" information, "C04B" refusal or error, "C04E" neither. */
export type PictoStyle = 'C04A' | 'C04B' | 'C04E';

/**
 * A pictogram on a disc, or small without a disc. It is decorative, so its alt text is empty. Without an icon nothing
 * is drawn.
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
