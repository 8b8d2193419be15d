import { Component } from '@angular/core';

/** A centred column that says one thing: a pictogram, a title, texts. For whole pages and for empty lists. */
@Component({
  selector: 'app-message',
  template: `<ng-content />`,
  styles: `
    :host {
      display: grid;
      grid-template-columns: minmax(0, 1fr);
      gap: 0.75rem;
      justify-items: center;
      padding: 2rem min(1.5rem, 6vw);
      overflow-wrap: anywhere;
      text-align: center;
    }
  `,
})
export class MessageComponent {}
