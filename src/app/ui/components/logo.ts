import { Component } from '@angular/core';

/** The fund's logo. Both colours are in the page, and the theme shows one. */
@Component({
  selector: 'app-logo',
  template: `
    <img src="./assets/logos/logo-velora.svg" alt="logo velora" />
    <img src="./assets/logos/logo-velora-white.svg" alt="logo velora" />
  `,
  styles: `
    :host {
      display: grid;
      justify-items: center;
    }
    img {
      height: min(5rem, 12vh);
    }
    /* The white logo has no margin above and below: its height is three fifths of the coloured one's. */
    [src*='white'] {
      height: min(3rem, 7.2vh);
      margin-block: min(1rem, 2.4vh);
    }
  `,
})
export class LogoComponent {}
