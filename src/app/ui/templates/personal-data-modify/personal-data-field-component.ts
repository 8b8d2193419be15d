import { Component, input, output } from '@angular/core';
import { IonInput, IonSkeletonText } from '@ionic/angular/standalone';
import { maskText } from '@core/rules/mask';
import { MaskedInputDirective } from '@core/rules/masked-input-directive';
import { withoutBlanks } from '@core/rules/split-in-groups';
import { PictoComponent } from '../../components/picto-component';
import { TextPipe } from '../../components/text-pipe';
import type { PersonalDataField } from './personal-data-modify-data';

/** A text field with its messages. What is typed goes into the page's own record, as the mask lets it through. */
@Component({
  selector: 'app-personal-data-field',
  imports: [IonInput, IonSkeletonText, MaskedInputDirective, PictoComponent, TextPipe],
  template: `
    @let data = field();
    @if (data.serviceIsLoading) {
      <div class="loading">
        <span>{{ data.divider | text }}</span>
        <ion-skeleton-text animated />
      </div>
    } @else {
      <ion-input
        #control
        labelPlacement="stacked"
        [type]="type()"
        [label]="data.divider ? (data.divider | text) : undefined"
        [attr.aria-label]="data.divider ? null : (heading() | text)"
        [placeholder]="data.placeholder | text"
        [disabled]="data.inputIsDisabled"
        [value]="composedText ?? data.info"
        [appTextMask]="data.mask"
        [style.--length]="lengthOf(data.info) || null"
        [class]="data.error ? '-error ion-touched ion-invalid' : ''"
        (input)="edit(control, $event)"
        (compositionend)="edit(control, $event)"
        (maskSanitized)="edit(control, $event)"
        (keyup.enter)="enterReleased.emit()"
      >
        <app-picto slot="end" [icon]="icon()" />
      </ion-input>
    }
    <p class="C05AF">{{ infoMessage() | text }}</p>
    @if (data.error) {
      <p role="alert" class="C05AO">{{ data.errorMessage | text }}</p>
    }
  `,
  styles: `
    :host {
      display: grid;
      grid-template-columns: minmax(0, 1fr);
      gap: 0.5rem;
    }
    .loading {
      display: grid;
      align-content: space-around;
      min-height: 3.75rem;
      padding: 0.375rem 1rem;
      border: 1.5px solid var(--vl-edge);
      border-radius: var(--vl-radius-small);
      background: var(--vl-card);
      color: var(--vl-soft);
      font-size: 0.875rem;
    }
  `,
})
export class PersonalDataFieldComponent {
  readonly field = input.required<PersonalDataField>();
  readonly type = input<'text' | 'tel'>('text');
  readonly icon = input<string>();
  readonly infoMessage = input<string>();
  /** The screen reader label of a field that has no visible label. */
  readonly heading = input<string>();
  readonly textChanged = output<string>();
  readonly enterReleased = output();

  /** What the box shows while a keyboard composes a word in it. */
  protected composedText?: string;

  /**
   * After a change the page validates and regroups the text ("BE68 5390"). The field then shows the value in the
   * record, but not before the end of a word that the keyboard composes: it would insert the word again.
   */
  protected edit(control: IonInput, event: Event): void {
    const input = event.target as HTMLInputElement;
    const { value, selectionStart: caret } = input;
    const text = this.accept(value);
    this.field().info = text;
    this.textChanged.emit(text);

    this.composedText = undefined;
    if ((event as InputEvent).isComposing) {
      this.composedText = value;
      return;
    }
    const shown = this.field().info ?? '';
    control.value = shown;
    // The caret is put back for a member who is editing in the middle.
    if (input.value !== value && caret !== null && caret < value.length) {
      const place = placeAfter(shown, withoutBlanks(this.accept(value.slice(0, caret))).length);
      input.setSelectionRange(place, place);
    }
  }

  /** In letters of the usual width: capitals are wider. */
  protected lengthOf(text?: string | null): number {
    return text ? text.length + text.replace(/[^A-Z]/g, '').length / 4 : 0;
  }

  private accept(text: string): string {
    const { mask } = this.field();
    return mask ? maskText(text, mask) : text;
  }
}

/** The caret position after this many characters, not counting spaces. */
function placeAfter(text: string, characters: number): number {
  return new RegExp(`^(\\s*\\S){${characters}}`).exec(text)?.[0].length ?? text.length;
}
