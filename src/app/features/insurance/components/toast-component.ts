import { Component, signal } from '@angular/core';
import { TextPipe } from '@ui/components/text-pipe';

const TOAST_MS = 2000;

/** A short message that goes away by itself. Ionic's toast would add 20 kB to the first download, however imported. */
@Component({
  selector: 'app-toast',
  imports: [TextPipe],
  template: `
    @if (message()) {
      <p>{{ message() | text }}</p>
    }
  `,
  styles: `
    :host {
      position: absolute;
      inset: auto var(--vl-gap) 25%;
      z-index: 20;
      pointer-events: none;
    }
    p {
      width: fit-content;
      margin: auto;
      padding: 0.75rem 1.25rem;
      border-radius: var(--vl-radius-small);
      background: var(--vl-ink);
      color: var(--vl-card);
    }
  `,
  host: { role: 'status' },
})
export class ToastComponent {
  protected readonly message = signal('');
  private timer?: ReturnType<typeof setTimeout>;

  /** Takes a translation key or a ready text. */
  present(message: string): void {
    clearTimeout(this.timer);
    this.message.set(message);
    this.timer = setTimeout(() => this.message.set(''), TOAST_MS);
  }
}
