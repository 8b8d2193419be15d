/*
 * Draws a caption above an ion-list and projects the caller's rows into that list. The heading and
 * the description are rendered even without text, so the stylesheet looks for a caption whose
 * children are all empty and shrinks its padding to a plain gap. Whitespace added inside those
 * elements could defeat that check.
 */
import { Component, booleanAttribute, input, output } from '@angular/core';
import { IonList } from '@ionic/angular/standalone';
import { TextPipe } from './text-pipe';

/** Rows in one white, round group, under a label that may offer an action. Texts are translation keys or ready texts. */
@Component({
  selector: 'app-row-group',
  imports: [IonList, TextPipe],
  template: `
    <div class="caption">
      <h2 class="C05AJ">{{ label() | text }}</h2>
      @if (action()) {
        <button type="button" class="C05AR" [disabled]="isActionDisabled()" (click)="actionTapped.emit()">
          {{ action() | text }}
        </button>
      }
      <p class="C05AF">{{ description() | text }}</p>
    </div>
    <ion-list><ng-content /></ion-list>
  `,
  styles: `
    :host {
      display: block;
    }
    .caption {
      display: flex;
      flex-wrap: wrap;
      gap: 0 var(--vl-gap);
      align-items: center;
      justify-content: space-between;
      padding: 1.5rem calc(var(--vl-gap) + 0.25rem) 0.5rem;
    }
    .caption:not(:has(> :not(:empty))) {
      padding: var(--vl-gap) 0 0;
    }
    /* On a white page the group has no visible edge, so the texts of its rows line up with the page's title. */
    :host(.flush) ion-list {
      padding-inline: 0;
    }
    h2 {
      min-width: 0;
    }
    /* A long label wraps, so that the action stays beside it. */
    h2:has(+ button) {
      flex: 1 1 8rem;
    }
    p {
      flex-basis: 100%;
    }
    /* The button is large enough for a finger, and its negative margins keep the label in place. */
    button {
      min-height: 2.75rem;
      margin: -0.75rem -0.5rem;
      padding: 0 0.5rem;
      background: none;
    }
    button:disabled {
      opacity: 0.5;
    }
  `,
})
export class RowGroupComponent {
  readonly label = input<string>();
  /**
   * Takes the full width of the caption, so it wraps below the label and the action.
   */
  readonly description = input<string>();
  /**
   * Doubles as the switch for the button: without a text there is no button, and actionTapped
   * cannot fire.
   */
  readonly action = input<string>();
  /**
   * The bare attribute counts as true, and the string "false" as false.
   */
  readonly isActionDisabled = input(false, { transform: booleanAttribute });
  /**
   * A disabled button gets no click, so this needs no check of its own.
   */
  readonly actionTapped = output();
}
