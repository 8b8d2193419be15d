import { Component, type ElementRef, booleanAttribute, input, output, viewChild } from '@angular/core';
import { PictoComponent } from './picto-component';
import { TextPipe } from './text-pipe';

/**
 * A search field. It replaces `ion-searchbar`, which has English screen reader labels, cuts off very large text, and
 * reports a cleared field late.
 */
@Component({
  selector: 'app-search-field',
  imports: [PictoComponent, TextPipe],
  template: `
    <app-picto [icon]="icon()" />
    <input
      #field
      type="search"
      enterkeyhint="search"
      autocomplete="off"
      autocorrect="off"
      autocapitalize="off"
      spellcheck="false"
      [attr.aria-label]="placeholder() | text"
      [placeholder]="placeholder() | text"
      [disabled]="isDisabled()"
      (input)="typed.emit(field.value.trim())"
    />
    <button type="button" aria-label="Effacer la recherche" [disabled]="isDisabled()" (click)="clear(field)">
      <img class="C04C" src="./assets/icons/icon_cross_dark.svg" alt="" />
    </button>
  `,
  styles: `
    :host {
      display: flex;
      align-items: center;
      margin: var(--vl-gap) var(--vl-gap) 0;
      padding-inline-start: calc(0.875 * var(--vl-rem));
      border: 1.5px solid var(--vl-edge);
      border-radius: var(--vl-radius-small);
      background: var(--vl-card);
    }
    :host(:focus-within) {
      border-color: var(--vl-accent);
      box-shadow: 0 0 0 1.5px var(--vl-accent);
    }
    app-picto {
      width: calc(1.5 * var(--vl-rem));
      height: auto;
    }
    input {
      flex: 1;
      min-width: 0;
      min-height: calc(3 * var(--vl-rem));
      padding: 0 0.625rem;
      border: 0;
      outline: 0;
      background: none;
      color: var(--vl-ink);
      font: inherit;
      font-size: calc(1.125 * var(--vl-rem));
      appearance: none;
    }
    input::placeholder {
      color: var(--vl-soft);
      font-size: min(1.125rem, 5.5vw);
      opacity: 1;
    }
    input::-webkit-search-cancel-button {
      display: none;
    }
    button {
      display: grid;
      place-items: center;
      width: calc(3 * var(--vl-rem));
      height: calc(3 * var(--vl-rem));
      background: none;
    }
    input:placeholder-shown + button {
      display: none;
    }
  `,
})
export class SearchFieldComponent {
  /** A translation key or a ready text. */
  readonly placeholder = input.required<string>();
  readonly icon = input<string | undefined>('./assets/icons/icon_search_dark.svg');
  readonly isDisabled = input(false, { transform: booleanAttribute });
  /**
   * The whole text after each change by the member, without the blank that a phone puts after a suggested word; nothing
   * when the field was cleared with its button.
   */
  readonly typed = output<string | undefined>();

  readonly field = viewChild.required<ElementRef<HTMLInputElement>>('field');

  protected clear(field: HTMLInputElement): void {
    field.value = '';
    field.focus();
    this.typed.emit(undefined);
  }
}
