/*
 * Draws a label, a day and a calendar pictogram inside one button, and reports taps to the parent.
 * It neither formats the day nor opens the calendar: the parent supplies the text and the open
 * state.
 */
import { Component, booleanAttribute, input, output } from '@angular/core';
import { PictoComponent } from './picto-component';
import { TextPipe } from './text-pipe';

/** A field that shows a day and opens a calendar when tapped. Without a day its label takes the whole field. */
@Component({
  selector: 'app-date-field',
  imports: [PictoComponent, TextPipe],
  template: `
    <button type="button" [attr.id]="elementId()" [attr.aria-expanded]="isOpen()" (click)="tapped.emit()">
      <span>
        <span class="label">{{ label() | text }}</span>
        <span class="C05AC">{{ day() }}</span>
      </span>
      <app-picto icon="./assets/icons/icon_calendrier_primary.svg" />
    </button>
  `,
  styles: `
    :host {
      display: block;
    }
    button {
      display: flex;
      gap: 0.75rem;
      align-items: center;
      justify-content: space-between;
      width: 100%;
      min-height: 3.75rem;
      padding: 0.375rem min(1rem, 4.5vw);
      border: 1.5px solid var(--vl-edge);
      border-radius: var(--vl-radius-small);
      background: var(--vl-card);
      font-family: inherit;
      line-height: 1.4;
      text-align: start;
    }
    [aria-expanded='true'] {
      border-color: var(--vl-accent);
      box-shadow: 0 0 0 1.5px var(--vl-accent);
    }
    .label {
      display: block;
      color: var(--vl-soft);
      font-size: 1.125rem;
      &:not(:has(+ :empty)) {
        color: var(--vl-ink);
        font-size: 0.875rem;
      }
    }
  `,
})
export class DateFieldComponent {
  readonly label = input.required<string>();
  /**
   * The empty default matters to the styles: an empty span matches `:empty`, and the label is
   * drawn at 1.125rem. Any text shrinks the label to 0.875rem, even a lone space.
   */
  readonly day = input('');
  /**
   * Sets `aria-expanded`, which also draws the accent border. A tap doesn't change it, so the
   * parent must set it when it opens or closes the calendar.
   */
  readonly isOpen = input(false, { transform: booleanAttribute });
  /**
   * Without a value the button gets no `id` attribute.
   */
  readonly elementId = input<string>();
  readonly tapped = output();
}
