import { Component } from '@angular/core';

/**
 * A centred column with a pictogram, a title and texts, for whole pages and for empty lists. With the class "start" it
 * is the heading block of a page. The class "band" gives it its own background, white or "grey".
 */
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
    :host(.start) {
      gap: 0.5rem;
      justify-items: start;
      padding: 1.5rem var(--vl-gap) 0;
      text-align: start;
    }
    /* On a wide screen the colour still goes from edge to edge. */
    :host(.band) {
      --colour: var(--vl-card);
      padding-bottom: 1.5rem;
      border-image: linear-gradient(var(--colour) 0 0) fill 0;
      border-image-outset: 0 100vw;
    }
    :host(.band.grey) {
      --colour: var(--vl-page);
    }
    /* A text that is missing from the page's record leaves an empty element, which is hidden. */
    :host:not(:has(> :not(:empty))) {
      display: none;
    }
  `,
})
export class MessageComponent {}
