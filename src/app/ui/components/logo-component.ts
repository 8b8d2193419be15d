import { Component, input } from '@angular/core';

/** The fund's logo. Both colour versions are in the DOM, and the theme shows one of them. */
@Component({
  selector: 'app-logo',
  template: `
    <img src="./assets/logos/logo-velora.svg" [alt]="text()" />
    <img src="./assets/logos/logo-velora-white.svg" [alt]="text()" />
  `,
  styles: `
    :host {
      --height: min(5rem, 12vh);
      display: grid;
      justify-items: center;
    }
    img {
      height: var(--height);
    }
    /* The white logo has no margin above and below: its height is three fifths of the coloured one's. */
    [src*='white'] {
      height: calc(0.6 * var(--height));
      margin-block: calc(0.2 * var(--height));
    }
  `,
})
export class LogoComponent {
  readonly text = input('logo velora');
}
