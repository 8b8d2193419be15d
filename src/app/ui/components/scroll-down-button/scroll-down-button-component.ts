import { Component, input } from '@angular/core';
import { ButtonComponent } from '../button-component';
import { TextPipe } from '../text-pipe';
import type { ScrollDownButtonData } from './scroll-down-button-data';

/**
 * A bar with a short text and one button, pinned to the bottom of the page. The whole bar takes the tap, so the host
 * listens to it: `<app-scroll-down-button [scrollDownButtonData]="bar" (click)="scrollToBottom()" />`.
 * With the class "-price" the text takes more room.
 */
@Component({
  selector: 'app-scroll-down-button',
  imports: [ButtonComponent, TextPipe],
  template: `
    @if (scrollDownButtonData(); as data) {
      <div [class.pinned]="!data.positionIsRelative">
        <p class="C05AD">{{ data.text | text }}</p>
        <app-button [text]="data.button" />
      </div>
    }
  `,
  styles: `
    div {
      display: flex;
      flex-wrap: wrap;
      gap: 0.25rem var(--vl-gap);
      align-items: center;
      padding: 0.5rem var(--vl-gap);
      background: var(--vl-card);
    }
    .pinned {
      position: fixed;
      inset: auto 0 0;
      z-index: 1;
      padding-inline: max(var(--vl-gap), 50% - 21rem);
      border-image: linear-gradient(var(--vl-card) 0 0) fill 0;
      border-image-outset: 0 var(--inset-right) var(--inset-bottom) var(--inset-left);
      box-shadow: var(--vl-shadow);
    }
    /* Two columns while both have room; with very large text one below the other. */
    p {
      flex: 40 1 6rem;
    }
    app-button {
      flex: 60 1 9rem;
    }
    :host(.-price) p {
      flex: 55 1 8.25rem;
    }
    :host(.-price) app-button {
      flex: 45 1 6.75rem;
    }
  `,
})
export class ScrollDownButtonComponent {
  readonly scrollDownButtonData = input<ScrollDownButtonData | null>();
}
